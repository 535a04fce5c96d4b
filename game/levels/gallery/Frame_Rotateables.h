#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/turning/Rotateables.h"

class Frame_RotateObject;
class LevelInterface;
class LooksAtMissing;

// Paintings through which something rolls, from the first to the last. What goes astray begins anew in the first.
class Frame_Rotateables : public Rotateables {
 public:
  Ref<LooksAtMissing> onlooker;  // whose eyes follow that; may be empty
  SETTINGS(Rotateables, onlooker)

  void ResetProgress();
  void OnEntryAnimComplete(Frame_RotateObject& currentFrame);

 protected:
  void Started() override;
  void Enabled() override;
  void UpdateSolvedCondition(LevelObject& dropped) override;

 private:
  std::vector<Frame_RotateObject*> Frames() const;
  void InitFrames();
  void StartFrameMaze();
  void LevelIsIn(LevelInterface&) { StartFrameMaze(); }

  void BeginWaiting();  // at once, if it still waits
  void Stir();

  bool m_hasArrived = false;
  bool m_isTurned = false;  // a painting, since it last began
  TweenId m_stirs = 0, m_begins = 0;
};
