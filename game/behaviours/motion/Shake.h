#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class LevelObject;

// Wobbles when it is taken or let go, or when something else asks for it. It comes to rest upright.
class Shake : public Component {
 public:
  INNER_ENUM(PickupShakeEvent, Pickup, Clicked)

  bool shakeOnPickup = true;
  PickupShakeEvent pickupShakeEvent = PickupShakeEvent::Pickup;
  float pickupShakeSpeed = 0.1f;   // seconds of each swing
  float pickupShakeIntensity = 1;  // degrees
  bool shakeOnDrop = false;
  float dropShakeSpeed = 0.1f;
  float dropShakeIntensity = 1;
  bool shakeChildren = false;  // those directly below wobble too, twice as far and twice as slowly
  float shakeSpeed = 0.1f;     // of the repeating wobble
  float shakeAmount = 0.5f;
  SETTINGS(Component, shakeOnPickup, pickupShakeEvent, pickupShakeSpeed, pickupShakeIntensity, shakeOnDrop,
           dropShakeSpeed, dropShakeIntensity, shakeChildren, shakeSpeed, shakeAmount)
  OPERATIONS(Component, DoShakeRepeating)

  bool IsShaking() const { return TheTweens.IsRunning(m_shakeTween); }
  void DoShake(float speed, float intensity);  // to one side, to the other, and back
  void DoShakeRepeating(bool doShake);         // until it is told to stop, and then back to where it was at first

 protected:
  void Started() override;
  void Enabled() override;

 private:
  struct Turn {
    float degrees, seconds;
    Ease ease;
  };

  void PickupShake(LevelObject&) { DoShake(pickupShakeSpeed, pickupShakeIntensity); }
  void DropShake(LevelObject&) { DoShake(dropShakeSpeed, dropShakeIntensity); }
  void Swing(SceneObject& what, TweenId& tween, std::vector<Turn> turns);  // one after the other

  TweenId m_shakeTween = 0, m_shakeChildrenTween = 0;
  float m_originalRotation = 0;
};
