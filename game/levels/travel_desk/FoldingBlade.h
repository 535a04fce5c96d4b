#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedAttribute.h"

class LevelObject;

// A blade of a pocket knife, beside the level object by which it is touched: 0 is folded, 1 is out.
class FoldingBlade : public IndexedAttribute {
 public:
  Ref<SceneObject> blade;  // turns about its own position
  float folded = -90;      // degrees, seen from where it is out
  float seconds = 0.3f;
  SETTINGS(IndexedAttribute, blade, folded, seconds)

  Range IndexRange() const override { return {0, 1}; }
  void OnObjectStateChanged() override;

 protected:
  void Enabled() override;

 private:
  void Touched(LevelObject&);

  TweenId m_turn = 0;
};
