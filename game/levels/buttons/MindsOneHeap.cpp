#include "game/levels/buttons/MindsOneHeap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/answers/HandsRest.h"
#include "game/mechanics/arrangements/Groupables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MindsOneHeap)

bool MindsOneHeap::Holds() const {
  if (!puzzle || Hand().IsBroken()) return false;
  const Groupables::ObjectGroup* heap = puzzle->GetGlobalGroupForObject(*puzzle->groupObjects.front());
  return heap && heap->objectsInGroup.size() == puzzle->groupObjects.size() &&
         std::ranges::none_of(heap->objectsInGroup, &DragObject::isBeingMoved);
}

void MindsOneHeap::Show() {
  constexpr float reaches = 0.45f;  // seconds
  TheTweens.Call(reaches, {this, &MindsOneHeap::DrawApart}, {.on = &object()});
}

void MindsOneHeap::DrawApart() {
  if (!Holds()) return;  // the hand was faster
  constexpr float gap = 1.8f, end = 6.4f;
  const auto x = [](const DragObject* thing) { return thing->object().Position().x; };
  std::vector<Ref<DragObject>> heap = puzzle->groupObjects;
  std::ranges::sort(heap, {}, x);
  const float right = std::min(gap, end - x(heap.back())), left = right - gap;
  for (std::size_t i = 0; i < heap.size(); ++i)
    heap[i]->SlideTo(heap[i]->object().Position() + Vec3{i < heap.size() / 2 ? left : right, 0, 0});
}
