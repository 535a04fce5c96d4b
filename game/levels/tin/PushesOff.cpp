#include "game/levels/tin/PushesOff.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PushesOff)

bool PushesOff::IsShutAway() const {
  auto liesThere = [this](const DragObject* thing) { return under->Contains(thing->object().Position().xy()); };
  return lid->wasInteractedWith && lid->IsAtRest() && liesThere(lid) && std::ranges::any_of(treats, liesThere);
}

void PushesOff::Update() { object().Need<Animator>().SetBool("Smells", IsShutAway()); }

void PushesOff::PushOff() {
  if (IsShutAway()) lid->SlideTo(aside->Position());
}
