#pragma once
#include "game/objects/LevelObject.h"

class ClickResponse;

// Wants to be pressed in time with the music: the first press on a beat of its own, each further one on the next, or
// when the last has led to expect it. After so many in a row it is placed. Particles beside it pulse with its beats.
class RhythmicClicker : public LevelObject {
 public:
  float beatsPerClick = 4;
  int requiredClickCount = 5;
  float marginOfError = 0.2f;  // seconds, ahead of the beat and behind it
  float patience = 0;          // seconds that this grows by with each miss, for hands that find it hard
  float startTime = 0;         // seconds into the song: its first beat
  SETTINGS(LevelObject, beatsPerClick, requiredClickCount, marginOfError, patience, startTime)

  int currentClickCount = 0;  // good ones in a row
  double nextClickTime = 0;   // in game time, after a good one

  void ManageClick();  // it is pressed
  void AddClickerListener(ClickResponse& response);
  void ResetProgress();
  bool IsOnRhythm() const;   // now
  float PartOfBeat() const;  // from 0 to 1 between two of its beats

 protected:
  void Enabled() override;
  void Update() override;

 private:
  float FirstBeat() const;
  float Margin() const;

  std::vector<Ref<ClickResponse>> m_responses;
  int m_misses = 0;
};
