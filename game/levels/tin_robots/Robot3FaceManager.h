#pragma once
#include "engine/core/Component.h"

class ContainableObject;
class IndexedAttribute;
class SpriteRenderer;

// The robot with too many hearts. Its eyes shine once each heart is with whom it belongs to.
class Robot3FaceManager : public Component {
 public:
  Ref<SpriteRenderer> eyes;
  Ref<IndexedAttribute> robotState;  // only while it is 0; may be empty
  std::vector<Ref<ContainableObject>> hearts;
  SETTINGS(Component, eyes, robotState, hearts)

 protected:
  void Update() override;
};
