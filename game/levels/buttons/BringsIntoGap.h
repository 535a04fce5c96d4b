#pragma once
#include "game/interludes/AnimSequenceInterlude.h"

// Plays in the middle of the level, or as near to it as its things leave room.
class BringsIntoGap : public AnimSequenceInterlude {
 public:
  Vec2 from, to;   // corners of the part of the level that it looks at
  float room = 2;  // units from the middle of each thing
  SETTINGS(AnimSequenceInterlude, from, to, room)

  void OnTrigger() override;
};
