#include "game/levels/coat_pockets/SortingItems_Draggables.h"

#include <algorithm>
#include <functional>

#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"

REGISTER_COMPONENT(SortingItems_Draggables)

using Items = std::vector<SortingItem_DragObject*>;
using Property = int SortingItem_DragObject::*;
constexpr Property kKind = &SortingItem_DragObject::ItemIndex, kColour = &SortingItem_DragObject::ColorIndex;

struct Group {
  Items items;
  Property property = kKind;  // which they have in common
};

// As many as have it in common with one of them, the first such group that is the largest.
static Group LargestGroup(const Items& items) {
  Group largest;
  for (const SortingItem_DragObject* first : items)
    for (const Property property : {kKind, kColour}) {
      Items group = items;
      std::erase_if(group, [&](const auto* item) { return item->*property != first->*property; });
      if (group.size() > largest.items.size()) largest = {group, property};
    }
  return largest;
}

Items SortingItems_Draggables::ItemsIn(const Collider& container) const {
  Items items;
  for (DragObject* dragObj : dragObjects)
    if (dragObj && !dragObj->isBeingHeld && dragObj->ActiveTarget() == &container)
      items.push_back(dynamic_cast<SortingItem_DragObject*>(dragObj));
  std::erase(items, nullptr);
  StableSort(items, [](const auto* a, const auto* b) { return a->lastTaken < b->lastTaken; });
  return items;
}

// ---- What the hand does

void SortingItems_Draggables::OnDropObject(DragObject& dragObj) {
  const Collider* container = dragObj.ActiveTarget();
  if (!container || spots.empty()) return;  // it lies where it was let go
  const Vec2 middle = container->object().Position().xy();
  const auto at = [&](Vec2 spot) -> SortingItem_DragObject* {
    constexpr float near = 0.4f;
    for (SortingItem_DragObject* other : ItemsIn(*container))
      if (other != &dragObj && Length(other->object().Position().xy() - middle - spot) < near) return other;
    return nullptr;
  };
  std::vector<Vec2> free = spots;
  std::erase_if(free, at);
  const bool isFull = free.empty();
  if (isFull && !swapOnDrop) return;
  if (isFull) free = spots;
  const auto holdsMisfit = [&](Vec2 spot) { return at(spot) && at(spot)->isMisfit; };
  if (std::ranges::any_of(free, holdsMisfit)) std::erase_if(free, std::not_fn(holdsMisfit));
  const auto distance = [&](Vec2 spot) { return Length(dragObj.object().Position().xy() - middle - spot); };
  const Vec2 spot = std::ranges::min(free, {}, distance);
  if (SortingItem_DragObject* other = isFull ? at(spot) : nullptr) other->SlideTo(dragObj.initialObjectPos);
  dragObj.MoveObjectToPosition(Vec3(middle + spot, dragObj.object().Position().z), 0.2f, Ease::OutQuad);
}

void SortingItems_Draggables::OnPickupObject(DragObject& dragObj) {
  if (auto* item = dynamic_cast<SortingItem_DragObject*>(&dragObj)) item->lastTaken = ++m_timesTaken;
  UpdateSolvedCondition();
}

// ---- What lies together

bool SortingItems_Draggables::TryPlaceObject(DragObject& dragObj) {
  const Items items = ItemsIn(*dragObj.ActiveTarget());
  const bool agrees = LargestGroup(items).items.size() == items.size();
  dragObj.SetPlaced(agrees);
  return agrees;
}

void SortingItems_Draggables::MarkPlaced(const Collider& container) {
  const Items items = ItemsIn(container), group = LargestGroup(items).items;
  const bool agrees = group.size() == items.size();
  for (SortingItem_DragObject* item : items) {
    const bool wasPlaced = item->Placed();
    item->SetPlaced(agrees, nullptr, true);
    if (!wasPlaced && item->Placed()) item->SetSortOrderAndZDepth(0);  // it slips behind the net
    item->isMisfit = std::ranges::find(group, item) == group.end();
  }
}

bool SortingItems_Draggables::IsComplete(const Items& items, Property property) const {
  const int shared = items.front()->*property;
  const auto count = std::ranges::count_if(dragObjects, [&](const DragObject* other) {
    const auto* item = dynamic_cast<const SortingItem_DragObject*>(other);
    return item && item->*property == shared;
  });
  return static_cast<long>(items.size()) == count &&
         std::ranges::all_of(items, [&](const auto* item) { return item->*property == shared; });
}

void SortingItems_Draggables::Celebrate(Collider& container) {
  const Items items = ItemsIn(container);
  const bool isComplete = !items.empty() && (IsComplete(items, kKind) || IsComplete(items, kColour));
  const bool wasComplete = std::erase(m_complete, &container) > 0;
  if (!isComplete) return;
  m_complete.push_back(&container);
  if (wasComplete) return;
  for (SortingItem_DragObject* item : items)
    if (auto* answers = item->object().Get<Answers>()) answers->Answer();
  SoundFX::Play(completeSfx);
}

// ---- What is missed

Collider* SortingItems_Draggables::Emptiest() const {
  return *std::ranges::min_element(
      allTargets, {}, [this](const Collider* container) { return container ? ItemsIn(*container).size() : ~0u; });
}

// What lies together already is no news.
auto SortingItems_Draggables::MissedAmongOthers() const -> Missed {
  const auto isMixed = [this](const Collider* container) {
    const Items there = container ? ItemsIn(*container) : Items();
    return LargestGroup(there).items.size() < there.size();
  };
  const auto mixed = std::ranges::find_if(allTargets, isMixed);
  if (mixed == allTargets.end()) return {};
  const Items there = ItemsIn(**mixed);
  const Group group = LargestGroup(there);
  const auto elsewhere = [&](const SortingItem_DragObject* first) {
    Items mates;
    for (DragObject* dragObj : dragObjects) {
      auto* item = dynamic_cast<SortingItem_DragObject*>(dragObj);
      const bool fits = item && item->*group.property == first->*group.property;
      if (fits && item->ActiveTarget() != *mixed) mates.push_back(item);
    }
    return mates;
  };
  if (const Items mates = elsewhere(group.items.front()); !mates.empty()) return {*mixed, mates, group.items};
  Items misfits = there;
  std::erase_if(misfits, [](const auto* item) { return !item->isMisfit; });
  const Items mates = elsewhere(misfits.front());
  Collider* home = mates.empty() ? nullptr : mates.front()->ActiveTarget();
  return {home ? home : Emptiest(), misfits};
}

// Rows on the coat are neat, too.
auto SortingItems_Draggables::LeftLying() const -> Missed {
  Items loose;
  for (DragObject* dragObj : dragObjects)
    if (auto* item = dynamic_cast<SortingItem_DragObject*>(dragObj); item && !item->InsideTarget())
      loose.push_back(item);
  StableSort(loose, [](const auto* a, const auto* b) { return a->wasInteractedWith && !b->wasInteractedWith; });
  return {Emptiest(), loose};
}

// ---- In order

bool SortingItems_Draggables::AllLieBy(Property property) const {
  return std::ranges::all_of(allTargets, [&](const Collider* container) {
    const Items items = container ? ItemsIn(*container) : Items();
    return items.empty() || IsComplete(items, property);
  });
}

void SortingItems_Draggables::UpdateSolvedCondition() {
  for (Collider* container : allTargets)
    if (container) MarkPlaced(*container), Celebrate(*container);
  const bool areAllPlaced = !dragObjects->empty() && LevelObject::AreAllPlaced(dragObjects);
  const bool isByKind = areAllPlaced && AllLieBy(kKind);
  Report(isByKind || (areAllPlaced && AllLieBy(kColour)), isByKind ? 1 : 0, Dependencies::Ignored);
}
