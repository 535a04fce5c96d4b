#include "game/levels/tins/DLC1AltitudeAchievementChecker.h"

#include "engine/physics/Collider.h"

REGISTER_COMPONENT(DLC1AltitudeAchievementChecker)

bool DLC1AltitudeAchievementChecker::IsDone(const GameEventData& data) {
  const auto* tins = data.ObjectController.As<DraggablesBase>();
  return tins && data.Count == static_cast<int>(tins->dragObjects->size());
}
