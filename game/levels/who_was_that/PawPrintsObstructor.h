#pragma once
#include "game/mechanics/cleaning/ClearableObstruction.h"

// Something to carry that lies on paw prints. In the hand it is above everything. It covers a thing or bares it: let go
// half over that, it slips off to one side, or back.
class PawPrintsObstructor : public ClearableObstruction {
 public:
  int PickupSortOrder = 99;  // then; below 0 it stays as it is
  Ref<SceneObject> covered;  // may be empty
  float baresFrom = 0;       // units from middle to middle
  SETTINGS(ClearableObstruction, PickupSortOrder, covered, baresFrom)

  void SetSortOrderAndZDepth(int sortIndex) override;

 protected:
  void Started() override;
  void OnLatePickup() override;
  void OnLateDrop() override;

 private:
  void SlipOff();

  int m_sortOrder = 0;  // of its picture, at first
  Vec2 m_overCovered;   // where it lay then, from the middle of that
};
