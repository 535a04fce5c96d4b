#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class CupboardCompartmentNested;
class DragObject;
struct GameEventData;

// A cloth. The first stroke leaves its mark on what it is rubbed over, which soon shines from then on, and everything
// once the level is solved. On glass it only squeaks, and the door rattles.
class Polishes : public Component {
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
  SETTINGS(Component, things, rub, sounds, doors, glassSounds)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void Shine(Dull& dull);
  void LevelConditionMet(GameEventData&);
  void RubGlass(Vec2 at, float moved);

  Vec2 m_was;
  float m_onGlass = 0;  // units
};
