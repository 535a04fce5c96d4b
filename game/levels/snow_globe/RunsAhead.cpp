#include "game/levels/snow_globe/RunsAhead.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/sliding/PanObjectBase.h"

REGISTER_COMPONENT(RunsAhead)

void RunsAhead::Started() {
  if (globe) m_lastOffset = globe->panOffset.x;
  if (ice) m_iceHeight = ice->LocalPosition().y;
}

void RunsAhead::Update() {
  if (!globe) return;
  LayIce();
  if (Placed()) {  // nobody turns the globe past it
    globe->isBeingGrabbed = false;
    return;
  }
  if (globe->isBeingGrabbed) {
    if (TheTweens.IsRunning(m_swing)) m_turnedBack = 0;  // that was not the hand's doing
    TheTweens.Cancel(m_swing), TheTweens.Cancel(m_slip);
  }
  const bool isStill = !globe->isBeingGrabbed && !TheTweens.IsRunning(m_swing) && !TheTweens.IsRunning(m_slip);
  const bool hesitates = m_isOnIce && isStill;
  m_hesitates = hesitates ? m_hesitates + TheClock.frame : 0;
  const float way = globe->panOffset.x - m_lastOffset, step = way - Round(way);
  m_lastOffset = globe->panOffset.x;
  Follow(step);
  if (Placed()) return;
  Run(step != 0);
}

void RunsAhead::Follow(float step) {
  constexpr float almostNone = 0.001f;  // rounds
  constexpr float patience = 1.6f;      // seconds
  if (TheTweens.IsRunning(m_slip)) return;
  m_turnedBack = std::max(0.0f, m_turnedBack - step * m_side);
  if (m_turnedBack < almostNone && ice) {
    const float past = corner - m_side * ice->LocalPosition().x;  // its middle
    m_isOnIce |= std::abs(past) < slippery;
    if (m_isOnIce && past > slippery) SlipBack(past / globe->PanTileSize().x);
    else if (m_hesitates > patience) SwingBack();
  }
  if (m_isOnIce && Nearness() >= 1) return Meet();
  if (m_isOnIce || m_turnedBack < turnedBack) return;
  m_side = -m_side;
  m_turnedBack = 0;
}

float RunsAhead::Nearness() const {
  constexpr float way = 0.12f, slip = 0.15f;  // rounds to turn back, and a part of them for each slip
  return m_turnedBack / way + slip * static_cast<float>(m_slips);
}

void RunsAhead::Meet() {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Met");
  SetPlaced(true);
}

void RunsAhead::SlipBack(float rounds) {
  constexpr float seconds = 0.45f;
  constexpr int most = 2;
  m_slips = std::min(m_slips + 1, most);
  globe->isBeingGrabbed = false;
  if (GameCursor* hand = GameCursor::Input()) hand->AutoReleaseGrab(0);
  SoundFX::Play(slipSounds);
  globe->SetInitialPanOffsets();
  auto step = [this, from = globe->panOffset, way = Vec2{m_side * rounds, 0}](float part, float) {
    if (globe) globe->PanToOffset(from - way * part);
  };
  m_slip = TheTweens.Value(0, 1, seconds, {.ease = Ease::OutBack, .onStep = {this, step}, .on = &globe->object()});
}

void RunsAhead::SwingBack() {
  constexpr float seconds = 1.3f, back = 0.055f;  // rounds
  globe->SetInitialPanOffsets();
  auto step = [this, from = globe->panOffset, side = m_side](float part, float) {
    if (globe) globe->PanToOffset(from - Vec2{side * back * std::sin(part * kPi), 0});
  };
  m_swing = TheTweens.Value(0, 1, seconds, {.onStep = {this, step}, .on = &globe->object()});
}

void RunsAhead::Run(bool isChased) {
  constexpr float outOfBreath = 0.4f, speed = 9;
  m_runsFor = isChased ? outOfBreath : m_runsFor - TheClock.frame;
  if (auto* animator = object().Get<Animator>()) {
    animator->SetBool("Runs", m_runsFor > 0);
    animator->SetBool("Skids", m_isOnIce);
  }
  Vec3 place = object().LocalPosition();
  const float slides = m_isOnIce ? std::min(1.0f, Nearness()) : 0;
  place.x = Approach(place.x, m_side * corner * (1 - slides / 2), TheClock.frame, speed);
  object().SetLocalPosition(place);
  const float near = 1 + slides * 0.35f;
  object().SetLocalScale({m_side * near, near, 1});
}

// Its way leads round the house, too: nearer to us in the middle, and never under the wall.
void RunsAhead::LayIce() {
  constexpr float nearer = 0.62f;
  if (!ice) return;
  Vec3 place = ice->LocalPosition();
  const float aside = std::min(1.0f, std::abs(place.x) / corner);
  place.y = m_iceHeight - nearer * (1 - aside * aside);
  ice->SetLocalPosition(place);
}

void RunsAhead::GoHome(float seconds) {
  if (!globe) return;
  globe->SetInitialPanOffsets();
  const Vec2 from = globe->panOffset, way{Round(from.x) - from.x, 0};
  auto step = [this, from, way](float part, float) {
    if (globe) globe->PanToOffset(from + way * part);
  };
  TheTweens.Value(0, 1, seconds, {.ease = Ease::InOutSine, .onStep = {this, step}, .on = &globe->object()});
}
