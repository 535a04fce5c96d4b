/*
 * Counts presses that keep time with the song or with the press before, and is placed once there
 * are enough. ManageClick judges each press and sets the time of the next, while Update notices
 * when that time goes by without one. Both tell the responses that signed up through
 * AddClickerListener.
 */
#include "game/mechanics/dance/clicker/RhythmicClicker.h"

#include <cmath>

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

// Seconds are turned into beats here: a start at 1 second with beats of 0.5 is beat 2.
float RhythmicClicker::FirstBeat() const { return startTime / SongClock::Get().Seconds(1); }

bool RhythmicClicker::IsOnRhythm() const {
  return std::abs(SongClock::Get().OffStep(beatsPerClick, FirstBeat())) < marginOfError;
}

float RhythmicClicker::PartOfBeat() const { return SongClock::Get().PartOfStep(beatsPerClick, FirstBeat()); }

void RhythmicClicker::Update() {
  auto* pulse = object().Get<Particles>();
  if (pulse && SongClock::Get().StepBegins(beatsPerClick, FirstBeat())) pulse->Burst(1);
  // Silence counts as a miss only after a first good press and before it is placed.
  if (Placed() || currentClickCount == 0 || TheClock.now <= nextClickTime + marginOfError) return;
  currentClickCount = 0;
  // The copy keeps the loop valid if an answer changes the list.
  for (ClickResponse* response : std::vector(m_responses))
    if (response) response->OnMiss();
}

void RhythmicClicker::ManageClick() {
  if (objectSFX) objectSFX->PickedUp();
  const float interval = SongClock::Get().Seconds(beatsPerClick);
  const bool isCounting = currentClickCount > 0;
  // With an interval of 1 and a margin of 0.2, whatever comes within 0.2 seconds of the last press
  // is passed over, neither good nor a miss.
  if (isCounting && nextClickTime - TheClock.now > interval - marginOfError) return;  // a quick hand's same press
  const bool isExpected = isCounting && std::abs(TheClock.now - nextClickTime) < marginOfError;
  // The first press must meet the song. Later ones may instead come one interval after the last,
  // so a hand that drifts a little from the song isn't punished.
  const bool isGood = isExpected || IsOnRhythm();
  currentClickCount = isGood ? currentClickCount + 1 : 0;
  nextClickTime = TheClock.now + interval;
  const bool isEnough = currentClickCount >= requiredClickCount;
  if (isEnough) SetPlaced(true);
  for (ClickResponse* response : std::vector(m_responses))
    if (response) isEnough ? response->OnSuccess() : isGood ? response->OnClick() : response->OnMiss();
}
