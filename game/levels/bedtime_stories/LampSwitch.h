#pragma once
#include "engine/core/Component.h"

class ClickTrigger;

// Touched, the lamp of a BookshelfLevel goes out for a moment, and one sees what else there is about the books.
class LampSwitch : public Component {
 public:
  float seconds = 1.4f;
  SETTINGS(Component, seconds)

 protected:
  void Enabled() override;

 private:
  void Touched(ClickTrigger&);
};
