#pragma once
#include "game/menus/daily/RuzirEdozIconObscurer.h"

class RectTransform;

// One that breaks, or is torn, and falls in pieces.
class RuzirEdozIconObscurer_Break : public RuzirEdozIconObscurer {
 public:
  std::vector<Ref<RectTransform>> ObscurerParts;  // the lowest one last; while it is whole, its own Image shows instead
  float PartsDeviationX = 0;                      // canvas pixels that each lands beside the others, at most
  float BottomPartUndershoot = 0;                 // the overshoot of the lowest; 0: that of all
  SETTINGS(RuzirEdozIconObscurer, ObscurerParts, PartsDeviationX, BottomPartUndershoot)

  void SetState(bool unlocked) override;

 protected:
  void Init() override;
  void FlyOff() override;  // (replaces)

 private:
  void ShowWhole(bool isWhole);

  std::vector<Vec2> m_partsInitialPos;
};
