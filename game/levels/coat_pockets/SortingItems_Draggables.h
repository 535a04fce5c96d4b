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
// smaller than a net's meshes falls out again, unless something else lies there, too.
class SortingItems_Draggables : public Draggables {
 public:
  std::vector<Vec2> spots;       // in a container, from its middle: what is let go there slides to the nearest free one
  Asset<AudioClip> completeSfx;  // as they hop
  int slipsThrough = -1;         // that kind; or none
  Ref<Animator> thought;         // may be empty
  Ref<SpriteRenderer> one, another;  // in it
  SETTINGS(Draggables, spots, completeSfx, slipsThrough, thought, one, another)

  void OnDropObject(DragObject& dragObj) override;
  void OnPickupObject(DragObject& dragObj) override;
  bool TryPlaceObject(DragObject& dragObj) override;
  void UpdateSolvedCondition() override;

 private:
  using Items = std::vector<SortingItem_DragObject*>;
  Items ItemsIn(const Collider& container) const;  // the one that has lain there longest first
  void MarkPlaced(const Collider& container);
  void Celebrate(Collider& container);
  Routine CallForOthers();
  void InviteLooseOnes();
  bool Holds(const Items& items) const;  // in one container
  void SlipThrough();
  bool IsComplete(const Items& items, int SortingItem_DragObject::* property) const;
  bool AllLieBy(int SortingItem_DragObject::* property) const;

  std::vector<Ref<Collider>> m_complete;  // containers
  Routine m_calls;
  TweenId m_slips = 0;
};
