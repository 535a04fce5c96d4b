#pragma once
#include "engine/core/Routine.h"
#include "game/flow/Level.h"
#include "game/mechanics/storage/Drawer.h"

// A level that is played in a single drawer: it shuts, something else comes to lie in it, and it opens again.
class DrawerBoss : public Level {
 public:
  Ref<Drawer> MainDrawer;
  float puzzleCompletionDelay = 0.5f;  // seconds from something solved to the drawer's next move
  SETTINGS(Level, MainDrawer, puzzleCompletionDelay)

  // After so many seconds of game time, as soon as the drawer is there and at rest: it refuses to be moved before.
  Routine WhenDrawerRests(float delay, Callback<> then);

 protected:
  void Enabled() override;                      // (extend)
  virtual void DrawerTouched(Drawer& touched);  // it gives a little, and knocks (extend)
};
