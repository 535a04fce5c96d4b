/*
 * Runs on by frame time and lets the music pull it back into step.
 */
#include "game/levels/piano_practice/SongClock.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "game/audio/Music.h"

float SongClock::Advance() {
  constexpr float kStands = 0.05f, kOutOfStep = 0.1f, kCorrects = 0.1f;
  const Music* music = Music::Instance();
  if (!music) return 0;
  const float before = m_time, next = m_time + TheClock.frame, late = music->SongPosition - next;
  // Far off, it jumps; slightly off, it makes up a tenth; 0.05 to 0.15 seconds ahead, it stands
  // until the music has caught up.
  if (late > kOutOfStep || late < -kOutOfStep - kStands) m_time = music->SongPosition;
  else if (late > -kStands) m_time = next + late * kCorrects;
  return std::max(0.f, m_time - before);  // the song begins again and again
}

float SongClock::PartOf(float seconds) const { return std::fmod(m_time, seconds) / seconds; }
