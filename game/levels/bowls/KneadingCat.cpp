#include "game/levels/bowls/KneadingCat.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(KneadingCat)

bool KneadingCat::StandsWell() const {
  return !bowls->HoldsEverythingInOnePile() || bowls->CheckStackIsSolved(*bowls->Piles()[0]);
}

bool KneadingCat::IsHome() const {
  const auto& cat = object().Need<DragObject>();
  if (!cat.wasInteractedWith) return true;
  return !cat.isBeingHeld && Length((object().Position() - cat.originObjectPos).xy()) < 0.05f;
}

bool KneadingCat::IsWanted() const { return IsHome() && bowls->HoldsEverythingInOnePile() && StandsWell(); }

bool KneadingCat::IsDue() const {
  const auto isAtRest = [](const DragObject* bowl) { return bowl->IsAtRest(); };
  const bool isThinking = std::ranges::any_of(object().AllInChildren<Beckons>(), &Beckons::IsSeenToThink);
  return IsHome() && !isThinking && std::ranges::all_of(*bowls->dragObjects, isAtRest) && Beckons::IsDue();
}

void KneadingCat::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ControllerCountChanged>(this, &KneadingCat::PileHasGrown);
}

// Before the pile is judged: with the cat in the middle it isn't in order.
void KneadingCat::PileHasGrown(GameEventData& data) {
  auto& cat = object().Need<DragObject>();
  const Collider* dough = cat.isBeingHeld ? nullptr : cat.ActiveTarget();
  const auto* bowl = dough ? dough->object().GetInParents<DragObject>() : nullptr;
  const DraggablesStacked::Pile pile = bowl && data.ObjectController == bowls ? bowls->StackOf(*bowl) : nullptr;
  if (pile && pile->TopObject() != bowl) GoHome();
}

void KneadingCat::GoHome() {
  auto& cat = object().Need<DragObject>();
  if (object().Parent() != cat.originParent) SoundFX::Play(complaint);
  cat.SlideTo(cat.originObjectPos);
  object().NeedInParents<Draggables>().UpdateSolvedCondition();  // not only once it is there
}

void KneadingCat::Beckon() {
  object().Need<Animator>().SetTrigger(IsWanted() ? "Beckon" : bowls->Piles().empty() ? "Hopes" : "Refuses");
}

void KneadingCat::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = leap}); }

void KneadingCat::PhysicsStep() {
  constexpr float patience = 1, momentToSettle = 0.15f;
  auto* cat = object().Get<DragObject>();
  const bool isFree = !cat->isBeingHeld && !cat->IsSliding();
  const Collider* dough = isFree ? cat->ActiveTarget() : nullptr;
  if (dough && !dough->IsEnabled()) dough = nullptr;  // a bowl has landed there
  const std::string state = IsWanted() ? "Beckon" : dough ? dough->object().name : "Kneads";
  if (std::exchange(m_state, state) != state) {
    if (state == "Beckon") Ask();
    else object().Need<Animator>().SetTrigger(state);
  }

  const bool isRestless = isFree && !IsHome() && (!dough || !StandsWell());
  m_uneasy = isRestless ? m_uneasy + TheClock.frame : 0;
  if (m_uneasy > (dough ? patience : momentToSettle)) GoHome();
}
