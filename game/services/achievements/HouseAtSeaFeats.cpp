/*
 * Holds the conditions for feats that belong to one level each. The base class hooks a checker up
 * when its level comes in, and FeatChecker calls IsDone for its one kind of event; the first true
 * answer reports the feat and ends the watching. Most conditions read the state of the level tree
 * at that moment and keep nothing themselves. The music box is different: it counts throws through
 * a second listener while the level is played.
 */
#include "game/services/achievements/HouseAtSeaFeats.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/levels/figurines/LooksAhead.h"
#include "game/levels/iced_tea/BuoyancyZone.h"
#include "game/mechanics/arrangements/Groupables.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(DLC2StickySuckerAchievementChecker)
REGISTER_COMPONENT(DLC2EmptyWaterGlassesAchievementChecker)
REGISTER_COMPONENT(DLC2FigurinesFacingAchievementChecker)
REGISTER_COMPONENT(DLC2MusicBoxCounterAchievementChecker)
REGISTER_COMPONENT(DLC2BossGemsAchievementChecker)
REGISTER_COMPONENT(DLC2PizzaTopHeavySliceAchievementChecker)
REGISTER_COMPONENT(DLC2WrongEndAchievementChecker)
REGISTER_COMPONENT(SpecificLevelFinishedAchievement)

bool DLC2StickySuckerAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::all_of(LevelTree().AllInChildren<StickToSurfaces>(), [&](const StickToSurfaces* gum) {
    // The root may stand anywhere in the name, so numbered copies such as Gum1 and Gum2 are found
    // as well.
    const bool isGum = gum->object().name.find(gumObjectNameRoot) != std::string::npos;
    // IsSticking has to come first, because ActiveSurface is dereferenced without a check of its
    // own.
    return !isGum || (gum->IsSticking() && gum->ActiveSurface()->object().name == suckerObjectName);
  });
}

bool DLC2EmptyWaterGlassesAchievementChecker::IsDone(const GameEventData&) {
  return std::ranges::all_of(LevelTree().AllInChildren<BuoyancyZone>(), &BuoyancyZone::IsEmpty);
}

bool DLC2FigurinesFacingAchievementChecker::IsDone(const GameEventData& data) {
  // Other controllers in the level may be solved too, and only the Groupables counts. The test for
  // null keeps an event without controller from matching a level without Groupables.
  return data.ObjectController && data.ObjectController == LevelTree().GetInChildren<Groupables>() &&
         std::ranges::all_of(LevelTree().AllInChildren<LooksAhead>(), &LooksAhead::SeesCounterpart);
}

void DLC2MusicBoxCounterAchievementChecker::AchievementSpecificSetup() {
  // Back to zero each time the level comes in, so that throws of an earlier try don't weigh on
  // this one.
  m_throws = 0;
  GameEventManager::AddEventListener<GameEvent_ObjectDropped>(this, &DLC2MusicBoxCounterAchievementChecker::Thrown);
  // The base adds the listener for the end of the level; without this call IsDone would not be
  // asked. The teardown mirrors it.
  FeatChecker::AchievementSpecificSetup();
}

void DLC2MusicBoxCounterAchievementChecker::AchievementSpecificTeardown() {
  GameEventManager::RemoveEventListener<GameEvent_ObjectDropped>(this, &DLC2MusicBoxCounterAchievementChecker::Thrown);
  FeatChecker::AchievementSpecificTeardown();
}

void DLC2MusicBoxCounterAchievementChecker::Thrown(GameEventData& data) {
  constexpr float kTouch = 0.5f;
  const auto* sheet = data.LevelObject.As<DragObject>();
  // Only the distance in the plane counts, not depth. A sheet let go at (0.3, 0.4) from its
  // initial position is exactly 0.5 away and is no throw; at (0.6, 0) it is one.
  if (sheet && Length((sheet->objectPos - sheet->initialObjectPos).xy()) > kTouch) ++m_throws;
}

bool DLC2MusicBoxCounterAchievementChecker::IsDone(const GameEventData&) {
  return m_throws <= throwsAllowed &&
         std::ranges::any_of(LevelTree().AllInChildren<IndexedAttribute>(), [&](const IndexedAttribute* counter) {
           return counter->object().name == counterIndexName && counter->CurrentIndex == requiredValue;
         });
}

bool DLC2BossGemsAchievementChecker::IsDone(const GameEventData& data) {
  const ObjectController* hub = data.ObjectController;
  // Solving the hub isn't enough: it must be by the one solution that the settings name.
  return hub && hub->object().name == hubControllerName && hub->SolutionId == achievementSolutionId;
}

bool DLC2PizzaTopHeavySliceAchievementChecker::IsDone(const GameEventData&) {
  std::vector<DragObject*> toppings = LevelTree().AllInChildren<DragObject>();
  // What fits on no slice would otherwise keep the feat out of reach for good.
  std::erase_if(toppings, [&](const DragObject* topping) { return topping->object().name == tooLarge; });
  return std::ranges::all_of(toppings, [&](const DragObject* topping) {
    // The first topping is examined first, so by the time the others are compared with its front
    // target, it is known to have one. An unplaced topping ends the search before any target is
    // read.
    return topping->Placed() && !topping->activeTargets.empty() &&
           topping->activeTargets.front() == toppings.front()->activeTargets.front();
  });
}

bool DLC2WrongEndAchievementChecker::IsDone(const GameEventData& data) {
  return data.Trigger && data.Trigger->object().name == bladeObjName;
}
