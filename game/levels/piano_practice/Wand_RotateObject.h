#pragma once
#include "engine/audio/AudioClip.h"
#include "game/levels/piano_practice/SongClock.h"
#include "game/mechanics/turning/HandFollower.h"

class Weight_DragObjectLocal;

// The pendulum of a metronome. It swings as fast as its weight lets it, and swings on whenever it is let go. Once that
// is nearly the song's beat, it joins in: it is placed, its weight slides to where it keeps time, and a few swings
// later it is placed once more.
//
// Its phase goes from 0 to 1 while it swings there and back: at 0 it is all the way to the left, at 0.25 upright.
class Wand_RotateObject : public HandFollower {
 public:
  float SongBPM = 125;
  float BPMTolerance = 10;
  float SynchBPMTime = 4;   // seconds that the weight slides
  int FinalSwingCount = 4;  // each time that it passes the middle is one
  Ref<Weight_DragObjectLocal> Weight;
  Ref<SceneObject> weightComesBy;  // kept in the middle, at its height: where quick selection finds it
  std::vector<Asset<AudioClip>> tickSfx;
  float tickVolume = 1;
  SETTINGS(HandFollower, SongBPM, BPMTolerance, SynchBPMTime, FinalSwingCount, Weight, weightComesBy, tickSfx,
           tickVolume)

  int ticks = 0;  // so far

  float SwingTime() const;  // seconds from one side to the other
  float SinceTick() const;  // seconds
  float CurrentBPM() const { return 60 / SwingTime(); }
  bool CheckIsPlaced(float) const override { return false; }  // only the beat places it (replaces)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void OnRelease();
  void Swing(float seconds);
  void StandUpright();
  void LockIn();
  Routine WaitCentered(int finalTickCount);

  SongClock m_song;
  float m_phase = 0;
  float m_lastAngle = 0;
};
