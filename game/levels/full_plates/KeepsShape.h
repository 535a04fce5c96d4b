#pragma once
#include "engine/core/Component.h"

// A hand at the end of an arm: however far that is stretched, the hand isn't.
class KeepsShape : public Component {
 public:
  SETTINGS(Component)

 protected:
  void LateUpdate() override;
};
