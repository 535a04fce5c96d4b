#pragma once
#include "game/objects/LevelObject.h"

class ClickResponse;

// Wants to be pressed in time with the music: on beats of its own, or when the last press has led to expect the next.
// After so many in a row it is placed; who falls out of time, or lets a beat go by, starts anew. Particles beside it
// pulse with its beats.
class RhythmicClicker : public LevelObject {
 public:
  float beatsPerClick = 4;
  int requiredClickCount = 5;
  float marginOfError = 0.2f;  // seconds, ahead of the beat and behind it
  float startTime = 0;         // seconds into the song: its first beat
  SETTINGS(LevelObject, beatsPerClick, requiredClickCount, marginOfError, startTime)

  int currentClickCount = 0;  // good ones
  double nextClickTime = 0;   // in game time, once one was good

  void ManageClick();  // it is pressed
  void AddClickerListener(ClickResponse& response);
  bool IsOnRhythm() const;   // now
  float PartOfBeat() const;  // from 0 to 1 between two of its beats

 protected:
  void Enabled() override;
  void Update() override;

 private:
  float FirstBeat() const;

  std::vector<Ref<ClickResponse>> m_responses;
};
