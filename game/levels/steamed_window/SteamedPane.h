#pragma once
#include <optional>

#include "engine/core/Component.h"

class AudioSource;
class CleanableSurface;
class LevelInterface;

// A pane that has steamed up. A bare finger draws on it, and the clearer it is, the louder is the rain outside.
class SteamedPane : public Component {
 public:
  float fingerWidth = 0.2f;  // units
  float loudness = 1;        // of the rain, once the pane is clear
  SETTINGS(Component, fingerWidth, loudness)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void DrawByFinger();
  void LevelLeaves(LevelInterface&) { m_isLeaving = true; }

  std::optional<Vec2> m_fingerWasAt;  // while it draws, in pixels of the steam
  bool m_wasClean = false, m_isLeaving = false;
};
