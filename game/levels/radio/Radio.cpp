#include "game/levels/radio/Radio.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/levels/radio/ShovedAside.h"
#include "game/levels/radio/SwingsInTime.h"
#include "game/mechanics/turning/Knob.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Radio)

void Radio::Started() {
  m_needleStart = needle->LocalPosition().x;
  noise->Play();
}

void Radio::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &Radio::LevelLeaves);
  GameEventManager::ListenWhileEnabled<GameEvent_TriggerClicked>(this, &Radio::ScaleClicked);
}

void Radio::LevelLeaves(LevelInterface&) {
  m_isLeaving = true;
  if (Music* songs = Music::Instance()) songs->QueueSong(roomMusic, true);
}

// ---- Tuned other than by its knob

void Radio::ScaleClicked(GameEventData& data) { m_isOnScale = data.Trigger == scale && !clock->Placed(); }

void Radio::TuneOnScale() {
  const float at = needle->Parent()->Flat().Inverse()(GameCursor::Input()->cursorWorldPos).x;
  knob->SetValue((at - m_needleStart) / scaleLength);
  m_isOnScale = InputHelpers::InputGrab();
  if (!m_isOnScale) knob->SettleAt(knob->NearestNotch(knob->value));
}

void Radio::TuneByWheel() {
  const float notches = Input::Exists() ? Input::Get().Wheel() : 0;
  if (notches == 0 || clock->Placed() || knob->isBeingInteracted || TheClock.scale == 0) return;
  knob->SettleAt(knob->NearestNotch(knob->restsAt) + (notches > 0 ? knob->notch : -knob->notch));
}

// ---- Heard

void Radio::Update() {
  if (m_isOnScale) TuneOnScale();
  TuneByWheel();
  constexpr float kHeardWithin = 0.4f, kClearWithin = 0.15f;  // of the way from one station to the next
  constexpr float kNoise = 0.7f, kWhilePaused = 0.3f;
  const float fading = m_isLeaving ? 16 : 3;  // at once, as the room's tune begins: it may be the same
  const float place = knob->percent() * static_cast<float>(stations.size() - 1), station = Round(place);
  const float clear = Clamp01((kHeardWithin - std::abs(place - station)) / (kHeardWithin - kClearWithin));
  const float loudness = m_isLeaving ? 0 : TheClock.scale == 0 ? kWhilePaused : 1;
  m_loudness = Approach(m_loudness, loudness, TheClock.realFrame, fading);
  music->volume = m_loudness * clear;
  noise->volume = m_loudness * kNoise * (1 - clear);
  const bool isNew = Tune(stations[static_cast<std::size_t>(station)]);
  m_song.Follow(*music, m_bpm);
  if (AudioGroup* heard = AudioMixer::Get().FindGroup(music->group)) {
    constexpr float kBetweenStations = 0.4f;
    heard->highs = Lerp(kBetweenStations, 1, clear);
    heard->speed = m_speed;
  }

  Vec3 at = needle->LocalPosition();
  at.x = m_needleStart + knob->percent() * scaleLength;
  needle->SetLocalPosition(at);
  constexpr float kFindsItsBeat = 0.5f;
  const bool isTuned = clear > 0.5f && !isNew;  // between any two it is silent, however fast the hand
  const bool isTurned = knob->isBeingInteracted || m_isOnScale;
  for (SwingsInTime* listener : listeners) {
    if (!listener) continue;
    listener->beat = isTuned ? 60 / m_bpm : 0;
    listener->songBeats = isTuned ? std::optional(m_song.Beats()) : std::nullopt;
  }
  m_heard = isTuned && !isTurned ? m_heard + TheClock.frame : 0;
  const bool isShoved = tail->SinceShoved() < m_heard - kFindsItsBeat;
  looks->SetInteger("Signal", !isTuned ? 0 : clock->Placed() ? 3 : isShoved ? 2 : 1);
}

// A station doesn't wait for its listeners. All beats count from the start of the clock, as do those of a pendulum: it
// plays a little faster or slower until it is in step, which nobody hears.
bool Radio::Tune(const Asset<AudioClip>& station) {
  constexpr float kOutOfStep = 0.25f, kInStep = 0.01f, kUnheard = 0.01f;  // seconds, as after a pause, and of its speed
  if (TheClock.scale == 0) return false;
  const float length = station->Length(), now = static_cast<float>(std::fmod(TheClock.now, length));
  const bool isNew = music->clip != station;
  const float ahead = isNew ? 0 : std::remainder(music->Time() - now, length);
  m_speed = std::abs(ahead) < kInStep ? 1 : ahead > 0 ? 1 - kUnheard : 1 + kUnheard;
  if (!isNew && std::abs(ahead) < kOutOfStep) return false;
  music->clip = station;
  music->SetTime(now);
  if (!isNew) return false;
  music->Play();
  if (Music* songs = Music::Instance()) m_bpm = songs->GetSongInfo(station).bpm;
  return true;
}
