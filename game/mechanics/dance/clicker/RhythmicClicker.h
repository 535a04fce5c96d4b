#pragma once
#include "game/objects/LevelObject.h"

class ClickResponse;

// Wants to be pressed in time with the music: on beats of its own, or when the last press has led to expect the next.
// Each beat counts once; who falls out of time, or lets one go by, takes one step back. After so many it is placed.
// Particles beside it pulse with its beats.
class RhythmicClicker : public LevelObject {
 public:
  float beatsPerClick = 4;
  int requiredClickCount = 5;
  float marginOfError = 0.2f;  // seconds, ahead of the beat and behind it
  float patience = 0;          // seconds that this grows by with each miss, for hands that find it hard
  bool forgives = false;       // nobody ever loses a step
  float startTime = 0;         // seconds into the song: its first beat
  SETTINGS(LevelObject, beatsPerClick, requiredClickCount, marginOfError, patience, forgives, startTime)

  int currentClickCount = 0;  // good ones
  double nextClickTime = 0;   // in game time, after a good one; 0 when none is expected

  void ManageClick();  // it is pressed
  void AddClickerListener(ClickResponse& response);
  bool IsOnRhythm() const;   // now
  float PartOfBeat() const;  // from 0 to 1 between two of its beats

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Refuse();
  void StepBack();
  float FirstBeat() const;
  float Margin() const;

  std::vector<Ref<ClickResponse>> m_responses;
  int m_misses = 0;
};
