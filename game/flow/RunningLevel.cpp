/*
 * Asks LevelInterface::Active() anew at each call, so callers needn't check for a level: without
 * one, reads give null or false and writes do nothing.
 */
#include "game/flow/RunningLevel.h"

#include "game/flow/LevelInterface.h"

SceneObject* RunningLevel::Content() {
  const LevelInterface* level = LevelInterface::Active();
  return level ? level->LevelTransform() : nullptr;
}

bool RunningLevel::IsInteractable() {
  const LevelInterface* level = LevelInterface::Active();
  return level && level->interactable();
}

void RunningLevel::SetInteractable(bool interactable) {
  if (LevelInterface* level = LevelInterface::Active()) level->SetInteractable(interactable);
}
