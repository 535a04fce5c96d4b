#pragma once
#include "engine/maths/Curve.h"
#include "game/objects/DragObjectLocal.h"

// The weight on a metronome's pendulum: where it sits decides how fast that swings. It slides to the hand, wherever
// that has taken the pendulum.
class Weight_DragObjectLocal : public DragObjectLocal {
 public:
  Curve WeightAffectCurve =
      Curve::Line(0.5f, 1.5f);  // time for a swing, in beats of the song, from its lowest place up
  SETTINGS(DragObjectLocal, WeightAffectCurve)

  float PosNormal() const;  // from 0 to 1 within its bounds
  void SetPosNormal(float to);
  float SwingTimeScale() const { return WeightAffectCurve.At(PosNormal()); }
  float PerfectCurvePos() const { return m_perfectCurvePos; }  // where it keeps time with the song

 protected:
  void Created() override;
  void PhysicsStep() override;

 private:
  float m_perfectCurvePos = 0;
};
