#pragma once
#include "engine/core/SceneObject.h"
#include "game/mechanics/grids/Grid.h"

class ObjectSets;

// Beside a GridPuzzle: sews neighbours together as soon as one goes on where the other ends, with a note for each seam.
class PatchSeams : public Component {
 public:
  Ref<ObjectSets> across, up;  // what goes on in each other sideways, and what upwards
  Template seam;               // a level one, around its middle
  SETTINGS(Component, across, up, seam)

 protected:
  void Started() override;
  void Update() override;

 private:
  struct Seam {
    int first, second;  // cells
    const ObjectSets* sets;
    Ref<SceneObject> thread;
  };
  GridObject* PatchAtRest(int cell) const;

  std::shared_ptr<Grid> m_grid;
  std::vector<Seam> m_seams;
};
