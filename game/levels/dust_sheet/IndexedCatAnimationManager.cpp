#include "game/levels/dust_sheet/IndexedCatAnimationManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(IndexedCatAnimationManager)

constexpr const char *kIdle = "Idle", *kMarch = "Walk";

void IndexedCatAnimationManager::AddCats() {
  if (CurrentIndex < 1) return;
  const Find& found = finds[CurrentIndex - 1];
  for (Animator* cat : found.cats) cat->SetTrigger("Reveal");
  for (Animator* cat : found.seenFirst) cat->SetTrigger("Start");
  for (SceneObject* collar : found.collars) collar->SetActive(false);
  TheTweens.Call(IdleToSitDelay, {this, [this] { SetOfAllFound(kIdle, false); }}, {.on = &object()});
  TheTweens.Call(joiningTime, {this, &IndexedCatAnimationManager::DoCatProcession}, {.on = &object()});
}

void IndexedCatAnimationManager::DoCatProcession() {
  SetOfAllFound(kMarch, true);
  constexpr float kLastMarch = 12;
  const bool isLast = CurrentIndex == static_cast<int>(finds.size());
  const float steps = static_cast<float>(finds[CurrentIndex - 1].cats.size());
  const Vec3 now = AllCatsTransform->LocalPosition();
  TheTweens.Cancel(m_march);
  m_goal = m_goal.value_or(now.x) + steps * catDistanceMovedOnMarch;
  auto rest = [this] {
    SetOfAllFound(kMarch, false);
    SetOfAllFound(kIdle, true);
  };
  m_march = TheTweens.MoveLocal(*AllCatsTransform, {*m_goal, now.y, 0}, isLast ? kLastMarch : SecondsBetweenRooms,
                                {.onComplete = {this, rest}});
}

void IndexedCatAnimationManager::SetOfAllFound(const char* state, bool value) const {
  for (int i = 0; i < CurrentIndex; ++i)
    for (Animator* cat : finds[i].cats) cat->SetBool(state, value);
}
