#include "game/levels/armchair/ShyOfHand.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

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
  const bool isNear = Length(at - object().Position().xy()) < reach;
  const bool isGrabbed = m_trust < kOut && cat.collider->Contains(at) && InputHelpers::InputGrabPress();
  const bool isFrightened = isGrabbed || (isNear && m_trust < kTrusts && Length(moved) > calm * TheClock.frame);
  if (isGrabbed) cat.CatBodyAnimator->SetTrigger("Flinch");
  m_trust = isFrightened ? 0 : std::min(m_trust + TheClock.frame / patience, isNear ? kTrusts : kOut + 0.99f);
  cat.CatBodyAnimator->SetInteger("Trust", static_cast<int>(m_trust));
  cat.SetInteractable(m_trust >= kOut);
}
