#include "game/levels/figurines/LooksAhead.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/GroupSolution.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LooksAhead)

bool LooksAhead::IsNear(const std::vector<Ref<DragObject>>& some) const {
  return Helpers::ListsIntersect(GroupSolution::Neighbours(*object().Get<DragObject>()), some);
}

void LooksAhead::Update() {
  object().Get<SpriteRenderer>()->sprite = IsNear(noses)                         ? blushes
                                           : IsNear(things) || IsNear(strangers) ? sees
                                                                                 : stares;
}

bool LooksAhead::LooksLeft() const { return object().Get<BoxCollider>()->Offset().x < 0; }

const DragObject* LooksAhead::Misses(int times) const {
  if (IsNear(noses) || IsNear(things)) return nullptr;
  const auto* counterpart = noses.front()->object().Get<LooksAhead>();
  if (!counterpart->IsNear(counterpart->things)) return noses.front();
  const auto isSeen = [](const DragObject* thing) {
    const auto near = GroupSolution::Neighbours(*thing);
    return std::ranges::any_of(near, [](const DragObject* one) { return one->object().Get<LooksAhead>(); });
  };
  std::vector<const DragObject*> free;
  for (const DragObject* thing : things)
    if (!isSeen(thing)) free.push_back(thing);
  return free.empty() ? noses.front() : free[times % free.size()];
}
