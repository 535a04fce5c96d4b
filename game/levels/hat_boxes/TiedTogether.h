#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Once all of them are placed, each has its bow: a child of that name. Until then, whenever the player pauses, they all
// lean towards each other at once: they belong together.
class TiedTogether : public Component {
 public:
  std::vector<Ref<LevelObject>> boxes;
  float patience = 2.5f;  // seconds of a pause, growing with each time
  SETTINGS(Component, boxes, patience)

 protected:
  void Update() override;

 private:
  void MissEachOther();

  float m_paused = 0;  // seconds since the hand let go
  int m_times = 0;     // that they have leant since then
};
