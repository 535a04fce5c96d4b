#pragma once
#include "engine/core/Component.h"

class Sprite;

// A row of stars, one for each solution of the running level.
class FoundStars : public Component {
 public:
  Template star;        // an Image of one that is still wrapped
  Asset<Sprite> found;  // what it shows once its solution has been found
  SETTINGS(Component, star, found)

 protected:
  void Created() override;
};
