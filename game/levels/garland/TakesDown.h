#pragma once
#include "engine/core/Component.h"

class Beckons;
class Collider;
class DragObject;

// Somebody asleep under a garland. What is hung up over their nose comes down again as long as others are missing, and
// what only tickles does so even then. Each time they dream of what would be better. Their animator has "Feels" or
// "Tickled" meanwhile, "Watched" as long as the hand is free, and calls TakeDown.
class TakesDown : public Component {
 public:
  Ref<Collider> nose;                        // the place above it
  std::vector<Ref<DragObject>> all, tickle;  // what is to be hung up, and some of it
  Vec2 lap;                                  // where what hangs there at first belongs, in the level
  Ref<Beckons> wantsAll, wantsAnother;       // dreams: of all of it; of what doesn't tickle
  SETTINGS(Component, nose, all, tickle, lap, wantsAll, wantsAnother)
  OPERATIONS(Component, TakeDown)

  void TakeDown();

 protected:
  void Started() override;
  void Update() override;

 private:
  bool Tickles(const DragObject* thing) const;
  DragObject* FindUnwelcome() const;
};
