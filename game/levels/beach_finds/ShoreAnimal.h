#pragma once
#include "engine/core/Component.h"

class PlaceableObject;
class SymmetricalPlaceables;

// What the player has laid out mirrored becomes one animal, around the middle of this object. The find without a twin
// is its head, and what lies highest beside that are the ears; then come arms and legs.
class ShoreAnimal : public Component {
 public:
  Ref<SymmetricalPlaceables> finds;
  float stride = 0;  // 0 to 1: how far its limbs swing, for its animation
  SETTINGS(Component, finds, stride)
  OPERATIONS(Component, GetUp)

  void GetUp();

 protected:
  void LateUpdate() override;

 private:
  struct Limb {
    Ref<SceneObject> object;
    float degrees = 0;
    float beat = 0;  // when it swings: 0 to 1 of a step
  };
  void Join(PlaceableObject& find, Vec2 at, float degrees, float delay);

  std::vector<Limb> m_limbs;
  float m_walked = 0;  // seconds, at full stride
};
