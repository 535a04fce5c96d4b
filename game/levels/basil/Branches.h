#pragma once
#include "engine/core/Component.h"

class PluckObject;

// A tip of a plant, beside its PluckObject: where it is pinched off, shoots grow.
class Branches : public Component {
 public:
  std::vector<Ref<SceneObject>> shoots;  // switched off until then
  SETTINGS(Component, shoots)

 protected:
  void Enabled() override;

 private:
  void PinchedOff(PluckObject&);
};
