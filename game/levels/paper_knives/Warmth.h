#pragma once
#include "game/objects/LevelObject.h"

class Collider;

// That of a thing of cold steel which it lies on. It is placed once that has lain in the sun for a while, and stays so.
class Warmth : public LevelObject {
 public:
  Ref<Collider> sun;
  Ref<SpriteRenderer> frost;  // melts as it gets warm
  SETTINGS(LevelObject, sun, frost)

 protected:
  void Started() override;
  void Update() override;

 private:
  bool IsInSun() const;

  float m_reached = 0;  // 0 to 1
};
