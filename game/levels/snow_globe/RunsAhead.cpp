#include "game/levels/snow_globe/RunsAhead.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "game/mechanics/sliding/PanObjectBase.h"

REGISTER_COMPONENT(RunsAhead)

void RunsAhead::Started() {
  if (globe) m_lastOffset = globe->panOffset.x;
}

void RunsAhead::Update() {
  if (!globe) return;
  if (Placed()) {  // nobody turns the globe past it
    globe->isBeingGrabbed = false;
    return;
  }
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
  if (m_chased >= slip && m_liesFor <= 0) {
    constexpr float lies = 1.3f;
    m_liesFor = lies;
    if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Slips");
  }
  m_side = -m_side;
  m_chased = std::exchange(m_turnedBack, 0);
}

void RunsAhead::Run(bool isChased) {
  constexpr float outOfBreath = 0.4f, speed = 9, inFront = 0.5f;
  m_runsFor = isChased ? outOfBreath : m_runsFor - TheClock.frame;
  m_liesFor = std::max(0.0f, m_liesFor - TheClock.frame);
  const bool runs = m_runsFor > 0, isDizzy = m_chased >= chase, lies = m_liesFor > 0;
  if (!lies) m_seenSide = m_side;
  if (auto* animator = object().Get<Animator>()) {
    animator->SetBool("Runs", runs);
    animator->SetBool("Dizzy", isDizzy);
  }
  const float seen = lies ? corner.y * inFront : runs && !isDizzy ? corner.x : corner.y;
  Vec3 place = object().LocalPosition();
  place.x = Approach(place.x, m_seenSide * seen, TheClock.frame, speed);
  object().SetLocalPosition(place);
  object().SetLocalScale({m_seenSide, 1, 1});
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
