#pragma once
#include "engine/core/Component.h"
#include "engine/core/FieldTypes.h"
#include "engine/maths/Vector.h"

class RectTransform;

// Streamers of paper that shoot one after the other from behind the praise to both sides, and then run off over the
// screen's left edge. They are as long as the praise: nothing else of the picture is crossed.
class CascadingStripes : public Component {
 public:
  struct ColorPalette {
    std::vector<Color> colors;
    RECORD(colors)
  };

  Template stripePrefab;  // its first two children are the halves that go left and right
  int numStripes = 1;
  float stripeDistance = 0;                  // canvas pixels from one to the next
  float bleed = 5;                           // canvas pixels that they go beyond the edges
  float stripeSpeed = 1;                     // seconds on their way out, and again until they are gone
  float stripeStagger = 0.1f;                // from one to the next
  std::vector<ColorPalette> stripePalettes;  // one by chance each time; its colours come in turn
  SETTINGS(Component, stripePrefab, numStripes, stripeDistance, bleed, stripeSpeed, stripeStagger, stripePalettes)

  void Reach(float end);  // from the screen's left edge on, in canvas pixels
  void Trigger();

 protected:
  void Started() override;

 private:
  void Shoot(RectTransform& half, float direction, float end, float delay) const;

  float m_length = 0;  // of a half
};
