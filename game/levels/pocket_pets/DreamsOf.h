#pragma once
#include "game/answers/Reason.h"

// Somebody who wants to lie beside somebody else, and soon falls asleep there. The animator beside this is told whether
// it does lie there, and its IndexedAttribute is put to sleep.
class DreamsOf : public Reason {
 public:
  Ref<SceneObject> whom;          // empty: it is happy anywhere
  float reach = 3.6f;             // units between two that lie side by side
  std::string state = "Beside";   // a switch of the animator
  int asleep = 2;                 // the index
  float fallsAsleepAfter = 0.5f;  // seconds beside them, awake
  SETTINGS(Reason, whom, reach, state, asleep, fallsAsleepAfter)

  bool IsBesideThem() const;
  bool Holds() const override { return Hand().LastMoved() && !IsBesideThem(); }  // it nods off

 protected:
  void Update() override;

 private:
  float m_awakeBeside = 0;  // seconds
};
