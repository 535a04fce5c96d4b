#include "game/objects/ObjectAnimation.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ObjectAnimation)

void ObjectAnimation::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &ObjectAnimation::ObjectPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &ObjectAnimation::ObjectDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectDidEnterTarget>(this, &ObjectAnimation::EnteredTarget);
  GameEventManager::ListenToOwn<GameEvent_ObjectSurfaceCollision>(this, &ObjectAnimation::SurfaceCollision);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &ObjectAnimation::ObjectPlaced);
}

void ObjectAnimation::Disabled() { TheTweens.Cancel(m_dropDelayTween); }

void ObjectAnimation::Started() { m_anim = object().Get<Animator>(); }

bool ObjectAnimation::ShowsPlaced(const LevelObject& obj) const { return !placedKey.empty() && obj.Placed(); }

void ObjectAnimation::SetState(const std::string& key) {
  if (key.empty() || key == m_currentState) return;
  m_currentState = key;
  for (const std::string* state : {&pickupKey, &dropKey, &insideTargetKey, &surfaceCollisionKey, &placedKey})
    if (m_anim && !state->empty()) m_anim->SetBool(*state, *state == key);
}

void ObjectAnimation::ObjectPickedUp(LevelObject&) {
  TheTweens.Cancel(m_dropDelayTween);
  SetState(pickupKey);
}

void ObjectAnimation::EnteredTarget(DragObject& dragObj) {
  if (!dragObj.isBeingHeld && dragObj.InsideTarget()) SetState(insideTargetKey);
}

void ObjectAnimation::ObjectDropped(LevelObject& dropped) {
  if (ShowsPlaced(dropped)) return;
  auto* dragObj = dynamic_cast<DragObject*>(&dropped);
  if (dragObj && !insideTargetKey.empty() && dragObj->InsideTarget()) return EnteredTarget(*dragObj);
  TheTweens.Cancel(m_dropDelayTween);
  auto showDrop = [this, object = Ref(&dropped)] {
    if (object && !ShowsPlaced(*object)) SetState(dropKey);
  };
  m_dropDelayTween = TheTweens.Call(dropDelay, {this, showDrop});
}
