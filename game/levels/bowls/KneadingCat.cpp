#include "game/levels/bowls/KneadingCat.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(KneadingCat)

bool KneadingCat::StandsWell() const {
  return !bowls->HoldsEverythingInOnePile() || bowls->CheckStackIsSolved(*bowls->Piles()[0]);
}

void KneadingCat::AskForPile(bool isHome) {
  constexpr float patience = 2.5f, pause = 5, longest = 20;
  const bool areAtRest = std::ranges::none_of(
      *bowls->dragObjects, [](const DragObject* bowl) { return bowl->isBeingHeld || bowl->isBeingMoved(); });
  if (!isHome || !areAtRest || bowls->HoldsEverythingInOnePile()) {
    m_hopesIn = patience, m_pause = pause;
    return;
  }
  m_hopesIn -= TheClock.frame;
  if (m_hopesIn > 0) return;
  m_hopesIn = m_pause;
  m_pause = std::min(m_pause * 1.5f, longest);  // who thinks is left in peace
  object().Get<Animator>()->SetTrigger(bowls->Piles().empty() ? "Hopes" : "Refuses");
}

void KneadingCat::PhysicsStep() {
  constexpr float patience = 1, momentToSettle = 0.15f;
  auto* cat = object().Get<DragObject>();
  const bool isFree = !cat->isBeingHeld && !cat->IsSliding();
  const Collider* dough = isFree ? cat->ActiveTarget() : nullptr;
  if (dough && !dough->IsEnabled()) dough = nullptr;  // a bowl has landed there
  const std::string state = dough ? dough->object().name : "Kneads";
  if (m_state != state) object().Get<Animator>()->SetTrigger(m_state = state);

  const bool isHome = !cat->wasInteractedWith || Length((object().Position() - cat->originObjectPos).xy()) < 0.05f;
  AskForPile(isFree && isHome);
  const bool isRestless = isFree && !isHome && (!dough || !StandsWell());
  m_uneasy = isRestless ? m_uneasy + TheClock.frame : 0;
  if (m_uneasy <= (dough ? patience : momentToSettle)) return;
  if (object().Parent() != cat->originParent) SoundFX::Play(complaint);
  cat->SlideTo(cat->originObjectPos);
}
