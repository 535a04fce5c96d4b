#include "tests/levels/DayPlayer.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/layouts/TwoOrders.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectsOrder.h"

SceneObject& UnseenCopy(const std::string& content) {
  SceneObject& unseen = *NewObject("Unseen");
  unseen.SetActive(false);
  return *Instantiate(*Content::Get().GetTemplate(content), &unseen);
}

DayPlayer::DayPlayer(const std::string& kind, Vec2 screen, bool isDrawn)
    : LevelPlayer("", With::Mouse, screen, isDrawn) {
  if (!kind.empty()) Choose(FindLevel(kind));
}

void DayPlayer::Choose(const LevelInterface& kind) {
  m_kind = &kind;
  m_unseen = &UnseenCopy(kind.ContentKey);
}

void DayPlayer::Begin(int seed) {
  SaveSystem::data->seenColourAssistPrompt = true;  // or the first day asks about colours
  RuzirEdozDetails day = Today();
  if (day.levelIndex != m_kind->LevelIndex || day.levelRandomSeed != seed)
    day = {.levelIndex = m_kind->LevelIndex, .dateString = day.dateString, .levelRandomSeed = seed};
  Manager().RuzirEdozManager->SetDailyDetails(day);
  Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
  UntilItHasBegun();
}

void DayPlayer::UntilItHasBegun() {
  Until("it has begun", [&] { return Level() && Level()->interactable() && !Level()->IsTransitioning(); });
  Wait(0.6f);
}

void DayPlayer::GoBack() {
  Manager().levelManager->GoToState(GameStateType::Title);
  Until("it has gone", [&] { return !Level(); });
  Frames(2);
}

void DayPlayer::See(const std::string& moment) {
  if (std::getenv("SHOTS")) Look(m_kind->LevelId() + " " + std::to_string(Today().levelRandomSeed) + " " + moment);
}

// ---- Solving

std::vector<std::pair<std::string, Move>>& DaySolution::All() {
  static std::vector<std::pair<std::string, Move>> all;
  return all;
}

Move DaySolution::Of(const LevelInterface& day) {
  const auto own = std::ranges::find(All(), day.ContentKey, &std::pair<std::string, Move>::first);
  return own != All().end() ? own->second : [](LevelPlayer& player) { PutAllOnPlaces(player); };
}

static std::vector<Ref<Collider>> PlacesOf(const LevelObject& thing) {
  if (const auto* sticker = dynamic_cast<const StickerObject*>(&thing)) return sticker->validAreas;
  if (const auto* loose = dynamic_cast<const DragObject*>(&thing)) return *loose->targets;
  return {};
}

// Several stickers fit on one day, if they differ; of anything else a place holds one.
static bool IsFree(LevelPlayer& player, const Collider& place, const LevelObject& thing) {
  auto look = [](const LevelObject& of) { return of.object().Get<SpriteRenderer>()->sprite; };
  const bool shares = dynamic_cast<const StickerObject*>(&thing);
  const auto all = player.Level()->LevelTransform()->AllInChildren<LevelObject>();
  return std::ranges::none_of(all, [&](const LevelObject* other) {
    return other != &thing && other->Placed() && (!shares || look(*other) == look(thing)) &&
           place.ShapeContains(other->object().Position().xy());
  });
}

// Each at the end of its row: then they stand as they were put there.
void PutRowInOrder(LevelPlayer& player) {
  const auto& row = *player.Level()->LevelTransform()->GetInChildren<Shuffleables>();
  const ObjectsOrder& order = *row.solutions.at(TwoOrders::FoundBefore().size());
  for (const SceneObject* thing : std::vector(order.objectsOrder)) {
    player.Drag(thing->Position().xy(), {row.dragBounds->WorldBounds().Max().x, thing->Position().y});
    player.Wait(0.5f);
  }
}

void PutAllOnPlaces(LevelPlayer& player, int rounds) {
  for (int round = 1; round <= rounds; ++round) {
    const bool isLast = round == rounds;
    std::vector<Ref<LevelObject>> things = player.Level()->allLevelObjects();
    std::ranges::reverse(things);
    for (const Ref<LevelObject>& thing : things) {
      if (!thing || thing->Placed() || (!thing->object().IsActive() && !isLast)) continue;
      ASSERT_EQ(player.Solution(), "") << thing->object().name << " still lies about";
      const std::vector<Ref<Collider>> places = PlacesOf(*thing);
      auto place = std::ranges::find_if(places, [&](const auto& one) { return IsFree(player, *one, *thing); });
      if (place == places.end() && rounds > 1) place = places.begin();
      if (place == places.end()) continue;
      player.Until("it has appeared", [&] { return thing->object().IsActive(); }, 5);
      player.Drag(thing->object().Position().xy(), (*place)->object().Position().xy());
      player.Wait(0.5f);
      EXPECT_TRUE(thing->Placed() || !isLast) << thing->object().name;
    }
  }
}
