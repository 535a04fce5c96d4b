#include "game/levels/bowls/KneadingCat.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Think.h"
#include "game/audio/SoundFX.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(KneadingCat)

bool KneadingCat::StandsWell() const {
  return !bowls->HoldsEverythingInOnePile() || bowls->CheckStackIsSolved(*bowls->Piles()[0]);
}

// Nothing stands by itself, or everything does.
bool KneadingCat::LooksFinished() const {
  const auto isStacked = [this](const DragObject* bowl) { return bowls->ObjectIsStacked(*bowl); };
  const auto& all = *bowls->dragObjects;
  return std::ranges::all_of(all, isStacked) || std::ranges::none_of(all, isStacked);
}

void KneadingCat::AskForPile(bool isHome, bool isOnDough) {
  constexpr float patience = 2.5f, littlePatience = 1, pause = 5, longest = 20;
  constexpr Vec2 sitting{-1, 2.35f}, lying{-0.4f, 1.9f};  // beside its head
  const bool areAtRest = std::ranges::none_of(
      *bowls->dragObjects, [](const DragObject* bowl) { return bowl->isBeingHeld || bowl->isBeingMoved(); });
  const bool isMuddle = !StandsWell(), isDone = bowls->HoldsEverythingInOnePile() && !isMuddle;
  if ((!isHome && !isOnDough) || !areAtRest || (isDone && !isHome)) {
    if (m_pause > 0) StopThinking(*thought);
    m_waited = m_pause = 0;
    return;
  }
  m_waited += TheClock.frame;
  const bool wasTouched =
      std::ranges::any_of(*bowls->dragObjects, [](const DragObject* bowl) { return bowl->wasInteractedWith; });
  const bool hasAsked = m_pause > 0;  // and a gesture hasn't been enough
  const bool thinks = isOnDough || isMuddle || isDone || (wasTouched && (LooksFinished() || hasAsked));
  const float first = thinks && !isDone ? littlePatience : patience;
  if (m_waited < std::max(first, m_pause)) return;
  m_waited = 0;
  m_pause = thinks ? std::clamp(m_pause * 1.5f, pause, longest) : patience;  // who thinks is left in peace
  if (isHome && !isDone) object().Get<Animator>()->SetTrigger(bowls->Piles().empty() ? "Hopes" : "Refuses");
  wish->sprite = isMuddle ? steps : pile;
  if (thinks) Think(*thought, object().Position().xy() + (isHome ? sitting : lying));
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
  AskForPile(isFree && isHome, dough && StandsWell());
  const bool isRestless = isFree && !isHome && (!dough || !StandsWell());
  m_uneasy = isRestless ? m_uneasy + TheClock.frame : 0;
  if (m_uneasy <= (dough ? patience : momentToSettle)) return;
  if (object().Parent() != cat->originParent) SoundFX::Play(complaint);
  cat->SlideTo(cat->originObjectPos);
}
