#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"
#include "game/flow/LevelList.h"

struct GameEventData;

// On a button that lies over the level: it pales, and can't be pressed, while something is carried across it. What is
// let go below it slides out beside it, or the hand would get hold of no more than its edge.
class DeactivateSelectableOnOverlap : public Component {
 public:
  float inactiveAlpha = 0.5f;
  LevelList levelsThatAllowOverlap;  // where things have to be carried there
  SETTINGS(Component, inactiveAlpha, levelsThatAllowOverlap)

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override { SetFree(true); }

 private:
  bool AllowsOverlap() const;
  Rect Area() const;  // in the world
  void CameToRest(GameEventData& data);
  void SetFree(bool isFree);
};
