#pragma once
#include "engine/core/Component.h"
#include "engine/core/FieldTypes.h"
#include "engine/maths/Vector.h"

class RectTransform;

// Streamers of paper that shoot one after the other from half the screen's height to its upper and lower edge, and
// follow themselves out of view. Half of them hang at the left side and half at the right: what lies between stays
// free.
class CascadingStripes : public Component {
 public:
  struct ColorPalette {
    std::vector<Color> colors;
    RECORD(colors)
  };

  Template stripePrefab;  // its first two children are the halves that go up and down
  int numStripes = 1;
  float stripeDistance = 0;                  // canvas pixels from one to the next, and from the side to the first
  float bleed = 5;                           // canvas pixels that they go beyond the edges
  float stripeSpeed = 1;                     // seconds on their way out, and again until they are gone
  float stripeStagger = 0.1f;                // from one to the next
  std::vector<ColorPalette> stripePalettes;  // one by chance each time; its colours come in turn
  SETTINGS(Component, stripePrefab, numStripes, stripeDistance, bleed, stripeSpeed, stripeStagger, stripePalettes)

  void Trigger();

 protected:
  void Started() override;

 private:
  void Shoot(RectTransform& half, float direction, float delay) const;
};
