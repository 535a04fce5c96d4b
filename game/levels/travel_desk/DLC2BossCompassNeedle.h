#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class AudioSource;
class DragObjectBase;
struct GameEventData;

// The needle of one of the boxes in a row. At first it only wobbles with its box; in the third step it races, the
// faster the further it is from the mark, and finds north there.
class DLC2BossCompassNeedle : public Component {
 public:
  float meanderSpeed = 1;         // seconds of a wobble
  float spinPhasePlacedXPos = 0;  // of the mark, in the world
  float spinSpeed = 10;           // degrees a frame, like the next two
  float correctToNorthSpeed = 5;
  float spinAcceleration = 1;
  SETTINGS(Component, meanderSpeed, spinPhasePlacedXPos, spinSpeed, correctToNorthSpeed, spinAcceleration)

  bool SpinningState() const { return m_currentControllerPhase >= 2; }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void PhaseEntered(GameEventData& data);
  void BoxMoved(GameEventData& data);

  Ref<DragObjectBase> m_dragObj;  // the box
  int m_currentControllerPhase = 0;
  float m_prevSpinSpeed = 0;
  TweenId meanderTween = 0;
  Ref<AudioSource> m_spinAudioSource;
};
