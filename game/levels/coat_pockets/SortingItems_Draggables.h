#pragma once
#include "engine/core/Routine.h"
#include "game/objects/Draggables.h"

class Animator;
class AudioClip;
class SortingItem_DragObject;
class SpriteRenderer;

// Things are in order once each container holds all of one kind (solution 1), or all of one colour (solution 0). What
// lies together in one has to have either in common, and hops once nothing of that is missing. As long as something
// else lies there, too, those hop that are missing, and the container thinks of two that go together. A kind that is
// smaller than a net's meshes falls out again, unless something else lies there, too. With `swapOnDrop`, what is let go
// in a full container takes the place of what lies there.
class SortingItems_Draggables : public Draggables {
 public:
  std::vector<Vec2> spots;       // in a container, from its middle: what is let go there slides to the nearest free one
  Asset<AudioClip> completeSfx;  // as they hop
  int slipsThrough = -1;         // that kind; or none
  Ref<Collider> bed;             // a container that gives everything back; may be empty
  Ref<Animator> sleeper;         // there, who hears each thing that falls out, as if "Pressed"
  Ref<Animator> thought;         // may be empty
  Ref<SpriteRenderer> one, another;  // in it
  SETTINGS(Draggables, spots, completeSfx, slipsThrough, bed, sleeper, thought, one, another)

  void OnDropObject(DragObject& dragObj) override;
  void OnPickupObject(DragObject& dragObj) override;
  bool TryPlaceObject(DragObject& dragObj) override;
  void UpdateSolvedCondition() override;

 private:
  using Items = std::vector<SortingItem_DragObject*>;
  struct Group;
  Group LargestGroup(const Items& items) const;
  Items ItemsIn(const Collider& container) const;  // the one that has lain there longest first
  void MarkPlaced(const Collider& container);
  void Celebrate(Collider& container);
  Routine CallForOthers();
  void InviteLooseOnes();
  bool Holds(const Collider& container, const Items& items) const;
  SortingItem_DragObject* NextToSlipThrough() const;
  Routine SlipThrough();
  bool IsComplete(const Items& items, int SortingItem_DragObject::* property) const;
  bool AllLieBy(int SortingItem_DragObject::* property) const;

  std::vector<Ref<Collider>> m_complete;  // containers
  Routine m_calls, m_slips;
};
