#pragma once
#include "engine/core/Tweens.h"

class DragObjectBase;

// How a drag object moves once it was let go: as its dropType says, it falls out of view, floats away or bounces on
// what lies below. Meanwhile it, or its picture, may turn.
class DropMovement {
 public:
  explicit DropMovement(DragObjectBase& thing) : m_thing(thing) {}

  void Begin();  // under physics its body does the rest
  void Cancel();
  bool IsRunning() const { return TheTweens.IsRunning(m_fall); }
  bool IsStuck() const;  // left to physics, it cannot move, and so will touch nothing that ends its drop

  void Turn(SceneObject& what, float degrees);  // may take longer than the drop
  void CancelTurn() { TheTweens.Cancel(m_turn); }

 private:
  SceneObject& Moved() const;
  bool MovesPicture() const;
  void Fall();
  void Float();
  void Bounce();
  void FallTo(float height, float seconds, TweenOptions options);
  void FloatXPos();
  void FloatRotation(SceneObject& floatingObj);
  float LandingHeight() const;
  float LandingDepth() const;

  DragObjectBase& m_thing;
  TweenId m_fall = 0, m_sway = 0, m_turn = 0;
};
