#include "game/levels/travel_desk/DLC2BossKey.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(DLC2BossKey)

void DLC2BossKey::Started() { m_dragObj = object().Get<DragObject>(); }

void DLC2BossKey::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerEnteredPhase>(this, &DLC2BossKey::PhaseEntered);
}

void DLC2BossKey::PhaseEntered(GameEventData& data) {
  const auto* lock = data.ObjectController.As<Draggables>();
  if (lock && Helpers::Contains(*lock->dragObjects, m_dragObj) && (data.Index == 1 || data.Index == 2))
    TheTweens.Call(spitDelay, {this, &DLC2BossKey::Spit}, {.on = &object()});
}

void DLC2BossKey::Spit() {
  m_dragObj->FlushTargets();
  m_dragObj->DoNestInsideTarget(nullptr);
  const float sideways = TheRandom.Float(-spitDeviation.x, spitDeviation.x);
  const float upwards = TheRandom.Float(spitDistance - spitDeviation.y, spitDistance);
  m_dragObj->MoveObjectToPosition(object().Position() + Vec3(sideways, upwards), spitSpeed, spitEase);
  m_dragObj->RotateObject(object(), object().Rotation() + TheRandom.Float(-spitRotation, spitRotation), spitSpeed,
                          Ease::OutExpo);
  SoundFX::Play(spitSFX);
}
