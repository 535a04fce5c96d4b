#pragma once
#include "game/input/PadloomPlayer.h"

// The game's axes.
enum class PadloomValue {
  NextObjAxis,
  PrevObjAxis,
  MoveUp,
  MoveDown,
  MoveRight,
  MoveLeft,
  MoveHori,
  MoveVert,
  ZoomAxis,
  SelectUp,
  SelectDown,
  SelectRight,
  SelectLeft,
  SelectHori,
  SelectVert,
  DPadH,
  DPadV
};

class PadloomPlayerValue {
 public:
  static float Custom(PadloomValue value, PadloomPlayer::ValueQuery query);
  static float GetAxis(PadloomValue value) { return Custom(value, &InputAction::axis); }
  static float GetAxisRaw(PadloomValue value) { return Custom(value, &InputAction::rawAxis); }
};
