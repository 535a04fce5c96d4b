#pragma once
#include "engine/core/Component.h"

class DragObject;
class Sprite;

// Flowers that lose a petal each time they are set down, but where they belong.
class LosesPetals : public Component {
 public:
  std::vector<Ref<SceneObject>> petals;  // inactive at first; each falls from the flowers to where it lies
  std::vector<Asset<Sprite>> pictures;   // of the flowers, after each
  SETTINGS(Component, petals, pictures)

 protected:
  void Enabled() override;

 private:
  void SetDown(DragObject& flowers);

  std::size_t m_lost = 0;
};
