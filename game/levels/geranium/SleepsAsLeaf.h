#pragma once
#include "game/mechanics/peeling/PluckObject.h"

// It looks like a withered leaf: a butterfly with its wings shut, or a snail in its house. Whoever plucks it wakes it.
// When all grows back, it flies to where it slept.
class SleepsAsLeaf : public PluckObject {
 public:
  float flight = 1.3f;       // seconds; 0: it has to grow back, too
  Ref<SceneObject> visitor;  // who looks in later, on the side that it leaves free; may be empty
  SETTINGS(PluckObject, flight, visitor)

  void Respawn() override;

 protected:
  void Enabled() override;
  void OnLateDrop() override;

 private:
  void Woken();
};
