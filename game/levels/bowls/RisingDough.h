#pragma once
#include "engine/core/Component.h"

class AudioClip;

// Dough in a bowl, and the place on top of it. It stays down only while something is on it: what comes near from above
// presses it flat, and let go it swells up again, the higher the more bowls are below. Under a bowl nobody can sit.
class RisingDough : public Component {
 public:
  Ref<SceneObject> dome;  // its picture
  float height = 1.5f;    // units that this is high at its full size
  Asset<AudioClip> sigh;  // as it goes flat
  SETTINGS(Component, dome, height, sigh)

 protected:
  void Started() override;
  void Update() override;

 private:
  float RoomBelow(bool onlyBowlsAtRest) const;
  float WantedHeight() const;

  Vec2 m_size;                      // of the dome, as a scale
  float m_height = 0, m_rises = 0;  // units, and units per second
  bool m_isFlat = false;
};
