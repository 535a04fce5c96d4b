#include "game/levels/magnifier/WantsToGrow.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(WantsToGrow)

constexpr float kSwelling = 0.9f;  // seconds
constexpr int kTimes = 2;

const SceneObject& WantsToGrow::Sheet() const { return *object().Children().front(); }
ScrollField& WantsToGrow::Colour() const { return object().Need<ScrollField>(); }

float WantsToGrow::Missing() const { return Length(object().Parent()->Flat().x) / Length(Sheet().Flat().x); }

bool WantsToGrow::IsTooSmall() const {
  constexpr float tooSmall = 1.15f;
  return !Colour().Placed() && !object().Children().empty() && Missing() > tooSmall;
}

bool WantsToGrow::IsDue() const { return m_stays && IsTooSmall() && Beckons::IsDue(); }

void WantsToGrow::Beckon() {
  m_since = 0;
  if (dial) dial->Answer();
}

void WantsToGrow::Update() {
  const GameCursor* cursor = GameCursor::Input();
  ScrollField& colour = Colour();
  const bool isLetGoThere = cursor && !cursor->isHoldingObject && colour.Velocity == Vec2() &&
                            Length(colour.WayHome()) < colour.maxSuccessDist;
  if (!m_stays && isLetGoThere && IsTooSmall()) {
    m_stays = true;
    colour.SetInteractive(false);
    if (SoundFX::Instance()) SoundFX::Instance()->SnapSound(true, nullptr, 0);
    Beckon();
  }
  if (m_since < 0) return;
  m_since += TheClock.frame;
  if (m_since >= kSwelling * kTimes || !IsTooSmall()) m_since = -1;
}

// The others slide on without it.
void WantsToGrow::LateUpdate() {
  if (m_stays && !Colour().Placed()) Colour().SetFieldPosition(Colour().solution.xy());
}

void WantsToGrow::Surround(DrawOrder&, Surroundings& around) const {
  if (m_since < 0) return;
  const float wave = std::sin(kPi * m_since / kSwelling);
  around.Swell(1 + (Missing() - 1) * wave * wave, Sheet().Position().xy());
}
