#pragma once
#include "engine/render/Particles.h"

// The first particles at or below it: some at once, or none.
inline void ShowSparks(const SceneObject& tree, bool shows) {
  auto* sparks = tree.GetInChildren<Particles>(Inactive::Included);
  if (!sparks) return;
  sparks->object().SetActive(shows);
  if (shows) sparks->Burst(14);
}
