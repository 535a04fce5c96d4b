#pragma once
#include "engine/render/DrawPart.h"

class DragObjectBase;

// Set on something narrower in a pile, it is seen to sway for a moment, and all that stands on it with it. It sways
// again and again once everything stands on one pile that isn't right.
class SwaysOnSmaller : public DrawPart {
 public:
  Vec2 foot;          // the point that it sways on, from its position
  float degrees = 5;  // how far at most
  SETTINGS(DrawPart, foot, degrees)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  static constexpr float kSeconds = 0.9f, kPause = 1.1f;

  Affine Sway() const;  // of what is seen, in the world

  Ref<DragObjectBase> m_below;
  float m_since = kSeconds;
};
