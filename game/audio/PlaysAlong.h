#pragma once
#include "engine/audio/AudioSource.h"

class LevelInterface;

// Whoever plays one part of a tune, from being switched on until the level leaves. Loops of one length fall in with
// each other, whenever each begins.
class PlaysAlong : public Component {
 public:
  Asset<AudioClip> part;
  SETTINGS(Component, part)

 protected:
  void Created() override;
  void Enabled() override;
  void Update() override;

 private:
  void LevelLeaves(LevelInterface&) { m_isLeaving = true; }

  Ref<AudioSource> m_source;
  bool m_isLeaving = false;
};
