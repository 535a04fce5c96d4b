#pragma once
#include "engine/core/Component.h"

class ContainableObject;
class Container;
class IndexedAttribute;
class SpriteRenderer;

// The robot with too many hearts. Its eyes shine once it has kept only what is its own.
class Robot3FaceManager : public Component {
 public:
  Ref<SpriteRenderer> eyes;
  Ref<IndexedAttribute> robotState;            // only while it is 0; may be empty
  std::vector<Ref<ContainableObject>> hearts;  // that have to be where they belong
  Ref<Container> chest;                        // with nothing else in it; may be empty
  SETTINGS(Component, eyes, robotState, hearts, chest)

 protected:
  void Update() override;
};
