/*
 * Counts a click as the feat when the clicked trigger's object is named bladeObjName.
 */
#include "game/levels/paper_knives/DLC2WrongEndAchievementChecker.h"

#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(DLC2WrongEndAchievementChecker)

bool DLC2WrongEndAchievementChecker::IsDone(const GameEventData& data) {
  return data.Trigger && data.Trigger->object().name == bladeObjName;
}
