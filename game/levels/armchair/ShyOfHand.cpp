#include "game/levels/armchair/ShyOfHand.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ShyOfHand)

constexpr float kOut = 2, kTrusts = 3;

void ShyOfHand::Started() {
  if (const GameCursor* hand = GameCursor::Input()) m_hand = hand->cursorWorldPos;
}

void ShyOfHand::LateUpdate() {
  auto& cat = *object().Get<CatInterludeLevelObject>();
  const GameCursor* hand = GameCursor::Input();
  if (!hand || !cat.mouseAvailable || cat.catPet) return;
  const Vec2 at = hand->cursorWorldPos, moved = at - std::exchange(m_hand, at);
  const Vec2 place = object().Position().xy();
  const bool isNear = Length(at - place) < reach;
  const bool isLit = Lamp::Towards(place) != Vec2();
  const bool isGrabbed = isLit && m_trust < kOut && cat.collider->Contains(at) && InputHelpers::InputGrabPress();
  const bool isFrightened =
      isGrabbed || (isLit && isNear && m_trust < kTrusts && Length(moved) > calm * TheClock.frame);
  if (isGrabbed) cat.CatBodyAnimator->SetTrigger("Flinch");
  m_trust = isFrightened ? 0 : std::min(m_trust + TheClock.frame / patience, isNear ? kTrusts : kOut + 0.99f);
  cat.CatBodyAnimator->SetInteger("Trust", static_cast<int>(m_trust));
  cat.SetInteractable(m_trust >= kOut);
  const bool isStroked = m_trust >= kTrusts && cat.collider->Contains(at);
  m_stroked = isStroked ? m_stroked + TheClock.frame : 0;
  constexpr float kLongEnough = 2.5f;
  if (m_stroked > kLongEnough) cat.Stroke();
}

bool ShyOfHand::HidesAnew() {
  if (hides == 0) return false;
  --hides;
  const auto liesAlone = [&](const DragObjectBase* cushion) {  // or others would cover its face there
    return std::ranges::none_of(cushions, [&](const DragObjectBase* other) {
      return other != cushion && Length(other->object().Position().xy() - cushion->object().Position().xy()) < reach;
    });
  };
  const auto chosen = std::ranges::find_if(cushions, liesAlone);
  if (chosen == cushions.end()) return false;
  constexpr float kSeconds = 0.4f;
  const Vec3 here = object().Position(), there = (*chosen)->object().Position();
  (*chosen)->SlideTo({here.x, here.y, there.z});
  TheTweens.TurnTo((*chosen)->object(), (*chosen)->originObjectRot = 0, kSeconds);  // as high as the cat sits
  SceneObject& all = *object().Parent();
  TheTweens.Move(all, all.Position() + Vec3(there.xy() - here.xy(), 0), kSeconds, {.ease = Ease::InOutSine});
  std::rotate(cushions.begin(), chosen + 1, cushions.end());  // another one next time
  m_trust = m_stroked = 0;
  return true;
}
