#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;
class ForceObjectsOffDividers;

// Things that stay one in the other come apart: one of them comes to the front and, should they still be, both are
// pushed aside, further each time.
class UntangleIceCubes : public Component {
 public:
  struct TangleInfo {
    Ref<DragObject> objA, objB;
    double initialTangleTime = 0;
    int separationAttempt = 0;
    bool operator==(const TangleInfo& other) const {
      return (objA == other.objA && objB == other.objB) || (objA == other.objB && objB == other.objA);
    }
  };

  float untangleTime = 0.5f;                             // seconds in which they may do so by themselves
  std::vector<Ref<Collider>> iceCubeCollisionDetectors;  // one for each, on it or below
  Ref<ForceObjectsOffDividers> divider;
  SETTINGS(Component, untangleTime, iceCubeCollisionDetectors, divider)

 protected:
  void Started() override;
  void Update() override;

 private:
  void Check(std::size_t i, std::size_t j);
  void Separate(TangleInfo& tangle);

  std::vector<Ref<DragObject>> m_iceCubes;
  std::vector<TangleInfo> m_tangledObjects;
};
