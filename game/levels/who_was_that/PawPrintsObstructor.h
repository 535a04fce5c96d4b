#pragma once
#include "game/mechanics/cleaning/ClearableObstruction.h"

// Something to carry that lies on paw prints. In the hand it is above everything.
class PawPrintsObstructor : public ClearableObstruction {
 public:
  int PickupSortOrder = 99;  // then; below 0 it stays as it is
  SETTINGS(ClearableObstruction, PickupSortOrder)

  void SetSortOrderAndZDepth(int sortIndex) override;

 protected:
  void Started() override;
  void OnLatePickup() override;
  void OnLateDrop() override;

 private:
  int m_sortOrder = 0;  // of its picture, at first
};
