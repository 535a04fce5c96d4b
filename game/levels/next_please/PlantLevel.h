#pragma once
#include "engine/core/Routine.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/basil/PluckLeaf.h"
#include "game/levels/next_please/Plant.h"

class LineRenderer;
class Pluckables;
class PotHead;
class SpriteRenderer;

// Somebody has their hair cut. On a day it grows while one watches; then come the leaves.
class PlantLevel : public LaidOutLevel<Plant>, public IPlantGrower {
 public:
  Ref<PotHead> customer, reflection;  // in a mirror
  Ref<PotHead> next;                  // waits, and has the pot after the customer's
  Ref<SpriteRenderer> wall;           // takes the colour of the day
  Ref<SpriteRenderer> hair;           // of the next one, likewise
  SETTINGS(LaidOutLevel, customer, reflection, next, wall, hair)

  Plant Draw(Random& random) const override;  // another customer at each start that has no day
  void Init(const Plant& plant) override;
  bool IsTransitioning() const override { return m_growth.IsRunning(); }
  void RepositionPluckLeaf(PluckLeaf& leaf) override;

 protected:
  void Enabled() override;

 private:
  struct Shown {  // a stem or a branch
    Ref<LineRenderer> line;
    Ref<SceneObject> tip;
  };
  void CreatePots();
  void CreatePlant();
  void CreatePluckLeaves(SceneObject& container);
  void Plucked(GameEventData& details);
  void UpdateGeometry(float grown);
  Routine Grow();

  Ref<Pluckables> m_pluckables;
  std::vector<Shown> m_shoots;
  std::vector<Ref<PluckLeaf>> m_leaves;  // as the layout has them
  Routine m_growth;
};
