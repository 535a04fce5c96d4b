#include "game/levels/snow_globe/RunsAhead.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "game/mechanics/sliding/PanObjectBase.h"

REGISTER_COMPONENT(RunsAhead)

void RunsAhead::Started() {
  if (globe) m_lastOffset = globe->panOffset.x;
}

void RunsAhead::Update() {
  if (!globe || Placed()) return;
  const float way = globe->panOffset.x - m_lastOffset, step = way - Round(way);
  m_lastOffset = globe->panOffset.x;
  Follow(step);
  if (!Placed()) Run(step != 0);
}

void RunsAhead::Follow(float step) {
  const float onwards = step * m_side;
  m_turnedBack = std::max(0.0f, m_turnedBack - onwards);
  if (onwards > 0) m_chased += onwards;
  if (m_turnedBack < turnedBack) return;
  if (m_chased >= chase) {
    if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Met");
    return SetPlaced(true);
  }
  m_side = -m_side;
  m_chased = std::exchange(m_turnedBack, 0);
}

void RunsAhead::Run(bool isChased) {
  constexpr float outOfBreath = 0.4f, speed = 9;
  m_runsFor = isChased ? outOfBreath : m_runsFor - TheClock.frame;
  const bool runs = m_runsFor > 0;
  if (auto* animator = object().Get<Animator>()) animator->SetBool("Runs", runs);
  Vec3 place = object().LocalPosition();
  place.x = Approach(place.x, m_side * (runs ? corner.x : corner.y), TheClock.frame, speed);
  object().SetLocalPosition(place);
  object().SetLocalScale({m_side, 1, 1});
}

void RunsAhead::GoHome(float seconds) {
  if (!globe) return;
  globe->SetInitialPanOffsets();
  const float way = Round(globe->panOffset.x) - globe->panOffset.x;
  auto step = [this, way](float part, float) {
    if (globe) globe->PanToRelativeOffset({way * part, 0});
  };
  TheTweens.Value(0, 1, seconds, {.ease = Ease::InOutSine, .onStep = {this, step}, .on = &globe->object()});
}
