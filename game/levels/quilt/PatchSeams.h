#pragma once
#include "engine/core/SceneObject.h"
#include "game/answers/Beckons.h"
#include "game/mechanics/grids/Grid.h"

class ObjectSets;

// Beside a GridPuzzle: sews neighbours together as soon as one goes on where the other ends, with a note for each seam.
// Where somebody lays the same colour beside it and it doesn't go on, the thread snaps. So it does again and again
// between rows that are whole, but don't go on in each other: there the quilt gapes.
class PatchSeams : public Beckons {
 public:
  Ref<ObjectSets> across, up;  // what goes on in each other sideways, and what upwards
  Template seam, wrongSeam;    // level ones, around their middle
  SETTINGS(Beckons, across, up, seam, wrongSeam)

 protected:
  void Started() override;
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  struct Seam {
    int first, second;                // cells
    const ObjectSets *sets, *others;  // what goes on over it, and what only looks as if it did
    Ref<SceneObject> thread, torn;
    bool isWrong = false, gapes = false;
  };
  GridObject* PatchAtRest(int cell) const;
  bool IsWhole(const ObjectSets* sets) const;  // it goes on everywhere, sideways or upwards
  void Snap(const Seam& seam) const;
  Vec2 PullOn(const GridObject* patch) const;

  std::shared_ptr<Grid> m_grid;
  std::vector<Seam> m_seams;
  Ref<const GridObject> m_tried;  // the patch that the hand has had last
};
