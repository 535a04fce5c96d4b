#include "game/levels/tins/TinTowers.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(TinTowers)

void TinTowers::Enabled() {
  DraggablesStacked::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ControllerCountChanged>(this, &TinTowers::HasGrown);
}

void TinTowers::HasGrown(GameEventData& data) {
  if (data.ObjectController == this && SoundFX::Instance()) SoundFX::Instance()->Placed(data.Count - 2);
}

void TinTowers::PhysicsStep() {
  DraggablesStacked::PhysicsStep();
  const float origin = object().Position().x;
  const float part = std::min(1.0f, 20 * TheClock.frame);  // so that a short fall is enough
  for (const Pile& pile : GetAllObjectsAsStacks()) {
    const DragObjectBase* base = pile->BaseObject();
    if (!base || base->isBeingHeld || base->IsSnapping() || columns.empty()) continue;
    const Vec3 at = base->object().Position();
    const float column =
        origin + *std::ranges::min_element(columns, {}, [&](float x) { return std::abs(origin + x - at.x); });
    if (column != at.x) base->object().SetPosition({at.x + (column - at.x) * part, at.y, at.z});
  }
}

bool TinTowers::CheckStackIsSolved(const ObjectStack& pile) const {
  constexpr int kKinds = 3;
  if (pile.Size() % kKinds != 0) return false;
  for (int first = 0; first < pile.Size(); first += kKinds) {
    std::vector<const ObjectSets::ObjectSet*> kinds;
    for (int i = first; i < first + kKinds; ++i) kinds.push_back(objectSets->GetSetsForObject(*pile[i]).front());
    std::ranges::sort(kinds);
    const auto different = kinds.size() - std::ranges::unique(kinds).size();
    if (different != 1 && different != kKinds) return false;
  }
  return true;
}

bool TinTowers::AreAllInOrder() const {
  return std::ranges::all_of(GetAllObjectsAsStacks(), [this](const Pile& pile) {
    return CheckStackIsSolved(*pile) && !pile->BaseObject()->isBeingHeld && !pile->BaseObject()->isBeingMoved();
  });
}
