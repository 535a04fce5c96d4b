#pragma once
#include "engine/audio/AudioClip.h"
#include "game/mechanics/turning/HandFollower.h"

class WaterDrips;
class Weight_DragObjectLocal;

// The pendulum of a metronome. Pulled aside, it swings by the song's own clock, as fast as its weight lets it, and
// stands still while that is held. Once that is nearly the song's beat, it joins in: it is placed, its weight slides to
// where it keeps time, and a few swings later it is placed once more.
//
// Its phase goes from 0 to 1 while it swings there and back: at 0 it is all the way to the left, at 0.25 upright.
class Wand_RotateObject : public HandFollower {
 public:
  INNER_ENUM(State, Rest, Swing)

  Wand_RotateObject::State SwingState = Wand_RotateObject::State::Rest;
  float StartSwingMinAngle = 20;  // degrees, from which on it swings when it is let go
  float SongBPM = 125;
  float BPMTolerance = 10;
  float SynchBPMTime = 4;                 // seconds that the weight slides
  float ReleaseCatchupTime = 2;           // seconds in which it makes up for a whole swing, to be in time
  int FinalSwingCount = 4;                // each time that it passes the middle is one
  Ref<WaterDrips> LeftDrips, RightDrips;  // they fall in time with the song, in turn
  Ref<Weight_DragObjectLocal> Weight;
  Ref<SceneObject> weightComesBy;  // kept in the middle, at its height: where quick selection finds it
  std::vector<Asset<AudioClip>> tickSfx;
  float tickVolume = 1;
  SETTINGS(HandFollower, SwingState, SongBPM, StartSwingMinAngle, BPMTolerance, SynchBPMTime, ReleaseCatchupTime,
           FinalSwingCount, LeftDrips, RightDrips, Weight, weightComesBy, tickSfx, tickVolume)

  int ticks = 0;  // so far

  float SwingTime() const;  // seconds from one side to the other
  float SinceTick() const;  // seconds
  float CurrentBPM() const { return SwingState == State::Swing ? 60 / SwingTime() : 0; }
  bool IsInTime() const;  // let go at nearly the song's beat, even if it has yet to join in
  bool CheckIsPlaced(float) const override { return false; }  // only the beat places it (replaces)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  float DoubleSwingNormal() const;        // its phase as the song has it
  float DoubleSwingNormalOffset() const;  // and as it is
  bool IsFree() const;                    // of the hand
  void OnClick(GameEventData&);
  void OnRelease();
  void WeightReleased(LevelObject&);
  void GoOnFrom(float phase);

  void Swing();
  void Tick(float angle);
  void LockIn();
  void SlideWeight(float to);
  Routine WaitCentered(int finalTickCount);
  void SetDripPositions();

  float m_clickPhase = 0.25f;  // in which it was stopped
  float m_offset = 0;          // of its phase from the song's
  float m_swings = 1;          // a part of its way to either side
  float m_lastAngle = 0;
  double m_lastTick = -1;
};
