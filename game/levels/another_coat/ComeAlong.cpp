#include "game/levels/another_coat/ComeAlong.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/coat_pockets/HoldsOn.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"
#include "game/levels/coat_pockets/SortingItems_Draggables.h"

REGISTER_COMPONENT(ComeAlong)

void ComeAlong::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &ComeAlong::Dropped); }

void ComeAlong::Dropped(GameEventData& data) {
  constexpr float lands = 0.3f;
  auto* item = data.LevelObject.As<SortingItem_DragObject>();
  if (!item || !item->InsideTarget()) return;
  m_dropped = item;
  TheTweens.Call(lands, {this, &ComeAlong::CallTheOthers}, {.on = &object()});
}

// None if what lies together has nothing in common, or if that is true of others elsewhere.
auto ComeAlong::MatesOf(const Items& together) const -> Items {
  for (const auto property : {&SortingItem_DragObject::ItemIndex, &SortingItem_DragObject::ColorIndex}) {
    const int shared = together.front()->*property;
    const auto goesWithThem = [&](const SortingItem_DragObject* item) { return item->*property == shared; };
    if (!std::ranges::all_of(together, goesWithThem)) continue;
    Items mates;
    for (DragObject* thing : pockets->dragObjects) {
      auto* item = dynamic_cast<SortingItem_DragObject*>(thing);
      if (item && goesWithThem(item) && std::ranges::find(together, item) == together.end()) mates.push_back(item);
    }
    if (std::ranges::any_of(mates, [](const auto* mate) { return mate->InsideTarget(); })) return {};
    std::erase_if(mates, [this](const auto* mate) { return mate->isBeingHeld || lodger->Has(*mate); });
    return mates;
  }
  return {};
}

void ComeAlong::CallTheOthers() {
  constexpr std::size_t enough = 2;
  constexpr float near = 0.4f, apart = 0.12f;  // units; seconds
  const Collider* pocket = m_dropped && !m_dropped->isBeingHeld ? m_dropped->ActiveTarget() : nullptr;
  if (!pocket) return;
  Items together;
  for (DragObject* thing : pockets->dragObjects)
    if (thing && !thing->isBeingHeld && thing->ActiveTarget() == pocket)
      together.push_back(dynamic_cast<SortingItem_DragObject*>(thing));
  if (together.size() != enough) return;

  const Vec2 middle = pocket->object().Position().xy();
  std::vector<Vec2> free = pockets->spots;
  std::erase_if(free, [&](Vec2 spot) {
    return std::ranges::any_of(
        together, [&](const auto* item) { return Length(item->object().Position().xy() - middle - spot) < near; });
  });
  float delay = 0;
  for (SortingItem_DragObject* mate : MatesOf(together)) {
    if (free.empty()) return;
    const Vec2 to = middle + free.front();
    free.erase(free.begin());
    auto hopIn = [mate, to] {
      if (mate->isBeingHeld) return;
      mate->SetSortOrderAndZDepth(GameCursor::Input()->NextLayerIndex());
      mate->SlideTo(Vec3(to, mate->object().Position().z));
    };
    TheTweens.Call(delay += apart, {mate, hopIn}, {.on = &mate->object()});
  }
}
