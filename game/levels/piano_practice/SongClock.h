#pragma once

// The time of the song that plays, for the eye: sound counts it in jumps of a hundredth of a second or more, and this
// one glides.
class SongClock {
 public:
  float Advance();  // once a frame; says by how many seconds, never less than none
  float Time() const { return m_time; }
  float PartOf(float seconds) const;  // from 0 to 1, over and over

 private:
  float m_time = 0;
};
