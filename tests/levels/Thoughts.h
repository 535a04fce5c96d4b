#pragma once
#include <algorithm>

#include "game/answers/Beckons.h"
#include "tests/levels/LevelPlayer.h"

// A bubble is to be seen, at whoever's head.
inline bool SomebodyThinks(LevelPlayer&) {
  return std::ranges::any_of(World::Get().FindAll<Beckons>(), [](const Beckons* thought) {
    const SceneObject* bubble = thought->object().Child("Bubble");
    return bubble && bubble->LocalScale().y > 0.5f;
  });
}
