/*
 * Judges the feats of a second group of levels. Most are FeatChecker conditions that look at the
 * level tree or the event when their one event comes. The wait beside the cat has no event to go
 * by and is timed frame by frame instead. The tower checker stands apart from the level binding:
 * it follows a tower from its start event to its finish event, notes the colour of placed boxes,
 * judges it once the tower rises, and reports two feats at the end.
 */
#include "game/services/achievements/NextDoorFeats.h"

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/input/InputHelpers.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/levels/leftovers/TupperwareTower.h"
#include "game/levels/television_shelf/GameboyMiniGame.h"
#include "game/mechanics/arrangements/DraggablesOrdered.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Containables.h"
#include "game/mechanics/storage/DrawerController.h"
#include "game/services/achievements/MobileAchievementManager.h"

REGISTER_COMPONENT(DLC1MyCapAchievementChecker)
REGISTER_COMPONENT(DLC1AltitudeAchievementChecker)
REGISTER_COMPONENT(DLC1BalancedMealAchievementChecker)
REGISTER_COMPONENT(DLC1NoRushAchievementChecker)
REGISTER_COMPONENT(DLC1PlayingPowerAchievementChecker)
REGISTER_COMPONENT(DLC1ShowOffAchievementChecker)
REGISTER_COMPONENT(TupperwareTowerAchievementsChecker)

bool DLC1MyCapAchievementChecker::IsDone(const GameEventData&) {
  const auto& caps = LevelTree().GetInChildren<Containables>()->ContainableObjects;
  std::vector<const SceneObject*> pens;
  // Cap and pen are matched by their place in the two lists, so both must be in the same order for
  // the pairs below to mean anything.
  for (const DragObject* pen : *LevelTree().GetInChildren<DraggablesOrdered>()->dragObjects)
    pens.push_back(&pen->object());
  std::set<std::pair<int, int>> exchanges;
  for (int cap = 0; cap < static_cast<int>(caps.size()); ++cap) {
    // A cap that lies loose, or is where it belongs, spoils the feat at once.
    if (!caps[cap]->InContainer() || caps[cap]->Placed()) return false;
    const int pen = Helpers::IndexOf(pens, &caps[cap]->Container()->object());
    if (pen < 0) return false;
    // The pair is stored with the smaller index first, so two caps that merely changed places
    // leave one entry. Caps 0, 1, 2 on pens 1, 2, 0 give (0,1), (1,2), (0,2), three for three
    // pens; swapping only 0 and 1 gives (0,1) twice and falls short.
    exchanges.insert(std::minmax({cap, pen}));
  }
  return exchanges.size() == pens.size();
}

bool DLC1AltitudeAchievementChecker::IsDone(const GameEventData& data) {
  const auto* tins = data.ObjectController.As<DraggablesBase>();
  // Controllers of another kind also change their counts; the cast leaves them out.
  return tins && data.Count == static_cast<int>(tins->dragObjects->size());
}

bool DLC1BalancedMealAchievementChecker::IsDone(const GameEventData&) {
  const auto* drawers = LevelTree().GetInChildren<DrawerController>();
  return std::ranges::any_of(drawers->Drawers, [&](const Drawer* tray) {
    // Only a drawer that can itself be carried is a tray; the fixed ones don't qualify.
    if (!Helpers::Contains(drawers->DrawerableObjects, tray)) return false;
    std::size_t count = 0;
    for (const Drawer* drawer : tray->object().AllInChildren<Drawer>()) count += drawer->ContainedObjects.size();
    // One less, because the tray is in the list but can't lie on itself: of 6 things, 5 must be on
    // it.
    return count == drawers->DrawerableObjects.size() - 1;
  });
}

void DLC1NoRushAchievementChecker::AchievementSpecificSetup() {
  m_catInterlude = LevelTree().GetInChildren<CatInterludeLevelObject>();
  m_waited = 0;
}

void DLC1NoRushAchievementChecker::Update() {
  const CatInterludeLevelObject* cat = m_catInterlude;
  // After a stroke the feat is lost for this visit. While the cat can't be reached yet, the time
  // stands still but isn't reset.
  if (!cat || cat->catPet || !cat->mouseAvailable) return;
  // Any grab starts the wait anew: with 25 s to wait, a grab after 20 s means 25 more from when it
  // ends.
  m_waited = InputHelpers::InputGrab() ? 0 : m_waited + TheClock.frame;
  // Report runs the teardown, which clears m_catInterlude, so the next frame stops at the check
  // above.
  if (m_waited >= waitTime) Report();
}

bool DLC1PlayingPowerAchievementChecker::IsDone(const GameEventData& data) {
  const auto* game = LevelTree().GetInChildren<GameboyMiniGame>();
  // The click may be on any part within the console, but not elsewhere in the level.
  return game && game->IsOn() && data.SceneObject && data.SceneObject->IsIn(game->object());
}

bool DLC1ShowOffAchievementChecker::IsDone(const GameEventData&) {
  const auto& prizes = *LevelTree().GetInChildren<Draggables>()->dragObjects;
  return std::ranges::all_of(prizes, [](const DragObject* prize) { return prize->activeTargets.empty(); });
}

// ---- Leftovers

void TupperwareTowerAchievementsChecker::Enabled() {
  using Self = TupperwareTowerAchievementsChecker;
  GameEventManager::ListenWhileEnabled<GameEvent_TupperwareTowerStarted>(this, &Self::TowerStarted);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &Self::BoxPlaced);
  GameEventManager::ListenWhileEnabled<GameEvent_TupperwareTowerFinished>(this, &Self::TowerFinished);
}

void TupperwareTowerAchievementsChecker::TowerStarted(GameEventData& data) {
  m_tower = data.ObjectController.As<TupperwareTower>();
  m_currentInDemandColor = 0;
  m_placedColor.reset();
  m_placedIncorrectColor = m_hasShaken = false;
}

void TupperwareTowerAchievementsChecker::BoxPlaced(GameEventData& data) {
  // The first section may have any colour, so nothing is noted until it is complete. Boxes placed
  // during the ascent are left out as well.
  if (!m_tower || m_tower->isAscending || m_tower->totalSectionsComplete == 0) return;
  if (const auto* box = data.LevelObject.As<TupperwareTowerObject>()) m_placedColor = box->color;
}

void TupperwareTowerAchievementsChecker::Update() {
  if (!m_tower) return;
  // A later box overwrites the colour of an earlier one, so the last before the ascent is judged.
  // Taking it out by exchange makes this happen once per ascent, not in every frame.
  if (m_tower->isAscending && m_placedColor) {
    const std::vector<Color>& colors = m_tower->GetColors();
    m_placedIncorrectColor |= *std::exchange(m_placedColor, std::nullopt) != colors[m_currentInDemandColor];
    // Starts over after the last colour: with 4 colours, index 3 is followed by 0.
    m_currentInDemandColor = (m_currentInDemandColor + 1) % colors.size();
  }
  // Shaking is sampled every frame, since it may have ended long before the tower is finished.
  m_hasShaken |= m_tower->IsShaking();
}

void TupperwareTowerAchievementsChecker::TowerFinished(GameEventData&) {
  if (!m_placedIncorrectColor) MobileAchievementManager::SetAchievementMet(Achievement::UNIQUE_TUPPERWARE_RAINBOW);
  if (!m_hasShaken) MobileAchievementManager::SetAchievementMet(Achievement::UNIQUE_STABLE_STACKER);
  // Stops Update until another tower starts, which also resets both flags.
  m_tower = nullptr;
}
