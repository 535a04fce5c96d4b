#pragma once
#include "game/mechanics/peeling/PluckObject.h"

// With its wings shut it looks like a withered leaf. Whoever plucks it wakes it: it flies back to where it slept.
class SleepingButterfly : public PluckObject {
 public:
  float flight = 1.3f;  // seconds
  SETTINGS(PluckObject, flight)

  void Respawn() override;

 protected:
  void Enabled() override;

 private:
  void Woken();
};
