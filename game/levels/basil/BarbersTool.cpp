#include "game/levels/basil/BarbersTool.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Physics.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/PluckObject.h"

REGISTER_COMPONENT(BarbersTool)

void BarbersTool::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(this, &BarbersTool::LetGo); }

void BarbersTool::LetGo(DragObjectBase& tool) {
  constexpr float pressed = 0.3f;  // units that it moves when it is only that
  if (Length((tool.object().Position() - tool.originObjectPos).xy()) < pressed) return;
  const std::vector<Collider*> there = Physics::Get().CollidersAt(tool.mousePos);
  const auto isCustomers = [this](const Collider* part) { return part->object().IsIn(*customer); };
  const auto isToGo = [](const Collider* part) {
    const auto* leaf = part->object().Get<PluckObject>();
    return leaf && leaf->isValidPluckable && !leaf->plucked;
  };
  const bool hasWork = std::ranges::any_of(there, isCustomers);
  const auto leaf = cutsOff ? std::ranges::find_if(there, isToGo) : there.end();
  if (leaf != there.end()) (*leaf)->object().Need<PluckObject>().ComeOff();
  else if (hasWork) face->SetTrigger(feels);
  if (hasWork) object().Need<Animator>().SetTrigger("Works");

  constexpr float works = 0.6f;  // seconds
  auto goBack = [used = Ref(&tool)] {
    if (used && !used->isBeingHeld) used->SlideTo(used->originObjectPos);
  };
  TheTweens.Call(hasWork ? works : 0.05f, {this, goBack}, {.on = &object()});
}
