#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;

// Somebody asleep under a garland. What is hung up over their nose comes down again as long as others are missing, and
// what only tickles does so even then. Their animator has "Feels" or "Tickled" meanwhile, and calls TakeDown.
class TakesDown : public Component {
 public:
  Ref<Collider> nose;                        // the place above it
  std::vector<Ref<DragObject>> all, tickle;  // what is to be hung up, and some of it
  SETTINGS(Component, nose, all, tickle)
  OPERATIONS(Component, TakeDown)

  void TakeDown();

 protected:
  void Update() override;

 private:
  bool Tickles(const DragObject* thing) const;
  DragObject* FindUnwelcome() const;
};
