#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/coat_pockets/SortingItems.h"

class Refuses;
class SortingItems_Draggables;
class WornCoat;

// Many small things in a few kinds and colours, to be sorted by either.
class SortingItemsLevel : public LaidOutLevel<SortingItems> {
 public:
  Ref<SortingItems_Draggables> Controller;
  Ref<SceneObject> ItemsContainer;  // in which they lie
  Template Item;                    // inactive, with a SortingItem_DragObject
  Ref<WornCoat> Coat;               // of a day; else empty
  Ref<Refuses> Bed;                 // of somebody who gives back what is put there; may be empty
  SETTINGS(LaidOutLevel, layout, Controller, ItemsContainer, Item, Coat, Bed)

  SortingItems Draw(Random& random) const override;  // which way round they lie
  void Init(const SortingItems& items) override;
};
