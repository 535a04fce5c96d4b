#include "game/levels/far_post/LicksStamps.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LicksStamps)

void LicksStamps::Lick(DragObject& stamp) {
  m_stamp = &stamp;
  stamp.disableTargetDetection = true;
  stamp.object().SetActive(false);
  for (SpriteRenderer* picture : onNose) picture->sprite = stamp.renderer->sprite;
}

void LicksStamps::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &LicksStamps::Placed);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &LicksStamps::Touched);
}

void LicksStamps::Placed(GameEventData&) {
  const auto& things = object().NeedInParents<Level>().allLevelObjects;
  auto sticks = [this](const Ref<LevelObject>& thing) { return !thing || thing == m_stamp || thing->Placed(); };
  if (m_isLookingUp || !m_stamp || !std::ranges::all_of(things, sticks)) return;
  m_isLookingUp = true;
  constexpr float rising = 0.7f;  // seconds
  object().Need<Animator>().SetTrigger("LooksUp");
  TheTweens.Call(rising, {this, &LicksStamps::ShowStamp});
}

void LicksStamps::Touched(ClickTrigger&) {
  const auto& things = object().NeedInParents<Level>().allLevelObjects;
  auto hasPlace = [this](const Ref<LevelObject>& thing) { return !thing || thing == m_stamp || thing->HasPlace(); };
  if (m_isLookingUp) return;
  const bool noneIsLoose = std::ranges::all_of(things, hasPlace);
  for (LevelObject* thing : things)
    if (thing && thing != m_stamp && !(noneIsLoose ? thing->Placed() : thing->HasPlace()))
      thing->object().Need<Answers>().Stir(Answers::Motion::Rattle, 3);
}

void LicksStamps::ShowStamp() {
  m_stamp->object().SetPosition(tip->Position());
  m_stamp->object().SetActive(true);
  for (SpriteRenderer* picture : onNose) picture->object().SetActive(false);
}

void LicksStamps::LateUpdate() {
  if (!m_stamp || !m_stamp->object().IsActive()) return;
  constexpr float back = 14, shortest = 0.3f;
  SceneObject& stamp = m_stamp->object();
  const Vec2 from = tip->Position().xy(), pull = stamp.Position().xy() - from;
  const float length = Length(pull);
  if (length > reach) return LetGo();
  if (!m_stamp->isBeingHeld)
    stamp.SetPosition({from + pull * Approach(1, 0, TheClock.frame, back), stamp.Position().z});
  SceneObject& nose = longNose->object();
  const bool isLong = length > shortest;
  if (isLong && !nose.IsActiveItself()) SoundFX::Play(GetAsset<AudioClip>("rubber_up_1"));
  nose.SetActive(isLong);
  nose.SetPosition({from + pull * 0.5f, nose.Position().z});
  nose.SetRotation(AngleOf(pull) - 90);
  nose.SetLocalScale({1.2f - 0.5f * length / reach, length / longNose->sprite->Units().y, 1});
}

// A quick hand is over a place already, and needn't move there again.
void LicksStamps::LetGo() {
  DragObject& stamp = *m_stamp;
  m_stamp = nullptr;
  stamp.disableTargetDetection = false;
  if (stamp.isBeingHeld) GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = &stamp});
  else stamp.DropObject(false);
  longNose->object().SetActive(false);
  object().Need<Animator>().SetTrigger("Plop");
  SoundFX::Play(GetAsset<AudioClip>("unsnap"));
}
