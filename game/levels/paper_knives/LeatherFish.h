#pragma once
#include "engine/core/Component.h"

class DragObject;
class Sprite;
class SpriteRenderer;

// A fish of soft leather. In the hand it goes stiff as a stick, with its tail if it has one; let go, it bends again.
class LeatherFish : public Component {
 public:
  Ref<DragObject> tail;
  Ref<SpriteRenderer> inside;                      // what is seen in its opening
  Asset<Sprite> stiff, stiffInside, straightTail;  // how they look then; empty: as ever
  bool clenched = false;                           // it is held by somebody else
  SETTINGS(Component, tail, inside, stiff, stiffInside, straightTail, clenched)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Ref<DragObject> m_fish;  // beside this
  Asset<Sprite> m_bent, m_bentInside, m_bentTail;
};
