#pragma once
#include "engine/core/Component.h"

class LevelObject;
class LivesOnTop;

// Boxes with the same ribbon belong together. Once all of them are placed, each has its bow, a child of that name,
// unless somebody sits on it. Until then, whenever the player pauses, those of one ribbon after the other lean towards
// each other.
class TiedTogether : public Component {
 public:
  struct Ribbon {
    std::vector<Ref<LevelObject>> boxes;
    RECORD(boxes)
  };
  std::vector<Ribbon> ribbons;
  Ref<LivesOnTop> sitter;
  float patience = 1.6f;  // seconds of a pause
  float interval = 4.5f;  // seconds until the next ribbon, growing with each time
  SETTINGS(Component, ribbons, sitter, patience, interval)

 protected:
  void Update() override;

 private:
  static void MissEachOther(const Ribbon& ribbon);

  float m_waits = 0;  // seconds until they lean
  int m_times = 0;    // that they have since the hand let go
};
