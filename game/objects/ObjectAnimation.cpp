#include "game/objects/ObjectAnimation.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ObjectAnimation)

void ObjectAnimation::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &ObjectAnimation::ObjectPickedUp);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &ObjectAnimation::ObjectDropped);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDidEnterTarget>(this, &ObjectAnimation::EnteredTarget);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectSurfaceCollision>(this, &ObjectAnimation::SurfaceCollision);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &ObjectAnimation::ObjectPlaced);
}

void ObjectAnimation::Disabled() { TheTweens.Cancel(m_dropDelayTween); }

void ObjectAnimation::Started() { m_anim = object().Get<Animator>(); }

bool ObjectAnimation::Concerns(const LevelObject* obj) const { return obj && object().IsIn(obj->object()); }

bool ObjectAnimation::ShowsPlaced(const LevelObject& obj) const { return !placedKey.empty() && obj.Placed(); }

void ObjectAnimation::SetState(const std::string& key) {
  if (key == m_currentState) return;
  m_currentState = key;
  for (const std::string* state : {&pickupKey, &dropKey, &insideTargetKey, &surfaceCollisionKey, &placedKey})
    if (m_anim && !state->empty()) m_anim->SetBool(*state, *state == key);
}

void ObjectAnimation::TryDoAnimationTrigger(const LevelObject* obj, const std::string& key) {
  if (Concerns(obj) && !key.empty()) SetState(key);
}

void ObjectAnimation::ObjectPickedUp(GameEventData& data) {
  if (Concerns(data.LevelObject)) TheTweens.Cancel(m_dropDelayTween);
  TryDoAnimationTrigger(data.LevelObject, pickupKey);
}
void ObjectAnimation::SurfaceCollision(GameEventData& data) {
  TryDoAnimationTrigger(data.LevelObject, surfaceCollisionKey);
}
void ObjectAnimation::ObjectPlaced(GameEventData& data) { TryDoAnimationTrigger(data.LevelObject, placedKey); }

void ObjectAnimation::EnteredTarget(GameEventData& data) {
  auto* dragObj = data.LevelObject.As<DragObject>();
  if (dragObj && !dragObj->isBeingHeld && dragObj->InsideTarget()) TryDoAnimationTrigger(dragObj, insideTargetKey);
}

void ObjectAnimation::ObjectDropped(GameEventData& data) {
  LevelObject* dropped = data.LevelObject;
  if (!Concerns(dropped) || ShowsPlaced(*dropped)) return;
  auto* dragObj = dynamic_cast<DragObject*>(dropped);
  if (dragObj && !insideTargetKey.empty() && dragObj->InsideTarget()) return EnteredTarget(data);
  TheTweens.Cancel(m_dropDelayTween);
  auto showDrop = [this, object = Ref<LevelObject>(dropped)] {
    if (object && !ShowsPlaced(*object)) TryDoAnimationTrigger(object, dropKey);
  };
  m_dropDelayTween = TheTweens.Call(dropDelay, {this, showDrop});
}
