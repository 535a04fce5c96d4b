#pragma once
#include "engine/core/Component.h"

class SceneObject;

// Which of two is the larger one on the wall: whoever has more flames behind them, so that their shadow falls towards
// the other. The animator beside this hears how many these are, as "Taller" when they are its own, else as "Smaller";
// the other number is 0. When both have as many, each looks at the other's.
class TallerOnWall : public Component {
 public:
  Ref<SceneObject> self, other;
  std::vector<Ref<SceneObject>> flames;
  SETTINGS(Component, self, other, flames)

 protected:
  void Update() override;

 private:
  int Behind(const SceneObject& one, const SceneObject& two) const;
};
