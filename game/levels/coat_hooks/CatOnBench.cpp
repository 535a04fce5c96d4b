#include "game/levels/coat_hooks/CatOnBench.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/flow/Level.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(CatOnBench)

std::vector<DragObject*> CatOnBench::InReach() const {
  constexpr float reach = 3.3f;  // half of the bench
  std::vector<DragObject*> above;
  for (DragObject* thing : dangling)
    if (thing->Placed() && thing->IsAtRest() &&
        std::abs(thing->object().Position().x - bench->object().Position().x) < reach)
      above.push_back(thing);
  return above;
}

void CatOnBench::Update() {
  constexpr float surprise = 0.7f;
  if (object().NeedInParents<Level>().conditionMet) return;
  auto* animator = object().Get<Animator>();
  const bool isTemptedBelow = std::any_of(
      dangling.begin(), dangling.end(), [](const DragObject* thing) { return !thing->Placed() && thing->IsAtRest(); });
  if (isTemptedBelow && std::exchange(m_isUp, false)) animator->SetTrigger("Down");
  const bool isTempted = !InReach().empty() && !bench->isBeingHeld && LevelObject::AreAllPlaced(dangling);
  m_tempted = isTempted ? m_tempted + TheClock.frame : 0;
  if (m_tempted > surprise && !std::exchange(m_isUp, true)) animator->SetTrigger("Up");
}

void CatOnBench::Try() {
  const std::vector<DragObject*> above = InReach();
  if (!above.empty()) Tug(*above[m_tugs++ % above.size()]);
}

void CatOnBench::Tug(DragObject& thing) {
  constexpr float arm = 1, seat = 2.4f;  // to the right of its middle, and how far it can go on the bench
  const float side = thing.object().Position().x < object().Position().x ? -1.0f : 1.0f;
  const float x = thing.object().Position().x - bench->object().Position().x - side * arm;
  object().SetLocalScale({side, 1, 1});
  TheTweens.MoveLocalX(object(), Clamp(x, -seat, seat), 0.25f, {.ease = Ease::OutQuad});
  object().Need<Animator>().SetTrigger("Tug");
  thing.object().Need<Animator>().Play("Tugged");
}

void CatOnBench::GetUnderHat() {
  constexpr float seat = 2, seconds = 0.4f;
  SceneObject& below = bench->object();
  const float x = below.Position().x;
  auto away = [x](const Hat& hat) { return std::abs(hat.thing->object().Position().x - x); };
  const Hat& hat =
      *std::min_element(hats.begin(), hats.end(), [&](const Hat& a, const Hat& b) { return away(a) < away(b); });
  hat.cat->SetActive(true);
  object().SetLocalScale({1, 1, 1});
  const float place = hat.thing->object().Position().x;
  TheTweens.MoveX(below, Clamp(x, place - seat, place + seat), seconds,
                  {.ease = Ease::OutQuad});  // it needs that there
  if (!m_isUp) {
    constexpr float floor = -4;
    object().SetLocalPosition({0, floor, 0});
    TheTweens.MoveLocalY(object(), 0, 0.5f, {.ease = Ease::OutBack});
  }
  TheTweens.MoveX(object(), place, seconds, {.ease = Ease::OutQuad});
  hat.thing->object().Need<Animator>().Play("Lifted");
}
