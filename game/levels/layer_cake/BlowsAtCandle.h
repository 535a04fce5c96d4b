#pragma once
#include "engine/core/Tweens.h"
#include "game/answers/Beckons.h"

class DragObject;
class Lamp;
class StackablesY;

// Whoever wants to blow out the candle on a cake, whenever a layer has been let go, and again and again. A breath goes
// only so far.
// The flame nods, the deeper the nearer it stands, and goes out once the cake is in order; it also trails behind
// whoever carries it. The animator beside this has a state "Blows", that of the flame "Out".
class BlowsAtCandle : public Beckons {
 public:
  Ref<StackablesY> cake;
  Ref<Lamp> flame;          // turns about the wick, and burns low meanwhile
  float near = 3.6f;        // units from here, at which it would nearly go out
  float breathesIn = 0.6f;  // seconds until the breath is there
  SETTINGS(Beckons, cake, flame, near, breathesIn)

  float Lean() const { return m_lean; }  // of the flame, in degrees away from here

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;
  bool IsDue() const override;
  void Beckon() override;  // blows (replaces)

 private:
  void PickedUp(DragObject&);
  void LetGo(DragObject&);
  void Arrive();

  TweenId m_next = 0;
  float m_brightness = 0, m_flameX = 0;
  float m_wind = 0, m_lean = 0;  // degrees
};
