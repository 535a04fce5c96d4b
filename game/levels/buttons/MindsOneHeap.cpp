#include "game/levels/buttons/MindsOneHeap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/arrangements/Groupables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MindsOneHeap)

bool MindsOneHeap::Holds() const {
  if (!puzzle) return false;
  const auto isMoving = [](const DragObject* thing) { return thing->isBeingMoved(); };
  const Groupables::ObjectGroup* heap = puzzle->GetGlobalGroupForObject(*puzzle->groupObjects.front());
  constexpr float patience = 5;  // seconds
  const bool isOneHeap = heap && heap->objectsInGroup.size() == puzzle->groupObjects.size();
  return Hand().Seconds() > patience || (isOneHeap && std::ranges::none_of(heap->objectsInGroup, isMoving));
}

void MindsOneHeap::Show() {
  constexpr float apart = 2.4f;
  const auto areFar = [](Vec3 a, Vec3 b) { return Length((a - b).xy()) > apart; };
  const auto isSeen = [&](const DragObject* thing) { return areFar(thing->object().Position(), bubble->Position()); };
  for (const DragObject* one : puzzle->groupObjects)
    for (const DragObject* other : puzzle->groupObjects) {
      const bool areAlike = one != other && one->initialSprite == other->initialSprite;
      if (!areAlike || !areFar(one->object().Position(), other->object().Position())) continue;
      if (isSeen(one) && isSeen(other))
        for (SpriteRenderer* wish : wishes) wish->sprite = one->initialSprite;
    }
}
