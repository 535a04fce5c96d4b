#include "game/levels/credits/CreditsAchievementChecker.h"

#include <algorithm>

#include "game/levels/credits/Credits.h"
#include "game/levels/credits/CreditsScatterObject.h"

REGISTER_COMPONENT(CreditsAchievementChecker)

bool CreditsAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::all_of(LevelTree().Need<Credits>().names, [](const SceneObject* name) {
    return std::ranges::any_of(name->AllInChildren<CreditsScatterObject>(Inactive::Included), &LevelObject::Placed);
  });
}
