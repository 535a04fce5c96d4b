#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class DragObject;
class Lamp;
class LevelInterface;
class StackablesY;

// Whoever wants to blow out the candle on a cake: at first, whenever a layer has been let go, and ever more rarely
// after that. A breath goes only so far.
// The flame nods, the deeper the nearer it stands, and goes out once the cake is in order; it also trails behind
// whoever carries it. The animator beside this has a state "Blows", that of the flame "Out".
class BlowsAtCandle : public Component {
 public:
  Ref<StackablesY> cake;
  Ref<Lamp> flame;          // turns about the wick, and burns low meanwhile
  float near = 3.6f;        // units from here, at which it would nearly go out
  float breathesIn = 0.6f;  // seconds until the breath is there
  SETTINGS(Component, cake, flame, near, breathesIn)

  float Lean() const { return m_lean; }  // of the flame, in degrees away from here

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  void HasComeIn(LevelInterface&);
  void PickedUp(DragObject&);
  void LetGo(DragObject&);
  void BlowSoon(float seconds);
  void Blow();
  void Arrive();

  TweenId m_next = 0;
  int m_inVain = 0;  // since a layer was moved
  float m_brightness = 0, m_flameX = 0;
  float m_wind = 0, m_lean = 0;  // degrees
};
