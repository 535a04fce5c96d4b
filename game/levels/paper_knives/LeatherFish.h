#pragma once
#include "engine/core/Component.h"

class DragObject;
class Sprite;
class SpriteRenderer;

// A fish of soft leather, and ticklish: left in peace it bends one way, but touched, or with its bones in it, the
// other.
class LeatherFish : public Component {
 public:
  Ref<DragObject> tail;
  Ref<SpriteRenderer> inside;             // what is seen in its opening
  Asset<Sprite> rests, restsInside;       // how they look in peace; empty: as ever
  bool tickled = false;                   // by what isn't its own
  static constexpr float shrinks = 0.6f;  // seconds that it goes on after a touch
  SETTINGS(Component, tail, inside, rests, restsInside, tickled)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Ref<DragObject> m_fish;  // beside this
  Asset<Sprite> m_bent, m_bentInside;
  float m_shrinks = 0;  // seconds left
};
