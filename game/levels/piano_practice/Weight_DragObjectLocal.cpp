#include "game/levels/piano_practice/Weight_DragObjectLocal.h"

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"

REGISTER_COMPONENT(Weight_DragObjectLocal)

void Weight_DragObjectLocal::Created() {
  DragObjectLocal::Created();
  constexpr int kSteps = 10000;  // or it gets out of time within a minute
  auto isOffBy = [this](float place) { return std::abs(1 - WeightAffectCurve.At(place)); };
  for (int i = 0; i < kSteps; ++i) {
    const float place = static_cast<float>(i) / (kSteps - 1);
    if (isOffBy(place) < isOffBy(m_perfectCurvePos)) m_perfectCurvePos = place;
  }
}

float Weight_DragObjectLocal::PosNormal() const {
  const float height = m_localBounds.Size().y;
  return height > 0 ? Clamp01((object().LocalPosition().y - m_localBounds.min.y) / height) : 0;
}

void Weight_DragObjectLocal::SetPosNormal(float to) {
  Vec3 place = object().LocalPosition();
  place.y = Lerp(m_localBounds.min.y, m_localBounds.max.y, Clamp01(to));
  object().SetLocalPosition(place);
}

// It rests when the hand does, however its pendulum swings.
void Weight_DragObjectLocal::PhysicsStep() {
  DragObjectLocal::PhysicsStep();
  if (!isBeingHeld) return;
  offsetPos.y = Approach(offsetPos.y, 0, TheClock.frame);
  Vec3 place = object().LocalPosition();
  const float height = mousePos.y - offsetPos.y - object().Parent()->Position().y;
  place.y = Clamp(height, m_localBounds.min.y, m_localBounds.max.y);
  object().SetLocalPosition(place);
}
