#include "game/levels/armchair/ShyOfHand.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ShyOfHand)

constexpr int kOut = 2;

static float Distance(const SceneObject& one, const SceneObject& other) {
  return Length(one.Position().xy() - other.Position().xy());
}

void ShyOfHand::LateUpdate() {
  auto& cat = *object().Get<CatInterludeLevelObject>();
  const GameCursor* hand = GameCursor::Input();
  if (!hand || !cat.mouseAvailable || m_comes) return;
  const auto held = std::ranges::find_if(occupations, [](const DragObjectBase* thing) { return thing->isBeingHeld; });
  if (held != occupations.end()) {
    if (!m_carried) m_takenFrom = (*held)->object().Position().xy();
    m_carried = *held;
    m_trust = std::clamp(m_tasks + 1, m_trust, kOut);
  } else if (const Ref<DragObjectBase> put = std::exchange(m_carried, {})) {
    PutDown(*put);
  } else {
    constexpr float kPasses = 0.7f;  // seconds, on its way elsewhere
    const bool isOnIt = cat.collider->Contains(hand->cursorWorldPos);
    m_touched = isOnIt ? m_touched + TheClock.frame : 0;
    if (m_touched > kPasses && m_trust > 0) Flinch();
  }
  cat.CatBodyAnimator->SetInteger("Trust", m_trust);
}

void ShyOfHand::PutDown(const DragObjectBase& thing) {
  constexpr float kElsewhere = 0.3f;  // units; less is no more than a touch
  const Vec2 at = thing.object().Position().xy();
  if (object().Get<CatInterludeLevelObject>()->collider->Contains(at)) return Flinch();
  if (Length(at - m_takenFrom) >= kElsewhere) ++m_tasks;
  if (m_tasks == tasks) LieDownOn(thing);
}

void ShyOfHand::Flinch() {
  m_trust = m_tasks = 0;
  object().Get<CatInterludeLevelObject>()->CatBodyAnimator->SetTrigger("Flinch");
}

bool ShyOfHand::Hides() {
  if (m_comes) return false;
  Flinch();
  const auto liesAlone = [&](const DragObjectBase* cushion) {  // or others would cover its face there
    constexpr float kApart = 2.1f;
    return std::ranges::none_of(cushions, [&](const DragObjectBase* other) {
      return other != cushion && Distance(other->object(), cushion->object()) < kApart;
    });
  };
  const auto chosen = std::ranges::find_if(cushions, liesAlone);
  if (chosen == cushions.end()) return true;
  constexpr float kSeconds = 0.4f;
  const Vec3 here = object().Position(), there = (*chosen)->object().Position();
  (*chosen)->SlideTo({here.x, here.y, there.z});
  TheTweens.TurnTo((*chosen)->object(), (*chosen)->originObjectRot = 0, kSeconds);  // as high as the cat sits
  MoveTo(there.xy(), kSeconds);
  std::rotate(cushions.begin(), chosen + 1, cushions.end());  // another one next time
  return true;
}

void ShyOfHand::LieDownOn(const DragObjectBase& thing) {
  m_comes = true;
  for (DragObjectBase* each : occupations) each->SetInteractable(false);
  auto& cat = *object().Get<CatInterludeLevelObject>();
  cat.CatBodyAnimator->SetTrigger("Leap");
  const SceneObject* bed =
      *std::ranges::min_element(beds, {}, [&](const SceneObject* each) { return Distance(*each, thing.object()); });
  constexpr float kSeconds = 0.35f;
  MoveTo(bed->Position().xy(), kSeconds);
  TheTweens.Call(kSeconds, {&cat, &CatInterludeLevelObject::Stroke}, {.on = &object()});
}

void ShyOfHand::MoveTo(Vec2 place, float seconds) {
  SceneObject& all = *object().Parent();
  TheTweens.Move(all, all.Position() + Vec3(place - object().Position().xy(), 0), seconds, {.ease = Ease::InOutSine});
}
