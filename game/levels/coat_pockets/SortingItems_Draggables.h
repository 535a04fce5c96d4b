#pragma once
#include "game/objects/Draggables.h"

class AudioClip;
class SortingItem_DragObject;

// Things are in order once each container holds all of one kind (solution 1), or all of one colour (solution 0). What
// lies together in one has to have either in common, and hops once nothing of that is missing. With `swapOnDrop`, what
// is let go in a full container takes the place of what lies there, first of what doesn't fit.
class SortingItems_Draggables : public Draggables {
 public:
  std::vector<Vec2> spots;       // in a container, from its middle: what is let go there slides to the nearest free one
  Asset<AudioClip> completeSfx;  // as they hop
  SETTINGS(Draggables, spots, completeSfx)

  void OnDropObject(DragObject& dragObj) override;
  void OnPickupObject(DragObject& dragObj) override;
  bool TryPlaceObject(DragObject& dragObj) override;
  void UpdateSolvedCondition() override;

  using Items = std::vector<SortingItem_DragObject*>;
  struct Missed {
    Collider* by = nullptr;  // a container, or none
    Items items;
    Items company = {};  // who lies there, and misses them
  };
  Missed MissedAmongOthers() const;  // where something lies that doesn't fit
  Missed LeftLying() const;          // outside, what the hand has had first

 private:
  Items ItemsIn(const Collider& container) const;  // the one that has lain there longest first
  void MarkPlaced(const Collider& container);
  void Celebrate(Collider& container);
  Collider* Emptiest() const;
  bool IsComplete(const Items& items, int SortingItem_DragObject::* property) const;
  bool AllLieBy(int SortingItem_DragObject::* property) const;

  std::vector<Ref<Collider>> m_complete;  // containers
  int m_timesTaken = 0;
};
