#pragma once
#include "game/objects/ObjectController.h"

class BoxCollider;
class Collider;
class DragObject;

// Somebody asleep under a garland, whose present is still missing: in order as soon as they hold some of it in their
// arms, or in the paw that feels for it. Until then, once all of it hangs, they feel for what is over their nose and
// have it down. What only tickles is sneezed off. Their animator has "Feels", "Reaches", "Tickled" or "Hugs" meanwhile,
// and calls TakeDown.
class TakesDown : public ObjectController {
 public:
  Ref<BoxCollider> nose, arms;               // the place above it, and that of a present
  std::vector<Ref<DragObject>> all, tickle;  // what is to be hung up, and some of it
  Vec2 lap;                                  // where what hangs there at first belongs, in the level
  SETTINGS(ObjectController, nose, arms, all, tickle, lap)
  OPERATIONS(ObjectController, TakeDown)

  void TakeDown();

 protected:
  void Started() override;
  void Update() override;

 private:
  bool Tickles(const DragObject* thing) const;
  DragObject* FindIn(const Collider& place) const;
  DragObject* FindUnwelcome() const;
  void Miss(bool misses);

  bool m_misses = false;  // what it has had down, and nobody has given back
};
