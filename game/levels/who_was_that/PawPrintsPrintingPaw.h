#pragma once
#include "engine/core/Callback.h"

class Clearables;
class LevelObject;
class Sprite;

// A muddy paw that reaches in, stamps a print and goes again.
class PawPrintsPrintingPaw : public Component {
 public:
  int MaxActivePrints = 7;       // it leaves no more to be seen at once
  int MaxTotalPrints = 10;       // nor in all, together with those that are there at first
  Vec2 PrintTimeRange{1, 2};     // seconds, there and back
  Ref<::Clearables> Clearables;  // of the prints; the first one is what new ones look like
  Asset<Sprite> ReachSprite, RetractSprite;
  SETTINGS(Component, MaxActivePrints, MaxTotalPrints, PrintTimeRange, Clearables, ReachSprite, RetractSprite)

  // Places beside it in the tree. False when there are enough prints: then it doesn't come.
  bool TryPrint(Vec2 startPos, Vec2 targetPos, Callback<> onComplete);
  float DistanceToNextPrint(Vec2 place) const;  // from such a place

 private:
  void OnTargetReached(Vec2 returnPos, float time, Callback<> onComplete);
  void Stamp();
  LevelObject& NextPrint();
};
