#include "game/mechanics/dance/clicker/RhythmicClicker.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Particles.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SongClock.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/clicker/ClickResponse.h"

REGISTER_COMPONENT(RhythmicClicker)

void RhythmicClicker::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &RhythmicClicker::ManageClick);
}

void RhythmicClicker::AddClickerListener(ClickResponse& response) { m_responses.push_back(&response); }

float RhythmicClicker::FirstBeat() const { return startTime / SongClock::Get().Seconds(1); }

float RhythmicClicker::Margin() const {
  constexpr float kMost = 0.4f;  // of the time between two presses
  const float most = std::max(marginOfError, kMost * SongClock::Get().Seconds(beatsPerClick));
  return std::min(most, marginOfError + patience * static_cast<float>(m_misses));
}

bool RhythmicClicker::IsOnRhythm() const {
  return std::abs(SongClock::Get().OffStep(beatsPerClick, FirstBeat())) < Margin();
}

float RhythmicClicker::PartOfBeat() const { return SongClock::Get().PartOfStep(beatsPerClick, FirstBeat()); }

void RhythmicClicker::Update() {
  auto* pulse = object().Get<Particles>();
  if (pulse && SongClock::Get().StepBegins(beatsPerClick, FirstBeat())) pulse->Burst(1);
  if (!Placed() && TheClock.now > nextClickTime + Margin()) StepBack();
}

void RhythmicClicker::ManageClick() {
  if (objectSFX) objectSFX->PickedUp();
  const float interval = SongClock::Get().Seconds(beatsPerClick);
  if (nextClickTime - TheClock.now > interval / 2) {  // a quick hand has pressed for this beat already
    constexpr float kOnePress = 0.4f;                 // seconds, however often it has clicked
    if (nextClickTime - TheClock.now < interval - kOnePress) Refuse();
    return;
  }
  const bool isExpected = nextClickTime > 0 && std::abs(TheClock.now - nextClickTime) < Margin();
  if (!isExpected && !IsOnRhythm()) {
    ++m_misses;
    StepBack();
    return Refuse();
  }
  ++currentClickCount;
  nextClickTime = TheClock.now + interval;
  const bool isEnough = currentClickCount >= requiredClickCount;
  if (isEnough) SetPlaced(true);
  for (ClickResponse* response : std::vector(m_responses))
    if (response) isEnough ? response->OnSuccess() : response->OnClick();
}

// One for all that goes wrong until the next good press.
void RhythmicClicker::StepBack() {
  if (!forgives && std::exchange(nextClickTime, 0) > 0) --currentClickCount;
}

void RhythmicClicker::Refuse() {
  for (ClickResponse* response : std::vector(m_responses))
    if (response) response->OnMiss();
}
