#include "game/levels/chewing_gum/DLC2StickySuckerAchievementChecker.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/mechanics/peeling/StickToSurfaces.h"

REGISTER_COMPONENT(DLC2StickySuckerAchievementChecker)

bool DLC2StickySuckerAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::all_of(LevelTree().AllInChildren<StickToSurfaces>(), [&](const StickToSurfaces* gum) {
    const bool isGum = gum->object().name.find(gumObjectNameRoot) != std::string::npos;
    return !isGum || (gum->IsSticking() && gum->ActiveSurface()->object().name == suckerObjectName);
  });
}
