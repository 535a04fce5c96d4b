#pragma once
#include "engine/core/Component.h"

class LevelInterface;
class Rigidbody;

// Spares physics the colliders here while their level slides in or out.
class PolygonColliderTransitionOptimizer : public Component {
 public:
  static constexpr int startOrder = 1;  // after the drag objects, which measure their colliders and bodies

  Ref<Rigidbody> rigidbody;  // its own, or one that it adds

  void ActivateSimulation(bool active);

 protected:
  void Enabled() override;
  void Started() override;

 private:
  void LevelHasArrived(LevelInterface&) { ActivateSimulation(true); }
  void LevelLeaves(LevelInterface&) { ActivateSimulation(false); }
};
