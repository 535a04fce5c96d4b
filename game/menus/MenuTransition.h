#pragma once
#include <vector>

#include "engine/audio/AudioClip.h"
#include "game/flow/GameState.h"

// How one screen gives way to the next. Times are in seconds.
struct MenuTransition {
  INNER_ENUM(Type, None, Slide, Wipe, Fade)
  INNER_ENUM(Direction, Top, Bottom)

  GameStateType fromState = GameStateType::None;
  GameStateType toState = GameStateType::None;

  Type outType = Type::None;  // the old menu
  float outDelay = 0;         // of a slide
  float outSpeed = 0;
  Direction outDirection = Direction::Top;
  std::vector<Asset<AudioClip>> outSFX;  // of a slide; one of them, or of the menu manager's when left empty

  Type inType = Type::None;  // the new one, which comes when the old one has had outDelay + outSpeed
  float inDelay = 0;         // more, before a slide
  float inSpeed = 0;
  Direction inDirection = Direction::Top;
  std::vector<Asset<AudioClip>> inSFX;

  RECORD(fromState, toState, outType, outDelay, outSpeed, outDirection, outSFX, inType, inDelay, inSpeed, inDirection,
         inSFX)
  float OutTime() const { return outDelay + outSpeed; }
};
