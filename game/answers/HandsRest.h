#pragma once
#include "engine/core/Ref.h"

class LevelObject;

// For whoever waits until the player has done something, and thinks: what the hand moves of the level, and since when
// it rests.
class HandsRest {
 public:
  bool Update();                                // each frame; whether it has just let go
  void Restart() { m_seconds = 0; }             // as after a press
  bool IsBroken() const { return m_isBroken; }  // it moves something
  float Seconds() const { return m_seconds; }   // 0 as long as it does
  void SetUsual(double seconds) { m_usual = seconds; }
  bool IsLong() const;  // for this hand: who plays like that may not know how to go on
  LevelObject* LastMoved() const { return m_moved; }

 private:
  bool m_isBroken = false;
  float m_seconds = 0;
  double m_usual = 0;
  Ref<LevelObject> m_moved;
};
