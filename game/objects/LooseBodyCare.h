#pragma once
#include <array>

#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"

class DragObjectBase;

// Looks after a drag object that nobody holds: it moves out of others or back where it doesn't fit, returns when it
// leaves the view, and is held still when it trembles between others.
class LooseBodyCare {
 public:
  explicit LooseBodyCare(DragObjectBase& thing) : m_thing(thing) {}

  void FindRoom();                                  // when it is let go
  void Step();                                      // in each physics step
  bool HoldsStill() const { return m_holdsStill; }  // until its body is freed
  void BodyFreed();

 private:
  static constexpr int kJitterSamples = 16;

  void AttemptToFit();
  Vec2 WayAstray() const;
  void ReturnFromOffscreen();
  void RigidbodyRunawayPrevention();
  void DoAntiJitter();

  DragObjectBase& m_thing;
  Routine m_movingAwayFromOverlap;
  bool m_holdsStill = false;
  std::array<int, kJitterSamples> m_jitterSamples{};
  int m_jitterSamplesIndex = 0;
};
