#pragma once
#include "game/mechanics/storage/CupboardCompartment.h"

// A compartment whose door swings open across its neighbour's, and pushes that shut. It also opens for what somebody
// holds before it.
class CupboardCompartmentNested : public CupboardCompartment {
 public:
  std::vector<Ref<CupboardCompartmentNested>> Siblings;  // those neighbours, who list this one as well
  SETTINGS(CupboardCompartment, Siblings)

  void Rattle();
  void Init(::Cupboard& cupboard) override;
  bool StateIsUnobstructed(DoorState requestedState) override;
  void SetScrubPosition(float value) override;
  int DoorSortOrder() const override;            // it keeps its order within its own sorting group,
  void SetObstructedDoorOrder(bool) override {}  // which lies above all that it swings across (replaces)

 protected:
  void OnScrubClick() override;
  void OnScrubbing() override;
  void LateUpdate() override;

 private:
  void ShutSiblings();

  Ref<::Cupboard> m_cupboard;
  float m_heldBefore = 0;  // seconds
  Ref<SortingGroup> doorSorter;
  TweenId m_rattling = 0;
};
