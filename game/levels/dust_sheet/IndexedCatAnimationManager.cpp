#include "game/levels/dust_sheet/IndexedCatAnimationManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(IndexedCatAnimationManager)

std::string IndexedCatAnimationManager::CurrentCatName() const {
  const auto next = static_cast<std::size_t>(CurrentIndex);
  return next < Cats.size() && Cats[next].catAnimator ? Cats[next].catAnimator->object().name : "";
}

float IndexedCatAnimationManager::AddCat() {
  float joiningTime = 0;
  for (; m_added < CurrentIndex; ++m_added) {
    const GhostCat& found = Cats[m_added];
    if (found.catAnimator) found.catAnimator->SetTrigger(CatRevealFlag);
    if (found.hidingPlaceAnimator) found.hidingPlaceAnimator->SetTrigger("Start");
    if (found.collar) found.collar->SetActive(false);
    joiningTime = found.joiningTime;
  }
  TheTweens.Call(IdleToSitDelay, {this, [this] { SetOfAllFound(CatIdle, false); }}, {.on = &object()});
  return joiningTime;
}

void IndexedCatAnimationManager::DoCatProcession() {
  SetOfAllFound(CatMarch, true);
  if (!AllCatsTransform) return;
  constexpr float kLastMarch = 12;
  const bool isLast = CurrentIndex == static_cast<int>(Cats.size());
  const Vec3 now = AllCatsTransform->LocalPosition();
  if (!m_start) m_start = now.x;
  const float goal = *m_start + static_cast<float>(CurrentIndex) * catDistanceMovedOnMarch;
  auto rest = [this] {
    SetOfAllFound(CatMarch, false);
    SetOfAllFound(CatIdle, true);
  };
  TheTweens.Cancel(m_march);
  m_march = TheTweens.MoveLocal(*AllCatsTransform, {goal, now.y, 0}, isLast ? kLastMarch : SecondsBetweenRooms,
                                {.onComplete = {this, rest}});
}

void IndexedCatAnimationManager::SetOfAllFound(const std::string& state, bool value) const {
  for (int i = 0; i < CurrentIndex; ++i)
    if (Cats[i].catAnimator) Cats[i].catAnimator->SetBool(state, value);
}
