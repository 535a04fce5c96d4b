#pragma once
#include "game/answers/Beckons.h"

class LivesOnTop;

// Boxes with the same ribbon belong together. Once all of them are placed, each has its bow, a child of that name,
// unless somebody sits on it. Until then those of one ribbon after the other lean towards each other; and then the
// sitter's own box towards them, as long as they live elsewhere.
class TiedTogether : public Beckons {
 public:
  struct Ribbon {
    std::vector<Ref<LevelObject>> boxes;
    RECORD(boxes)
  };
  std::vector<Ribbon> ribbons;
  Ref<LivesOnTop> sitter;
  SETTINGS(Beckons, ribbons, sitter)

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  std::vector<const Ribbon*> m_apart;  // their boxes
  std::size_t m_times = 0;             // that some have leaned
};
