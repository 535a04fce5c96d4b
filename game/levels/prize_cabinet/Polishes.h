#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "game/objects/ObjectController.h"

class CupboardCompartmentNested;
class DragObject;
struct GameEventData;

// A cloth. The first stroke leaves its mark on what it is rubbed over, which soon shines from then on; it is in order
// once everything does. On glass it only squeaks, and the door rattles.
class Polishes : public ObjectController {
 public:
  struct Dull {
    Ref<DragObject> thing;
    Asset<Sprite> wiped, bright;  // how it looks halfway, and then
    float rubbed = 0;             // units, so far
    RECORD(thing, wiped, bright)
  };
  std::vector<Dull> things;
  float rub = 2;                         // units that it takes
  std::vector<Asset<AudioClip>> sounds;  // of what shines
  std::vector<Ref<CupboardCompartmentNested>> doors;
  std::vector<Asset<AudioClip>> glassSounds;
  SETTINGS(ObjectController, things, rub, sounds, doors, glassSounds)

  bool IsMissed(const CupboardCompartmentNested& door) const;  // something behind it is still dull
  void StirFor(const CupboardCompartmentNested& door) const;   // with what is, and hops
  bool IsHeld() const;

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void Shine(Dull& dull);
  void SomethingSolved(GameEventData&);
  std::vector<const DragObject*> DullBehind(const CupboardCompartmentNested& door) const;
  void RubGlass(Vec2 at, float moved);

  Vec2 m_was;
  float m_onGlass = 0;  // units
};
