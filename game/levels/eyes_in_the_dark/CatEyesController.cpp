#include "game/levels/eyes_in_the_dark/CatEyesController.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/switches/IndexedAnimation.h"

REGISTER_COMPONENT(CatEyesController)

void CatEyesController::Started() {
  for (const CatObject& cat : catObjects)
    catEyeAnimations.push_back(cat.catEyes ? cat.catEyes->object().Get<IndexedAnimation>() : nullptr);
  DraggablesBase::Started();
}

void CatEyesController::Enabled() {
  DraggablesBase::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectControllerSolved>(dependencies, this,
                                                                  &CatEyesController::DependencySolved);
}

void CatEyesController::DependencySolved(ObjectController&) {
  TheTweens.Call(levelEndDelay, {this, &CatEyesController::EndLevel}, {.on = &object()});
}

// Its own end makes those that it depends on report anew.
void CatEyesController::EndLevel() {
  if (!IsSolved) SetSolved(true);
}

void CatEyesController::OnTargetEntered(DragObject& dragObj, Collider& target) {
  DraggablesBase::OnTargetEntered(dragObj, target);
  const Collider* best = dragObj.ActiveTarget();
  if (!best || dragObj.targets->empty() || dragObj.targets->front() != best) return;
  const auto index = static_cast<std::size_t>(Helpers::IndexOf(dragObjects, &dragObj));
  IndexedAnimation* eyes = index < catEyeAnimations.size() ? catEyeAnimations[index] : nullptr;
  if (eyes && eyes->CurrentIndex < 0) eyes->Next();
}

void CatEyesController::Update() {
  if (blinkEnabled && !catEyeAnimations.empty()) Blink();
  for (const CatObject& cat : catObjects) Aim(cat);
}

void CatEyesController::Blink() {
  m_blinkTimer = Clamp(m_blinkTimer - TheClock.frame, 0, blinkTime);
  if (m_blinkTimer > 0) return;
  const int count = static_cast<int>(catEyeAnimations.size());
  m_eyesIndex = randomizeBlink ? TheWhim.Int(0, count) : (m_eyesIndex + 1) % count;
  if (IndexedAnimation* eyes = catEyeAnimations[static_cast<std::size_t>(m_eyesIndex)])
    eyes->TriggerAnimByName("Blink");
  m_blinkTimer = randomizeBlink ? TheWhim.Float(blinkTimeRange.x, blinkTimeRange.y) : blinkTime;
}

void CatEyesController::Aim(const CatObject& cat) {
  const GameCursor* hand = GameCursor::Input();
  if (!cat.focus && !hand) return;
  const Vec3 seen(cat.focus ? cat.focus->Position().xy() : hand->cursorWorldPos, cat.focalPointDist);
  auto aim = [&](const SceneObject* middle, SceneObject* pupil) {
    if (middle && pupil) pupil->SetPosition(middle->Position() + Unit(seen - middle->Position()) * cat.eyePivotDist);
  };
  aim(cat.leftEyePupil, cat.leftEyeFocalPoint);
  aim(cat.rightEyePupil, cat.rightEyeFocalPoint);
}
