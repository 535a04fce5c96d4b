#include "game/levels/magnifier/WantsToGrow.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(WantsToGrow)

constexpr float kSwelling = 0.9f;  // seconds
constexpr int kTimes = 2;

const SceneObject& WantsToGrow::Sheet() const { return *object().Children().front(); }

float WantsToGrow::Missing() const { return Length(object().Parent()->Flat().x) / Length(Sheet().Flat().x); }

bool WantsToGrow::IsDue() const {
  const auto* colour = object().Get<ScrollField>();
  if (!colour || colour->Placed() || object().Children().empty()) return false;
  constexpr float tooSmall = 1.15f;
  return Length(colour->WayHome()) < colour->maxSuccessDist && Missing() > tooSmall && Beckons::IsDue();
}

void WantsToGrow::Beckon() {
  m_since = 0;
  if (dial) dial->Answer();
}

void WantsToGrow::Update() {
  if (m_since < 0) return;
  m_since += TheClock.frame;
  if (m_since >= kSwelling * kTimes || !IsDue()) m_since = -1;
}

void WantsToGrow::Surround(DrawOrder&, Surroundings& around) const {
  if (m_since < 0) return;
  const float wave = std::sin(kPi * m_since / kSwelling);
  around.Swell(1 + (Missing() - 1) * wave * wave, Sheet().Position().xy());
}
