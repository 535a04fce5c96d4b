#pragma once
#include "engine/core/Component.h"

class AudioClip;
class LevelObject;

// The minute hand of a watch: each thing that has its place brings it on, from a quarter past to the full hour, and
// each that loses it back again.
class NearsTheHour : public Component {
 public:
  std::vector<Ref<LevelObject>> things;
  std::vector<Asset<AudioClip>> ticks;
  SETTINGS(Component, things, ticks)

 protected:
  void Update() override;

 private:
  static constexpr float kStart = -90;  // a quarter past

  float m_angle = kStart;
  int m_placed = 0;
};
