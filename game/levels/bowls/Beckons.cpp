#include "game/levels/bowls/Beckons.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(Beckons)

void Beckons::Update() {
  const auto* puzzle = object().GetInParents<DraggablesStacked>();
  const auto* surface = object().Get<Collider>();
  const DragObjectBase* base =
      puzzle && puzzle->HoldsEverythingInOnePile() ? puzzle->Piles()[0]->BaseObject() : nullptr;
  const Rect here = surface ? surface->WorldBounds().Flat() : Rect();
  const float x = base ? base->object().Position().x : 0;
  if (!base || base->isBeingMoved() || (here.min.x < x && x < here.max.x)) {
    m_waits = 1;  // first it comes to rest
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  m_waits = interval;
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(trigger);
}
