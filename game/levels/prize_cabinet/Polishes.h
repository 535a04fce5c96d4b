#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class DragObject;

// A cloth. What it is rubbed over shines from then on.
class Polishes : public Component {
 public:
  struct Dull {
    Ref<DragObject> thing;
    Asset<Sprite> bright;  // how it looks then
    float rubbed = 0;      // units, so far
    RECORD(thing, bright)
  };
  std::vector<Dull> things;
  float rub = 2.5f;                      // units that it takes
  std::vector<Asset<AudioClip>> sounds;  // of what shines
  SETTINGS(Component, things, rub, sounds)

 protected:
  void Update() override;

 private:
  Vec2 m_was;
};
