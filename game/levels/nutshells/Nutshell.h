#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

// Half a shell. As the nut breaks, it leaps aside, so that there is room for the next one.
class Nutshell : public Component {
 public:
  Vec2 rest;  // its place from then on, beside the other pieces
  SETTINGS(Component, rest)

  void LeapTo(Vec2 place);

 protected:
  void Started() override;

 private:
  void Land();
};
