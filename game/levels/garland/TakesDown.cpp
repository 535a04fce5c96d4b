#include "game/levels/garland/TakesDown.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TakesDown)

static bool Hangs(const DragObject* thing) { return thing->InsideTarget() && !thing->isBeingMoved(); }

bool TakesDown::Tickles(const DragObject* thing) const { return std::ranges::find(tickle, thing) != tickle.end(); }

DragObject* TakesDown::FindUnwelcome() const {
  const auto found = std::ranges::find_if(
      all, [&](const DragObject* thing) { return Hangs(thing) && nose->Contains(thing->object().Position().xy()); });
  if (found == all.end()) return nullptr;
  const bool isWelcome = !Tickles(*found) && std::ranges::all_of(all, Hangs);
  return isWelcome ? nullptr : &**found;
}

void TakesDown::Update() {
  const DragObject* thing = FindUnwelcome();
  auto& animator = *object().Get<Animator>();
  animator.SetBool("Feels", thing && !Tickles(thing));
  animator.SetBool("Tickled", thing && Tickles(thing));
}

void TakesDown::TakeDown() {
  if (DragObject* thing = FindUnwelcome()) thing->SlideOutOf(*nose);
}
