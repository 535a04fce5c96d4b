#pragma once
#include "game/answers/TriesAgain.h"
#include "game/mechanics/turning/Rotateables.h"

class Frame_RotateObject;
class LevelInterface;
class LooksAtMissing;

// Paintings through which something rolls, from the first to the last. What goes astray begins anew in the first: at
// once if the hand has turned one meanwhile, else it would only go the same way again. What still lies in the first one
// shows where it would go.
class Frame_Rotateables : public Rotateables, public ITries {
 public:
  Ref<LooksAtMissing> onlooker;  // whose eyes follow that; may be empty
  SETTINGS(Rotateables, onlooker)

  void ResetProgress();
  void OnEntryAnimComplete(Frame_RotateObject& currentFrame);
  bool IsInVain() const override { return !m_hasArrived && (m_isTurned || m_waits); }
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
  bool m_isTurned = false;  // a painting, since it last began
  bool m_waits = false;     // to begin anew
};
