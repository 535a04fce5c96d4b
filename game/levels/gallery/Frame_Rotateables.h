#pragma once
#include "game/answers/TriesAgain.h"
#include "game/mechanics/turning/Rotateables.h"

class Frame_RotateObject;
class LevelInterface;
class LooksAtMissing;

// Paintings through which something rolls, from the first to the last. What goes astray begins anew in the first. What
// still lies there once the hand has turned one shows where it would go.
class Frame_Rotateables : public Rotateables, public ITries {
 public:
  Ref<LooksAtMissing> onlooker;  // whose eyes follow that; may be empty
  SETTINGS(Rotateables, onlooker)

  void ResetProgress();
  void OnEntryAnimComplete(Frame_RotateObject& currentFrame);
  bool IsInVain() const override { return !m_hasArrived && m_isTurned; }
  void Try() override;

 protected:
  void Started() override;
  void Enabled() override;
  void UpdateSolvedCondition(LevelObject& dropped) override;

 private:
  std::vector<Frame_RotateObject*> Frames() const;
  void InitFrames();
  void StartFrameMaze();
  void LevelIsIn(LevelInterface&) { StartFrameMaze(); }

  bool m_hasArrived = false;
  bool m_isTurned = false;  // a painting
};
