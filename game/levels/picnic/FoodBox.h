#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/Draggables.h"

class AudioClip;

// A box to be filled with Food. What lies on something softer squeezes it, and is thrown out again.
class FoodBox : public Draggables {
 public:
  std::vector<Asset<AudioClip>> squeezedSfx;
  SETTINGS(Draggables, squeezedSfx)

  bool TryPlaceObject(DragObject& food) override;

 private:
  static bool Squeezes(DragObject& upper, DragObject& lower);
  void ThrowOut(DragObject& upper, const DragObject& lower);

  TweenId m_throw = 0;  // one at a time
};
