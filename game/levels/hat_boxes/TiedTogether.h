#pragma once
#include "engine/core/Component.h"
#include "game/mechanics/grids/Grid.h"

class Animator;
class LevelObject;
class LivedIn;

// Boxes with the same ribbon belong together. Once all of them are placed, each has its bow: a child of that name.
// Until then, whenever the player pauses, those of one ribbon after the other lean towards each other. Once the hand
// has moved any, somebody also thinks of them.
class TiedTogether : public Component {
 public:
  struct Ribbon {
    std::vector<Ref<LevelObject>> boxes;
    Ref<Animator> thought;
    RECORD(boxes, thought)
  };
  std::vector<Ribbon> ribbons;
  Ref<LivedIn> neighbour;  // comes first: they wait until it is free, and no bow is tied that it would undo
  float patience = 1.6f;   // seconds of a pause
  float interval = 4.5f;   // seconds until the next ribbon, growing with each time
  SETTINGS(Component, ribbons, neighbour, patience, interval)

  bool IsWhole(const Grid::Objects& boxes) const;  // all of one ribbon, and nothing else

 protected:
  void Update() override;

 private:
  void MissEachOther(const Ribbon& ribbon) const;

  float m_waits = 0;  // seconds until they lean
  int m_times = 0;    // that they have since the hand let go
};
