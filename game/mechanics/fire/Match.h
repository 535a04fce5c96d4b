#pragma once
#include "game/mechanics/fire/Flame.h"
#include "game/objects/DragObjectBase.h"

class AudioClip;
class Matchbox;

// A colour and the pattern of a head; also the place of its picture. One that lights by itself is Black before and in a
// normal flame, White before and in a magic one.
enum class MatchColor {
  None = -1,
  Black,
  White,
  RedxSolid,
  GreenxBurntStriped,
  BluexBurnt,
  YellowxStriped,
  OrangexSolidStriped,
  PurplexBurntSolid
};
constexpr const char* WordsOf(MatchColor) {  // for content, which leaves it out for None
  return "Black, White, RedxSolid, GreenxBurntStriped, BluexBurnt, YellowxStriped, OrangexSolidStriped, "
         "PurplexBurntSolid";
}

// A match. It lights each time that it is taken, with a normal flame and a magic one in turns. On the floor it goes
// out, and rolls back to where it first lay. It may also lie in a Matchbox.
class Match : public DragObjectBase {
 public:
  static constexpr const char* SMOKE_TRIGGER_NAME = "Smoke";

  Ref<Collider> HeadCollider;
  MatchColor Color = MatchColor::Black;
  Ref<::Flame> Flame;  // may be empty
  bool LightOnPickup = true;
  Ref<SceneObject> Floor;  // without one nothing that it touches is heard
  Ref<Animator> Smoke;
  std::vector<Asset<Sprite>> Sprites;  // by MatchColor
  Asset<AudioClip> IgniteNormalSound, IgniteMagicSound, ExtinguishSound;
  bool debugMatchbox = false;  // logs each box that it comes into
  SETTINGS(DragObjectBase, HeadCollider, Color, Flame, LightOnPickup, Floor, Smoke, Sprites, IgniteNormalSound,
           IgniteMagicSound, ExtinguishSound, debugMatchbox)

  Ref<::Matchbox> Matchbox;  // that it lies in, or none

  float FlameZ() const;  // in the world
  ::FlameType FlameType() const { return Flame ? Flame->FlameType : ::FlameType::None; }
  bool IsLit() const { return FlameType() != ::FlameType::None; }
  bool InMatchbox() const;

  bool TrySetMatchbox(::Matchbox* matchbox, bool teleported);  // none takes it out; false when the box refuses it
  ::FlameType GetNextFlameType();                              // and counts as lit with it
  void SetFlameType(::FlameType flameType, bool doMatchSfx);
  void SetColor(MatchColor color);
  void SetLightOnPickup(bool light) { LightOnPickup = light; }
  void ShowSmoke();
  void DoMatchSFX();

 protected:
  void Enabled() override;
  void ContactBegin(const Contact& contact) override;  // (replaces)
  void OnPickup() override;
  void OnHeld() override;
  void OnLateDrop() override;

 private:
  void RollBack();

  Ref<SceneObject> m_originalParent;
  TweenId m_return = 0;
  ::FlameType m_lastActiveFlameType = ::FlameType::None;
};
