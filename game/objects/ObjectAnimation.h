#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class Animator;
class DragObject;
class LevelObject;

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
  bool ShowsPlaced(const LevelObject& obj) const;
  void SetState(const std::string& key);  // none: it stays as it is
  void ObjectPickedUp(LevelObject&);
  void ObjectDropped(LevelObject& dropped);
  void EnteredTarget(DragObject& dragObj);
  void SurfaceCollision(LevelObject&) { SetState(surfaceCollisionKey); }
  void ObjectPlaced(LevelObject&) { SetState(placedKey); }

  Ref<Animator> m_anim;
  std::string m_currentState;
  TweenId m_dropDelayTween = 0;
};
