#include "game/levels/thank_you/GivesBack.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(GivesBack)

bool GivesBack::IsGiven(const DragObjectBase& thing) const {
  const auto* paw = object().Get<Collider>();
  const bool isAtRest = !thing.isBeingHeld && !thing.IsSliding() && !thing.IsSnapping() && !thing.Placed();
  return paw && isAtRest && paw->Contains(thing.object().Position().xy());
}

void GivesBack::PhysicsStep() {
  if (TheTweens.IsRunning(m_feels)) return;
  for (DragObjectBase* thing : things) {
    if (!thing || !IsGiven(*thing)) continue;
    if (auto* paw = object().Get<Animator>()) paw->SetTrigger(trigger);
    auto push = [this, given = Ref(thing)] {
      if (given && IsGiven(*given)) given->SlideTo(given->originObjectPos);
    };
    m_feels = TheTweens.Call(after, {this, push}, {.on = &object()});
    return;
  }
}
