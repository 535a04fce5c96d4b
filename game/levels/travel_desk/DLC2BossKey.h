#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Ease.h"

class DragObject;
struct GameEventData;

// A key that is spat out again, twice.
class DLC2BossKey : public Component {
 public:
  float spitDistance = 1;  // units upwards
  Vec2 spitDeviation;      // to either side; and how much less high
  float spitSpeed = 1;     // seconds
  float spitRotation = 0;  // degrees either way
  Ease spitEase = Ease::OutQuart;
  float spitDelay = 0.75f;  // seconds
  std::vector<Asset<AudioClip>> spitSFX;
  SETTINGS(Component, spitDistance, spitDeviation, spitSpeed, spitRotation, spitEase, spitDelay, spitSFX)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void PhaseEntered(GameEventData& data);
  void Spit();

  Ref<DragObject> m_dragObj;
};
