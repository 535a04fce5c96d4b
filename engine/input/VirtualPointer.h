#pragma once
#include "engine/core/BoundEvent.h"
#include "engine/maths/Vector.h"

// Where the player points, in pixels from the screen's lower left corner. It follows the mouse and the first finger,
// and a stick pushes it.
class VirtualPointer {
 public:
  bool enabled = true;  // otherwise only SetPosition moves it
  float speed = 1;      // of a stick pushed all the way, in screen heights a second; 0 leaves it to mouse and finger
  BoundEvent<> moved;

  Vec2 Position() const { return m_position; }
  void SetPosition(Vec2 position);  // kept on the screen
  void Push(Vec2 stick);            // for one frame

 private:
  Vec2 m_position;
};
