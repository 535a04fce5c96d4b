#pragma once
#include "engine/core/SceneObject.h"

// What most want to know of the level that is being played, whether there is one or not. LevelInterface::Active() tells
// the rest.
namespace RunningLevel {

SceneObject* Content();  // its root; null while none is loaded
bool IsInteractable();   // the hand may act on it
void SetInteractable(bool interactable);

}  // namespace RunningLevel
