#include "game/levels/dust_sheet/IndexedCatAnimationManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(IndexedCatAnimationManager)

std::string IndexedCatAnimationManager::CurrentCatName() const {
  const auto next = static_cast<std::size_t>(CurrentIndex);
  return next < Cats.size() && Cats[next].catAnimator ? Cats[next].catAnimator->object().name : "";
}

float IndexedCatAnimationManager::AddCat() {
  if (CurrentIndex < 1) return 0;
  const GhostCat& found = Cats[CurrentIndex - 1];
  if (found.catAnimator) found.catAnimator->SetTrigger(CatRevealFlag);
  if (found.hidingPlaceAnimator) found.hidingPlaceAnimator->SetTrigger("Start");
  if (found.collar) found.collar->SetActive(false);
  TheTweens.Call(IdleToSitDelay, {this, [this] { SetOfAllFound(CatIdle, false); }}, {.on = &object()});
  return found.joiningTime;
}

void IndexedCatAnimationManager::DoCatProcession() {
  SetOfAllFound(CatMarch, true);
  if (!AllCatsTransform) return;
  constexpr float kLastMarch = 12;
  const bool isLast = CurrentIndex == static_cast<int>(Cats.size());
  const Vec3 now = AllCatsTransform->LocalPosition();
  TheTweens.Cancel(m_march);
  m_goal = m_goal.value_or(now.x) + catDistanceMovedOnMarch;
  auto rest = [this] {
    SetOfAllFound(CatMarch, false);
    SetOfAllFound(CatIdle, true);
  };
  m_march = TheTweens.MoveLocal(*AllCatsTransform, {*m_goal, now.y, 0}, isLast ? kLastMarch : SecondsBetweenRooms,
                                {.onComplete = {this, rest}});
}

void IndexedCatAnimationManager::SetOfAllFound(const std::string& state, bool value) const {
  for (int i = 0; i < CurrentIndex; ++i)
    if (Cats[i].catAnimator) Cats[i].catAnimator->SetBool(state, value);
}
