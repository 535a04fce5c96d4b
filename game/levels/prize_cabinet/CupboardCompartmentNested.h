#pragma once
#include "game/mechanics/storage/CupboardCompartment.h"

// A compartment whose door swings open across its neighbour's. While one of them stands open, the other can't move, and
// both rattle.
class CupboardCompartmentNested : public CupboardCompartment {
 public:
  std::vector<Ref<CupboardCompartmentNested>> Siblings;  // those neighbours, who list this one as well
  // Its door pushes theirs shut. It also opens for what somebody brings, unless that only passes by.
  bool MakesRoom = false;
  SETTINGS(CupboardCompartment, Siblings, MakesRoom)

  void Rattle();
  void Init(::Cupboard& cupboard) override;
  bool StateIsUnobstructed(DoorState requestedState) override;
  void SetScrubPosition(float value) override;
  int DoorSortOrder() const override;            // it keeps its order within its own sorting group,
  void SetObstructedDoorOrder(bool) override {}  // which lies above all that it swings across (replaces)

 protected:
  void Enabled() override;
  void OnScrubClick() override;
  void OnScrubbing() override;
  void LateUpdate() override;

 private:
  void ShutSiblings();
  void PutDown(DragObjectBase& thing);

  std::vector<Ref<DragObjectBase>> m_things;  // of its cupboard
  float m_heldBefore = 0;                     // seconds
  Vec2 m_heldAt;
  Ref<SortingGroup> doorSorter;
  TweenId m_rattling = 0;
};
