#pragma once
#include "game/interludes/Interlude.h"

class CandlesObjectController;
class SpriteRenderer;

// Stairs are there to be climbed: the cat comes in from its roof, over all candles from the last to the first, and puts
// out each under its paws.
class CatOnCandles : public Interlude {
 public:
  Ref<CandlesObjectController> candles;
  Ref<SpriteRenderer> cat;
  float size = 1;    // a factor, once it is near
  float height = 1;  // units from a wick to its middle
  SETTINGS(Interlude, candles, cat, size, height)

  void OnTrigger() override { m_way = Come(); }

 private:
  Routine Come();

  Routine m_way;
};
