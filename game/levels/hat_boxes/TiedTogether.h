#pragma once
#include "game/answers/Beckons.h"

class GridObject;
class LivesOnTop;
class ObjectSetsGrid;

// Boxes with the same ribbon belong together. Once all of them are placed, each has its bow, a child of that name,
// unless somebody sits on it. Until then those of one ribbon after the other lean towards each other; or the sitter's
// own box stirs, where it only lies below them.
class TiedTogether : public Beckons {
 public:
  struct Ribbon {
    std::vector<Ref<GridObject>> boxes;
    RECORD(boxes)
  };
  std::vector<Ribbon> ribbons;
  Ref<LivesOnTop> sitter;
  Ref<ObjectSetsGrid> heaps;  // tells whether those of one ribbon lie together
  SETTINGS(Beckons, ribbons, sitter, heaps)

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  bool IsOnlyOwnInTheWay() const;

  std::vector<const Ribbon*> m_apart;  // their boxes
  std::size_t m_times = 0;             // that some have leaned
};
