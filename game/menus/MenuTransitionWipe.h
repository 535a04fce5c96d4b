#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Vector.h"

// Sheets of paper that fall through the screen one after the other. Behind the first one, whatever is to change does.
class MenuTransitionWipe : public Component {
 public:
  float wipeSpeed = 1;            // seconds in which a sheet falls through
  float wipeStagger = 1;          // seconds from one to the next
  float bleed = 5;                // canvas pixels by which they are larger than the screen
  std::vector<Color> wipeColors;  // more than there are sheets: the background's own is left out
  std::vector<Asset<AudioClip>> wipeOpenSFX, wipeCloseSFX;  // for a menu, and for the level that comes back
  SETTINGS(Component, wipeSpeed, wipeStagger, bleed, wipeColors, wipeOpenSFX, wipeCloseSFX)

  float CoveredAfter() const { return wipeSpeed / 2; }  // seconds until nothing else is seen
  std::vector<TweenId> Sweep();
  void Reset();  // above the screen, in new colours

 protected:
  void Created() override;
};
