#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"

class Collider;
struct GameEventData;

// A wall between two glasses. What is let go right across it comes to the front, and falls past it and whatever else
// could hold it there, until the hand takes it.
class ForceObjectsOffDividers : public Component {
 public:
  std::vector<Ref<Collider>> levelObjectColliders;  // what else it then falls past
  LayerName noCollideLayerName{"Default"};          // its collision layer meanwhile
  float minimalXValueDifference = 0.5f;             // how far it has to stand out on either side
  SETTINGS(Component, levelObjectColliders, noCollideLayerName, minimalXValueDifference)

  void MoveIceToForeground(Collider& stuck);

 protected:
  void Enabled() override;
  void Started() override;
  void PhysicsStep() override;

 private:
  bool IsAcross(const Collider& other) const;
  void IgnoreAll(Collider& stuck, bool ignore) const;
  void PickedUp(GameEventData& data);

  Ref<Collider> m_wallCollider;
  std::vector<Ref<Collider>> m_stuckColliders;
};
