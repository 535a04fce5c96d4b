#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// Hangs beside something that swings. As long as both keep time, they never meet; else it gets a shove.
class ShovedAside : public Component {
 public:
  Ref<SceneObject> tip, by;
  float distance = 0.8f;   // units between the two at which they touch
  Ref<SceneObject> spark;  // shown where they do
  std::vector<Asset<AudioClip>> sounds;
  SETTINGS(Component, tip, by, distance, spark, sounds)

  float SinceShoved() const;  // seconds

 protected:
  void LateUpdate() override;

 private:
  bool m_isShoved = false;
  double m_lastShove = -100;
};
