#include "game/levels/eyes_in_the_dark/TriesOn.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TriesOn)

void TriesOn::Update() {
  const auto& eyes = *object().Get<DragObject>();
  const auto isUnder = [&](const Collider* head) { return head->Contains(object().Position().xy()); };
  const auto head = std::ranges::find_if(heads, isUnder);
  constexpr float settles = 0.4f, again = 7;
  if (eyes.isBeingHeld || eyes.Placed() || !eyes.wasInteractedWith || head == heads.end() || *head == own) {
    m_waits = settles;
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  m_waits = again;
  const bool isNarrow = head > std::ranges::find(heads, own);
  object().Get<Animator>()->SetTrigger(isNarrow ? "Widens" : "Narrows");
}
