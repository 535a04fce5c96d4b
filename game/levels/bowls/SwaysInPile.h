#pragma once
#include "engine/render/DrawPart.h"

class DragObjectBase;

// How a thing stands in a pile is seen, and all that stands on it goes along. Set on something narrower, it sways for a
// moment; again and again once everything stands on one pile in the wrong order.
class SwaysInPile : public DrawPart {
 public:
  Vec2 foot;          // the point that it sways on, from its position
  float degrees = 5;  // how far at most
  SETTINGS(DrawPart, foot, degrees)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  static constexpr float kSwaying = 0.9f, kPause = 1.1f;  // seconds

  Affine Sway() const;  // of what is seen, in the world

  Ref<DragObjectBase> m_below;
  float m_since = kSwaying;  // it began to sway
};
