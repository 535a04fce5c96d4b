#include "game/levels/dust_sheet/DLC2MusicBoxCounterAchievementChecker.h"

#include <algorithm>

#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(DLC2MusicBoxCounterAchievementChecker)

void DLC2MusicBoxCounterAchievementChecker::AchievementSpecificSetup() {
  m_throws = 0;
  GameEventManager::AddEventListener<GameEvent_ObjectDropped>(this, &DLC2MusicBoxCounterAchievementChecker::Thrown);
  FeatChecker::AchievementSpecificSetup();
}

void DLC2MusicBoxCounterAchievementChecker::AchievementSpecificTeardown() {
  GameEventManager::RemoveEventListener<GameEvent_ObjectDropped>(this, &DLC2MusicBoxCounterAchievementChecker::Thrown);
  FeatChecker::AchievementSpecificTeardown();
}

void DLC2MusicBoxCounterAchievementChecker::Thrown(GameEventData& data) {
  constexpr float kTouch = 0.5f;
  const auto* sheet = data.LevelObject.As<DragObject>();
  if (sheet && Length((sheet->objectPos - sheet->initialObjectPos).xy()) > kTouch) ++m_throws;
}

bool DLC2MusicBoxCounterAchievementChecker::IsDone(const GameEventData&) {
  return m_throws <= throwsAllowed &&
         std::ranges::any_of(LevelTree().AllInChildren<IndexedAttribute>(), [&](const IndexedAttribute* counter) {
           return counter->object().name == counterIndexName && counter->CurrentIndex == requiredValue;
         });
}
