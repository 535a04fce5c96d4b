#include "game/audio/SongClock.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "game/audio/Music.h"

const SongClock& SongClock::Get() {
  if (Music* music = Music::Instance()) return music->Beat();
  static SongClock alone;  // in a scene without music
  alone.m_before = (TheClock.now - TheClock.frame) * alone.m_bpm / 60;
  alone.m_beats = TheClock.now * alone.m_bpm / 60;
  alone.m_passed = TheClock.frame;
  return alone;
}

void SongClock::Follow(const AudioSource& source, float bpm, float firstBeat) {
  if (std::exchange(m_frame, TheClock.frames) == TheClock.frames) return;
  m_before = m_beats;
  m_passed = 0;
  if (TheClock.scale == 0) return void(m_hasStood = true);

  const bool isHeard = source.IsPlaying() && bpm * source.Speed() > 0;
  if (isHeard) m_bpm = bpm * source.Speed();
  const double second = m_bpm / 60, next = m_beats + TheClock.realFrame * second;
  if (!isHeard) return GoOn(next);

  constexpr double kInTime = 0.025, kOutOfStep = 0.06, kCorrects = 0.1;  // seconds, and the part made up for in a frame
  const double place = (source.Time() - firstBeat) * bpm / 60, loop = source.clip->Length() * bpm / 60;
  const double late = std::remainder(place - next, loop), heard = next + late;
  const bool isSlow = std::abs(late) > kOutOfStep * second, staysSlow = std::exchange(m_isSlow, isSlow) && isSlow;
  if (std::exchange(m_hasStood, false) || isSlow)
    return Leap(place, std::max(staysSlow ? heard - m_beats : 0, kInTime * second));
  GoOn(std::max(m_beats, std::clamp(next + late * kCorrects, heard - kInTime * second, heard + kInTime * second)));
}

void SongClock::GoOn(double beats) {
  m_beats = beats;
  m_passed = static_cast<float>((m_beats - m_before) * 60 / m_bpm);
}

// A beat that was there a moment ago still counts, unless it has been counted before.
void SongClock::Leap(double beats, double moment) {
  const double leapt = beats - m_beats;
  ++m_leaps;
  m_beats = beats;
  m_before = beats - (leapt > 0 ? std::min(leapt, moment) : moment);
  m_passed = static_cast<float>((leapt - std::floor(leapt)) * 60 / m_bpm);
}

// ---- Steps

bool SongClock::StepBegins(float beats, float from) const {
  return std::floor((m_beats - from) / beats) > std::floor((m_before - from) / beats);
}

float SongClock::PartOfStep(float beats, float from) const {
  const double steps = (m_beats - from) / beats;
  return static_cast<float>(steps - std::floor(steps));
}

float SongClock::OffStep(float beats, float from) const {
  return static_cast<float>(std::remainder(m_beats - from, beats)) * Seconds(1);
}
