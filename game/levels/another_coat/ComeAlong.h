#pragma once
#include "engine/core/Component.h"

class Collider;
class HoldsOn;
class SortingItem_DragObject;
class SortingItems_Draggables;
struct GameEventData;

// Two things in a pocket tell by what it is sorted, and all others that go with them hop in as well: unless one already
// lies in another pocket.
class ComeAlong : public Component {
 public:
  Ref<SortingItems_Draggables> pockets;
  Ref<HoldsOn> lodger;  // who lets nothing go
  SETTINGS(Component, pockets, lodger)

 protected:
  void Enabled() override;

 private:
  using Items = std::vector<SortingItem_DragObject*>;
  void Dropped(GameEventData& data);
  void CallTheOthers();
  Items MatesOf(const Items& together) const;

  Ref<SortingItem_DragObject> m_dropped;
};
