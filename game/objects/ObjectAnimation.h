#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class Animator;
class LevelObject;
struct GameEventData;

// Lets an animation follow what happens to its level object. Of the animator's switches named here just one is on; an
// empty name stands for no state.
class ObjectAnimation : public Component {
 public:
  std::string pickupKey = "PickUp";
  std::string dropKey = "Drop";
  float dropDelay = 0;  // seconds between the drop and its switch
  std::string insideTargetKey;
  std::string surfaceCollisionKey;
  std::string placedKey;
  SETTINGS(Component, pickupKey, dropKey, dropDelay, insideTargetKey, surfaceCollisionKey, placedKey)

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  bool Concerns(const LevelObject* obj) const;
  bool ShowsPlaced(const LevelObject& obj) const;
  void SetState(const std::string& key);
  void TryDoAnimationTrigger(const LevelObject* obj, const std::string& key);
  void ObjectPickedUp(GameEventData& data);
  void ObjectDropped(GameEventData& data);
  void EnteredTarget(GameEventData& data);
  void SurfaceCollision(GameEventData& data);
  void ObjectPlaced(GameEventData& data);

  Ref<Animator> m_anim;
  std::string m_currentState;
  TweenId m_dropDelayTween = 0;
};
