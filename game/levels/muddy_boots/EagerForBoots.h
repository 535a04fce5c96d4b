#pragma once
#include "engine/core/Component.h"
#include "engine/core/Operations.h"

class DirtyObject;
class LevelObject;

// Somebody who can't wait for boots: as soon as they are clean she puts them on, however muddy her paws are.
class EagerForBoots : public Component {
 public:
  std::vector<Ref<DirtyObject>> boots, paws;
  SETTINGS(Component, boots, paws)
  OPERATIONS(Component, Soil)

  void Soil();  // the boots, for the animation

 protected:
  void Enabled() override;

 private:
  void BootChanged(LevelObject&);
  void Try();
};
