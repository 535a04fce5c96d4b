#pragma once

class AudioSource;

// The beat that is heard, for all that moves with it. Sound is counted in jumps of a hundredth of a second or more;
// this glides, within 30 ms of it, and is the same for everybody throughout a frame. It stands while the game is
// paused, and is in time again in the first frame afterwards. Without a song it goes on by game time, at the last
// tempo.
//
// Steps are so and so many beats long. The first one begins `from` beats into the song.
class SongClock {
 public:
  static const SongClock& Get();  // of the game's music

  // In this frame. What a hang has swallowed is left out, but where each frame is slow every step counts.
  bool StepBegins(float beats = 1, float from = 0) const;
  float PartOfStep(float beats = 1, float from = 0) const;  // from 0 to 1, over and over
  float OffStep(float beats = 1, float from = 0) const;     // seconds from the nearest beginning, below 0 ahead of it

  double Beats() const { return m_beats; }   // since the song began
  float Passed() const { return m_passed; }  // seconds of it in this frame; of what it has leapt over, part of a beat
  int Leaps() const { return m_leaps; }  // one more whenever it goes on elsewhere, as with a new song or after a pause
  float Seconds(float beats) const { return beats * 60 / m_bpm; }  // that so many beats last

  // Once a frame, by whoever plays something else than the game's music.
  void Follow(const AudioSource& source, float bpm, float firstBeat = 0);  // that many seconds into its clip

 private:
  void GoOn(double beats);
  void Leap(double beats, double moment);

  double m_beats = -1, m_before = -1;  // what lies between them is this frame's
  float m_passed = 0, m_bpm = 120;
  int m_leaps = 0;
  int m_frame = -1;
  bool m_hasStood = true, m_isSlow = false;
};
