#pragma once
#include "engine/render/DrawPart.h"

// It is seen to stand askew as long as something else than its match is below it, and rights itself with a chime once
// they meet.
class LeansUntilMatched : public DrawPart {
 public:
  Ref<SceneObject> match;
  Vec2 foot;          // the point that it leans on, from its position
  float degrees = 6;  // how far it leans; negative: to the right
  SETTINGS(DrawPart, match, foot, degrees)

  bool IsMatched() const { return m_isRight; }  // and stands straight

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float m_lean = 1;      // 0 to 1, on the way
  float m_straight = 0;  // seconds that it has stood so on its match
  bool m_isRight = false;
};
