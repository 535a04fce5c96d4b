#pragma once
#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class AudioClip;
class ClockModel;
class Interlude;
class LevelInterface;
class Sprite;
class SpriteRenderer;
struct HourToFind;

// On days with another hour to be found, the cat is at something else at each of the twelve, out there on the sill.
// When the clocks agree it is caught at that, and brings it along to table.
class OtherHours : public Component {
 public:
  struct Escapade {
    Asset<Sprite> busy, caught, loot;
    RECORD(busy, caught, loot)
  };
  struct Look {  // of something in the room
    Ref<SpriteRenderer> of;
    Asset<Sprite> sprite;
    int color = -1;  // which of the day's it takes; -1 is none
    RECORD(of, sprite, color)
  };
  std::vector<Escapade> escapades;  // from twelve o'clock on
  std::vector<Look> looks;
  std::vector<Ref<SceneObject>> inTheWay;  // of the house's own hour
  Ref<ClockModel> clock;
  Ref<SpriteRenderer> cat;                   // its place is the sill, below which it hides
  Ref<SceneObject> guest;                    // the same cat at table; its place is the chair
  Ref<SpriteRenderer> loot;                  // on its head
  Ref<SpriteRenderer> otherClock;            // the shadow, which has done its part once they agree
  Ref<Interlude> ending;                     // waits until it has come in
  Ref<SceneObject> thought;                  // of what is missing...
  Vec2 thoughtAt;                            // ...which is not to cover the shadow
  Ref<SceneObject> notice;                   // asks who has seen that, until it is back
  std::vector<Ref<SpriteRenderer>> missing;  // its picture, in both
  Asset<AudioClip> startled, ducks;
  SETTINGS(Component, escapades, looks, inTheWay, clock, cat, guest, loot, otherClock, ending, thought, thoughtAt,
           notice, missing, startled, ducks)

  void Begin(const HourToFind& hour);

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  void HandLetGo(GameEventData&);
  void AllAgree(LevelInterface&);
  Routine BeCaught();
  const Escapade& At(float hours) const;
  float SinceTarget() const;  // hours

  float m_target = 0;  // in hours
  float m_sill = 0;
  float m_hidesFor = 0, m_isHidden = 0;  // seconds; a part
  bool m_isCaught = false;
};
