#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Image;
class Label;
class Sprite;

// The badge on a level that opens for a number of stars.
class LockedStarIcon : public Component {
 public:
  Ref<Image> starImage;
  Ref<Label> count;
  Asset<Sprite> lockedLockSprite, unlockedLockSprite;
  SETTINGS(Component, starImage, count, lockedLockSprite, unlockedLockSprite)

  void InitLockedStar(bool unlocked, int requiredCount, Color color);  // clear black keeps the colours
  void Fall(float toLocalY, float seconds);                            // and hide there

 private:
  std::optional<Vec3> m_originPos;
};
