// What holds for every level of the game, by the moves that its own file states.
#include <algorithm>
#include <map>
#include <random>
#include <set>

#include "engine/maths/Random.h"
#include "engine/physics/Liquid.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/answers/FirstGesture.h"
#include "game/answers/LastGesture.h"
#include "game/developer/StartAtLevel.h"
#include "game/events/GameEventManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "game/mechanics/falling/HangingTool.h"
#include "game/mechanics/grids/GridObject.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"
#include "game/objects/NeverRests.h"
#include "tests/LongPlay.h"
#include "tests/SoundRecording.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// ---- Each solution

struct EachSolution : testing::TestWithParam<LevelSolution> {
  const LevelSolution& solution = GetParam();

  void Play(With device, Vec2 screen = {1920, 1080}) {
    LevelPlayer player(solution.level, device, screen);
    for (const Move& move : solution.moves) {
      ASSERT_EQ(player.Solution(), "") << "solved before its last move";
      move(player);
    }
    player.Until("it is solved", [&] { return player.Solution() != ""; }, 5);
    EXPECT_EQ(player.Solution(), solution.id);
    player.Until("it is saved", [&] { return player.IsSaved(); });
    player.GoOn();
    player.Until("it is over", [&] { return !player.Level() || player.Level()->LevelId() != solution.level; });
  }
  void PlayOnceMore(With device, Vec2 screen = {1920, 1080}) {
    if (!HasTimeForLongPlays()) GTEST_SKIP();
    Play(device, screen);
  }
};

TEST_P(EachSolution, IsFoundByMouse) { Play(With::Mouse); }
TEST_P(EachSolution, IsFoundByFingerOnALongPhone) { PlayOnceMore(With::Finger, {2400, 1080}); }
TEST_P(EachSolution, IsFoundByFingerOnATablet) { PlayOnceMore(With::Finger, {1024, 768}); }
TEST_P(EachSolution, IsFoundByKeys) { PlayOnceMore(With::Keys); }
TEST_P(EachSolution, IsFoundByStick) { PlayOnceMore(With::Stick); }

// What is on top is found by one rule for the eye, and by another for the hand.
TEST_P(EachSolution, IsTakenWhereItIsSeen) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player(solution.level);
  for (std::size_t i = 0; i < solution.moves.size() / 2; ++i) solution.moves[i](player);
  DrawOrder& drawn = DrawOrder::Get();
  drawn.Rebuild();
  std::map<const Drawable*, std::size_t> places;
  for (std::size_t i = 0; i < drawn.Size(); ++i) places[drawn[i].drawable] = i;
  for (Vec2 at{-8.8f, 0}; at.x < 8.8f; at.x += 0.2f)
    for (at.y = -4.9f; at.y < 4.9f; at.y += 0.2f) {
      std::vector<std::size_t> seen;  // the places of things there, in the order in which the hand means them
      for (const Collider* hit :
           GameCursor::GetSortedHits(Physics::Get().CollidersAt(at, GameCursor::Input()->GetClickLayerMask()))) {
        const auto* thing = hit->object().GetInParents<LevelObject>();
        const SpriteRenderer* picture = thing ? static_cast<SpriteRenderer*>(thing->renderer) : nullptr;
        const bool isSeen = picture && places.contains(picture) && picture->WorldBounds().Flat().Contains(at);
        if (isSeen) seen.push_back(places[picture]);
      }
      if (!seen.empty()) EXPECT_EQ(seen.front(), std::ranges::max(seen)) << "at " << at.x << ", " << at.y;
    }
}

TEST_P(EachSolution, HasItsPicture) {
  if (!std::getenv("SHOTS") || !HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player(solution.level, With::Mouse, {1920, 1080}, true);
  player.Wait(1);
  player.Look(solution.level + " 1 start");
  for (std::size_t i = 0; i < solution.moves.size(); ++i) {
    if (i == (solution.moves.size() + 1) / 2) player.Look(solution.level + " 2 in play");
    solution.moves[i](player);
  }
  player.Wait(0.5f);
  player.Look(solution.level + " 3 solved, " + solution.id);
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  const LevelInterface* solved = player.Level();
  const auto hasLeft = [&] { return player.Level() != solved; };
  player.Until("a way on", [&] { return hasLeft() || MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady(); }, 60);
  if (hasLeft()) return;
  player.Wait(1);
  player.Look(solution.level + " 4 offered, " + solution.id);
}

// As a person hears it, who takes a while over each move.
TEST_P(EachSolution, HasItsSound) {
  const char* folder = std::getenv("SOUNDS");
  if (!folder || !HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player(solution.level);
  SoundRecording recording(folder, solution.level + ", " + solution.id);
  player.Wait(8);
  for (const Move& move : solution.moves) {
    recording.Note("- move");
    move(player);
    player.Wait(1);
  }
  player.GoOn();
  player.Wait(4);
}

INSTANTIATE_TEST_SUITE_P(Of, EachSolution, testing::ValuesIn(LevelSolution::All()), [](const auto& solution) {
  return PlainName(solution.param.level) + "_" + PlainName(solution.param.id);
});

// ---- Each level

struct EachLevel : testing::TestWithParam<std::string> {};

TEST_P(EachLevel, GoesOnWhereThePlayerLeftOff) {
  { LevelPlayer player(GetParam()); }  // it has ended without a word
  Player again({.keepsSave = true});
  again.Click(again.At("Play"));
  again.Until("a level", [&] { return again.Level(); });
  EXPECT_EQ(again.Level()->LevelId(), GetParam());
}

// Or a blink, a wobble or a bell would change how the next thing is laid out.
TEST_P(EachLevel, DrawsNothingFromTheRandomForLooksAndSounds) {
  LevelPlayer player(GetParam());
  SceneObject& level = *player.Level()->LevelTransform();
  for (auto* paw : level.AllInChildren<CatGrab>()) DestroyAtFrameEnd(&paw->object());      // it decides what it takes
  for (auto* puzzle : level.AllInChildren<ObjectController>()) puzzle->SetEnabled(false);  // and these what comes next
  const Random before = TheRandom;
  player.Wait(4);
  for (ClickTrigger* bell : level.AllInChildren<ClickTrigger>())
    GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = bell});
  player.Wait(2);
  EXPECT_TRUE(TheRandom == before) << "what is only seen or heard draws from TheWhim";
}

// In some towers only the top can be taken.
bool CarriesOthers(const LevelObject& thing) {
  const auto* block = dynamic_cast<const GridObject*>(&thing);
  return block && block->InsideCell() && !block->grid->GetObjectsAbove(block->occupiedCell).empty();
}

// Of a compartment that can't be opened while another one is.
bool IsBehindDoor(const LevelObject& thing) {
  const auto* level = thing.object().GetInParents<Level>();
  const auto* drag = dynamic_cast<const DragObjectBase*>(&thing);
  return level && drag &&
         std::ranges::any_of(level->object().AllInChildren<CupboardCompartment>(), [&](auto* compartment) {
           return compartment->Closed() && compartment->ContainsObject(*drag) &&
                  !compartment->StateIsUnobstructed(CupboardCompartment::DoorState::Open);
         });
}

// What the last gesture is made with may be out of reach until then.
bool WaitsForLastGesture(const LevelObject& thing) {
  const auto* level = thing.object().GetInParents<Level>();
  return level && std::ranges::any_of(level->object().AllInChildren<LastGesture>(),
                                      [&](auto* last) { return last->thing == &thing && !last->IsDue(); });
}

TEST_P(EachLevel, KeepsThingsWithinReachWhateverTheHandDoes) {
  for (int round = 1; round <= (HasTimeForLongPlays() ? 5 : 1); ++round) {
    LevelPlayer player(GetParam());
    std::minstd_rand random(round);
    auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
    if (auto* first = player.Level()->LevelTransform()->GetInChildren<FirstGesture>()) {
      first->Make();
      player.Wait(5);
    }
    const std::vector<Ref<LevelObject>> things = player.Level()->allLevelObjects();
    auto isOver = [&] { return !player.Level() || player.Level()->Level()->conditionMet; };
    for (int i = 0; i < 40 && !isOver(); ++i) {  // often before the last has come to rest
      const LevelObject* thing = things[upTo(things.size() - 1)];
      if (!thing) continue;  // it has left for good
      player.hand.MoveMouse(Player::OnScreen(thing->object().Position().xy()));
      player.hand.PressMouse();
      player.Frames(1 + upTo(5));
      player.hand.MoveMouse(Player::OnScreen({upTo(180) * 0.1f - 9, upTo(110) * 0.1f - 5.5f}));
      player.Frames(1 + upTo(5));
      player.hand.ReleaseMouse();
      player.Frames(1 + upTo(30));
    }
    if (isOver()) continue;
    for (Component* cat : player.Level()->LevelTransform()->AllInChildren<Component>())
      if (cat->Class().FindOperation("LeaveItAlone")) cat->Call("LeaveItAlone");
    for (auto* speaker : player.Level()->LevelTransform()->AllInChildren<Beckons>())
      speaker->SetEnabled(false);  // some move things to say something
    player.Wait(4);
    for (LevelObject* thing : things)
      if (auto* drawer = dynamic_cast<Drawer*>(thing); drawer && drawer->Closed()) drawer->OpenDrawer();
    for (auto* shut : player.Level()->LevelTransform()->AllInChildren<CupboardCompartment>())
      shut->SetState(CupboardCompartment::DoorState::Open, true);
    player.Wait(4);
    if (player.Level()->LevelTransform()->GetInChildren<Liquid>()) player.Wait(6);  // what floats takes its time
    if (isOver()) continue;  // somebody else has made the last move
    const auto* last = player.Level()->LevelTransform()->GetInChildren<LastGesture>();
    if (last && last->IsDue()) continue;  // all else stays in order until that is made
    for (LevelObject* thing : things) {
      if (!thing || !thing->object().IsActive() || !thing->collider)
        continue;  // a leaf has floated away; a blind has its ring
      if (auto* nut = dynamic_cast<BreakableObject*>(thing); nut && nut->IsBroken()) continue;
      const auto* carried = thing->object().Get<DragObjectBase>();  // itself, or what lies beside it
      if (!carried) continue;                                       // it slides or turns where it is
      if (dynamic_cast<const NeverRests*>(carried)) continue;
      const DragObjectBase& loose = *carried;
      SCOPED_TRACE("round " + std::to_string(round) + ": " + thing->object().name);
      const Vec2 place = thing->object().Position().xy();
      const Vec3 before = thing->object().LocalPosition();  // what it lies in may ask for something
      player.Frames(10);
      EXPECT_LT(Length((thing->object().LocalPosition() - before).xy()), 0.001f) << "it lies still";
      EXPECT_FALSE(Helpers::PointIsOutOfBounds(place)) << place.x << ", " << place.y;
      const auto* leaf = dynamic_cast<PluckObject*>(thing);
      const auto* puzzle = thing->object().GetInParents<ObjectController>();
      const auto* piece = dynamic_cast<const DragObject*>(thing);
      const bool isPlacedForGood = piece && piece->Placed() && !piece->allowReplacement;
      const bool isDone = (leaf && leaf->plucked) || thing->preventSelection || isPlacedForGood ||
                          (puzzle && !puzzle->IsEnabled());  // the next part has begun
      const bool isOutOfReach = CarriesOthers(*thing) || IsBehindDoor(*thing) || WaitsForLastGesture(*thing);
      EXPECT_TRUE((thing->TakesInput() || isDone || isOutOfReach) && !loose.isBeingHeld && !loose.isDropping);
      bool falls = loose.dropType == DragObject::DropType::Bounce || loose.dropType == DragObject::DropType::Physics;
      const auto* containable = dynamic_cast<ContainableObject*>(thing);
      const auto* tool = dynamic_cast<HangingTool*>(thing);
      bool hangs = (tool && tool->ActiveCollisions == HangingTool::All) || (leaf && !isDone);
      bool isHeld = loose.Placed() || hangs || (containable && containable->InContainer());
      if (!falls || isHeld || !loose.wasInteractedWith) continue;
      const bool mayLeanOnOthers = loose.dropType == DragObject::DropType::Physics;
      const LayerMask surfaces = mayLeanOnOthers ? LayerMask::Of({"Surface", "Object"}) : LayerMask::Of({"Surface"});
      const Bounds bounds = thing->collider->WorldBounds();
      EXPECT_TRUE(!Physics::Get().Sweep(*thing->collider, {0, -1}, 0.1f, surfaces).empty() ||
                  !Physics::Get().Ray(bounds.centre.xy(), {0, -1}, bounds.Size().y / 2 + 0.1f, surfaces).empty())
          << "it floats at " << place.x << ", " << place.y;
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Of, EachLevel, testing::ValuesIn(LevelSolution::Levels()),
                         [](const auto& level) { return PlainName(level.param); });

// ---- The list of them

TEST(Campaign, HasMovesForEverySolutionThatItPromises) {
  Player player;
  std::set<std::string> names;
  LevelList entries = player.Manager().levelManager->LevelInterfaces;
  std::ranges::copy(player.Manager().DLCManager->GetAllDLCInterfaces(), std::back_inserter(entries));
  for (LevelInterface* entry : entries) {
    const std::string name = entry->LevelId();
    EXPECT_TRUE(names.insert(name).second) << "two entries are called \"" << name << "\"";
    const SceneObject* level = Content::Get().GetTemplate(entry->ContentKey);
    EXPECT_TRUE(level && level->Get<::Level>()) << "there is no level in " << entry->ContentKey << ".json";
    std::set<std::string> ids;
    for (const LevelSolution& solution : LevelSolution::All())
      if (solution.level == name) ids.insert(solution.id);
    EXPECT_EQ(ids.size(), entry->SolutionCount) << "\"" << name << "\" promises so many solutions: tests/levels/"
                                                << PlainName(name) << "Test.cpp has to state the moves of each";
    if (!entry->IsChapter() && !entry->IsCredits)
      EXPECT_GT(entry->SolutionCount, 0) << "\"" << name << "\" needs its SolutionCount in the catalogue";
    if (entry->IsCredits || !level || !level->Get<::Level>()) continue;
    EXPECT_NE(entry->UnlockedIcon, "") << "\"" << name
                                       << "\" needs an UnlockedIcon in the catalogue: any of its pictures";
    EXPECT_EQ(level->Get<::Level>()->backgroundColor, (Color{0, 0, 0, 0}))
        << "\"" << name
        << "\" says its colour where the level select can't see it: write BackgroundColor in the catalogue";
  }
}

TEST(Campaign, HasALineForEachLevel) {
  Player player;
  for (const std::string& level : LevelsInContent()) EXPECT_NO_THROW(FindLevel(WithoutFolder(level))) << level;
}

TEST(Campaign, HasTheSoundOfItsBeginning) {
  const char* folder = std::getenv("SOUNDS");
  if (!folder || !HasTimeForLongPlays()) GTEST_SKIP();
  Player player;
  SoundRecording recording(folder, "From the title");
  player.Wait(10);
  recording.Note("- Play");
  player.Click(player.At("Play"));
  player.Until("a puzzle", [&] { return player.Level() && !player.Level()->IsChapter(); });
  recording.Note("- " + player.Level()->LevelId());
  player.Wait(20);
  recording.Note("- a closer look");
  for (int notches = 0; notches < 8; ++notches) {
    player.hand.TurnWheel(notches < 4 ? 1 : -1);
    player.Wait(0.25f);
  }
  for (const char* what : {"- a pause", "- and on"}) {
    recording.Note(what);
    player.hand.PressKey("Escape");
    player.Frames(3);
    player.hand.ReleaseKey("Escape");
    player.Wait(8);
  }
}

TEST(Campaign, HasTheSoundOfItsEnd) {
  const char* folder = std::getenv("SOUNDS");
  if (!folder || !HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player({.level = "Credits"});
  SoundRecording recording(folder, "Credits");
  player.SeeCredits();
  recording.Note("- the title");
  player.Wait(8);
}

TEST(Campaign, KeepsWhatComesNextOutOfView) {
  Player player;
  LevelManager& levels = *player.Manager().levelManager;
  for (LevelInterface* entry : levels.AllLevelInterfaces()) {
    levels.levelIndex = entry->LevelIndex;
    levels.StartLevel(0, true, false, entry->IsRandomizable ? 0 : -1);
    player.Frames(5);
    ASSERT_TRUE(player.Level()) << entry->LevelId();
    for (Renderer* part : player.Level()->LevelTransform()->AllInChildren<Renderer>())
      EXPECT_LT(part->WorldBounds().Max().y, -5) << part->object().name << " shows before " << entry->LevelId();
    levels.StopGame(true);
  }
}

}  // namespace
