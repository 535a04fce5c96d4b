#include "game/levels/radio/Radio.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/radio/SwingsInTime.h"
#include "game/mechanics/turning/Knob.h"

REGISTER_COMPONENT(Radio)

void Radio::Started() {
  m_needleStart = needle->LocalPosition().x;
  noise->Play();
}

void Radio::Enabled() { GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &Radio::LevelLeaves); }

void Radio::LevelLeaves(LevelInterface&) {
  m_isLeaving = true;
  if (Music* songs = Music::Instance()) songs->QueueSong(roomMusic, true);
}

void Radio::Update() {
  constexpr float kHeardWithin = 0.4f, kClearWithin = 0.15f;  // of the way from one station to the next
  constexpr float kNoise = 0.7f, kWhilePaused = 0.3f, kFading = 3;
  const float place = knob->percent() * static_cast<float>(stations.size() - 1), station = Round(place);
  const float clear = Clamp01((kHeardWithin - std::abs(place - station)) / (kHeardWithin - kClearWithin));
  const float loudness = m_isLeaving ? 0 : TheClock.scale == 0 ? kWhilePaused : 1;
  m_loudness = Approach(m_loudness, loudness, TheClock.realFrame, kFading);
  music->volume = m_loudness * clear;
  noise->volume = m_loudness * kNoise * (1 - clear);
  Tune(stations[static_cast<std::size_t>(station)]);

  Vec3 at = needle->LocalPosition();
  at.x = m_needleStart + knob->percent() * scaleLength;
  needle->SetLocalPosition(at);
  const bool isTuned = clear > 0.5f, isRight = std::abs(knob->value) < 90;
  for (SwingsInTime* listener : listeners) listener->beat = isTuned ? m_beat : 0;
  looks->SetInteger("Signal", !isTuned ? 0 : knob->isBeingInteracted ? 1 : isRight ? 3 : 2);
}

// A station doesn't wait for its listeners. All beats count from the start of the clock, as do those of a pendulum.
void Radio::Tune(const Asset<AudioClip>& station) {
  constexpr float kOutOfStep = 0.25f;  // seconds, as after a pause
  if (TheClock.scale == 0) return;
  const float length = station->Length(), now = static_cast<float>(std::fmod(TheClock.now, length));
  const bool isNew = music->clip != station;
  if (!isNew && std::abs(std::remainder(music->Time() - now, length)) < kOutOfStep) return;
  music->clip = station;
  music->SetTime(now);
  if (!isNew) return;
  music->Play();
  if (Music* songs = Music::Instance()) m_beat = 60 / songs->GetSongInfo(station).bpm;
}
