/*
 * Plays the small campaign from the title to the credits and breaks it off in many ways: by a
 * restart, a skip, the end of the process or a date that changes. Most tests set levelIndex before
 * entering play so as to pass over the chapter card, and turn the retry menu off where one level
 * has to follow another by itself. A Game built with keepsSave finds the progress of the one
 * before it. The log's errors are compared at the end wherever a change of level could go wrong
 * unseen, and one test also measures memory.
 */
#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include <set>

#include "engine/maths/Random.h"
#include "engine/render/LineRenderer.h"
#include "engine/ui/Label.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/layouts/LevelRandomizer.h"
#include "game/menus/MenuManager.h"
#include "tests/flow/Game.h"

namespace {

// Puts the stamp somewhere.
class StampsRandomizer : public LevelRandomizer {
 public:
  SETTINGS(LevelRandomizer)
  void RandomizeLevel(int randomSeed, int minPaletteColorCount) override {
    // The base comes first because it sets TheRandom by the seed. The stamp's place is drawn after
    // that, so the same seed gives the same place on a restart.
    LevelRandomizer::RandomizeLevel(randomSeed, minPaletteColorCount);
    object().Child("Stamp")->SetLocalPosition({TheRandom.Float(-5, 5), 0});
  }
};
REGISTER_COMPONENT(StampsRandomizer)

static std::vector<std::string> Solutions(const std::string& levelId) {
  // A level without a record gives an empty list, as does a record without solutions.
  std::vector<std::string> found;
  for (const auto& record : SaveSystem::data->levelCompletionData)
    if (record.levelId == levelId)
      for (const auto& solution : record.solutions) found.push_back(solution.solutionId);
  return found;
}

TEST(Play, GoesFromTheTitleThroughACardAndAPuzzleToTheNextLevel) {
  Game game;
  EXPECT_EQ(game.Manager().GameState->GameStateType(), GameStateType::Title);
  game.GoTo<Gameplay_GameState>();
  game.Until("the card", [&] { return game.Title() == "Start" && game.Level()->Completed(); });  // by itself
  auto text = [&](const char* name) { return World::Get().FindObject(name)->Get<Label>(); };
  auto line = [&] { return World::Get().FindObject("Line")->Get<LineRenderer>()->points[1].x; };
  EXPECT_EQ(text("Title")->text, "Small things");
  EXPECT_EQ(text("Number")->text, "Chapter 1");
  game.Frames(8);
  EXPECT_NEAR(line(), text("Title")->TextSize().x, 0.01f);
  game.Await("Blocks");

  game.Place({"Red"});
  EXPECT_FALSE(game.Level()->Completed());
  game.Place({"Blue"});
  EXPECT_TRUE(game.Level()->Completed());
  EXPECT_EQ(Solutions("Blocks"), std::vector<std::string>{"GenericLevelObjects_0"});
  EXPECT_TRUE(game.Levels().GetLevelInterface("Pencils")->IsUnlocked());

  game.GoTo<Gameplay_GameState>();  // as long as the retry screen is offered, play is that
  EXPECT_EQ(game.Manager().GameState->GameStateType(), GameStateType::Retry);
  // In two seconds the retry screen must not move on by itself; the next level comes only when
  // GoOn has told play to proceed.
  game.Frames(120);
  EXPECT_EQ(game.Title(), "Blocks");
  game.GoOn();
  game.Await("Pencils");
  EXPECT_EQ(game.log.errors, std::vector<std::string>());
}

TEST(Play, GoesOnAfterTheProcessHasEnded) {
  { Game aNewPlayer; }
  for (const char* title : {"Blocks", "Pencils", "Stamps", "End"}) {  // each is solved, and the game is gone
    Game game({.keepsSave = true});
    // From here the level has to be found from the save. Play then waits for the title, so
    // "Pencils" is reached only if the solution of "Blocks" outlived the game before.
    game.Levels().SetStartLevel("");
    game.Play(title);
    game.Place({"Red", "Blue", "Long", "Stamp"});
  }
  Game game({.keepsSave = true});
  EXPECT_EQ(Solutions("Pencils"), std::vector<std::string>{"Down"});
  EXPECT_EQ(game.Levels().GetLevelInterface("Pencils")->SolutionsFoundCount(), 1);
}

TEST(Play, CanBeRestartedSkippedAndLeft) {
  Game game;
  game.Play("Blocks");
  game.Place({"Red"});
  game.GoTo<Menu_GameState>();
  EXPECT_TRUE(game.Manager().Paused());
  game.Until("waiting", [&] { return !game.Manager().IsTransitioning; });
  game.Manager().ResetLevel();
  EXPECT_TRUE(game.Level()->interactable());  // at once, without a slide
  EXPECT_EQ(game.Level()->GetPlacedObjectsCount(), 0);
  game.Frames(30);
  EXPECT_FALSE(game.Manager().Paused());

  game.Skip();
  EXPECT_TRUE(game.Level()->Skipped());
  game.Await("Pencils");
  EXPECT_TRUE(game.Levels().GetLevelInterface("Blocks")->GetLevelCompletionData()->skipped);

  game.Levels().GoToState(GameStateType::Title);
  EXPECT_FALSE(game.Level());
  EXPECT_FALSE(game.Manager().Paused());
  // Blocks was skipped and not solved, yet play has to resume after it.
  game.Levels().SetStartLevel("");
  game.Play("Pencils");
}

TEST(Play, CanBeRestartedOrLeftAtAnyMoment) {
  // The frame at which the level is solved. At moment 12 it has run for 13 frames and is unsolved;
  // at moment 45 it is solved after 31 frames and has 15 more to slide out.
  constexpr int kSolved = 30;
  for (int moment = 0; moment < 60; moment += 3) {  // while it slides in, is played, and slides out
    SCOPED_TRACE(moment);
    Game game;
    SaveSystem::data->playerPrefs.showRetryMenu = false;
    game.Levels().levelIndex = 1;
    game.GoTo<Gameplay_GameState>();
    game.Frames(std::min(moment, kSolved) + 1);
    if (moment >= kSolved) game.Place({"Red", "Blue"});
    game.Frames(std::max(moment - kSolved, 0));

    // Twice in a row, so that the second restart meets a level that has only just been made.
    for (int i = 0; i < 2; ++i) game.Manager().ResetLevel();
    game.Frames(60);
    EXPECT_EQ(game.Title(), "Blocks");
    EXPECT_TRUE(game.Level()->interactable() && game.Level()->TransitionInCompleted());

    game.Place({"Red", "Blue"});
    // The same moment once more, now counted from the solution, so the level is left between 0 and
    // 57 frames after it was won.
    game.Frames(moment);
    game.Levels().GoToState(GameStateType::Title);
    game.Frames(60);
    EXPECT_FALSE(game.Level());
    game.Levels().SetStartLevel("");  // what is solved is solved
    game.Play("Pencils");
    EXPECT_EQ(game.log.errors, std::vector<std::string>());
  }
}

TEST(Play, ALevelSolvedOnItsWayInTakesNoMoreInputAndLeaves) {
  Game game;
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  game.Levels().levelIndex = 1;
  game.GoTo<Gameplay_GameState>();
  game.Frames(12);
  EXPECT_TRUE(game.Level()->IsTransitioning());
  game.Place({"Red", "Blue"});
  // Asked again and again until the title changes: at no such moment may the solved level take
  // input, and the next one must not take it either when it first appears.
  game.Until("the next level", [&] {
    EXPECT_FALSE(game.Level()->interactable());
    return game.Title() == "Pencils";
  });
}

TEST(Play, TheTitleFollowsTheLastLevelAlsoWhenThePlayerIsJustComingBackToIt) {
  Game game;
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  // The return from the menu is given a delay, so that it is still under way when the finished
  // level calls for the title.
  game.Manager().menuManager->transitions = {
      {.fromState = GameStateType::Menu, .toState = GameStateType::Game, .inDelay = 1}};
  game.Levels().levelIndex = 4;
  game.Play("End");
  game.Levels().LevelComplete(*game.Level(), "BackToTitle");
  game.GoTo<Menu_GameState>();
  game.GoTo<Gameplay_GameState>();
  game.Frames(90);
  EXPECT_EQ(game.Manager().GameState->GameStateType(), GameStateType::Title);
  EXPECT_FALSE(game.Level());
}

TEST(Play, APuzzleOfTheDayKeepsItsArrangementWhenRestarted) {
  Game game;
  RuzirEdozDetails day{.levelIndex = 3, .levelRandomSeed = 77};
  game.GoTo<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
  game.Await("Stamps");
  auto place = [&] { return game.Level()->Level()->object().Child("Stamp")->LocalPosition().x; };
  float first = place();
  EXPECT_NE(first, 0);
  EXPECT_TRUE(game.Level()->IsRuzirEdoz());
  // Disturbs the shared random. The stamp must find its place again from the day's seed of 77 and
  // not from whatever state the random is in.
  TheRandom = Random(1);
  game.Levels().ResetLevel(false);
  EXPECT_EQ(place(), first);
  game.Frames(1);

  game.Place({"Stamp"});
  game.Until("the daily menu", [&] { return game.Manager().GameState->GameStateType() == GameStateType::RuzirEdoz; });
  EXPECT_FALSE(game.Level());
  EXPECT_EQ(Solutions("Stamps"), std::vector<std::string>());  // the campaign's record is not the day's
}

TEST(Play, ShufflePlayGivesEveryLevelOnceInEachRound) {
  Game game;
  for (const char* id : {"Blocks", "Pencils", "Stamps"})
    SaveSystem::data->SaveLevelData(*game.Levels().GetLevelInterface(id), "");
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  auto shuffle = std::make_shared<Gameplay_GameStateData>();
  shuffle->SetShuffleLevels(true);
  game.GoTo<Gameplay_GameState>(shuffle);
  for (int round = 0; round < 3; ++round) {
    // Three levels are drawn in a round, so three different titles mean that none came twice. The
    // set is new in each round, as levels may return in the next.
    std::set<std::string> played;
    for (int i = 0; i < 3; ++i) {
      game.Until("the next level", [&] { return game.Level() && game.Level()->interactable(); });
      played.insert(game.Title());
      game.Place({"Red", "Blue", "Long", "Stamp"});
      // The solved level is completed; this turns false when another has taken its place, so one
      // level isn't counted twice.
      game.Until("leaving", [&] { return !game.Level()->Completed(); });
    }
    EXPECT_EQ(played.size(), 3u) << "round " << round;
  }
}

TEST(Play, ALevelThatCantBeLoadedLeadsToTheTitle) {
  Game game;
  game.Levels().levelIndex = 11;
  game.GoTo<Gameplay_GameState>();
  game.Until("the title", [&] { return game.Manager().GameState->GameStateType() == GameStateType::Title; });
  // The test must stop here if there is no error, because the next line reads the first one.
  ASSERT_EQ(game.log.errors.size(), 1u);
  EXPECT_NE(game.log.errors[0].find("no such thing"), std::string::npos) << game.log.errors[0];
}

// AddressSanitizer brings its own allocator, whose memory mallinfo2 doesn't count, so each build
// asks the one it uses.
static std::size_t AllocatedBytes() {
#if __has_feature(address_sanitizer)
  return __sanitizer_get_current_allocated_bytes();
#else
  return mallinfo2().uordblks;
#endif
}

TEST(Play, AHundredStartsAndStopsLeaveNothingBehind) {
  Game game;
  auto round = [&] {
    game.Levels().StartLevel(1, true, false, -1);
    game.Await("Blocks");
    game.Place({"Red"});
    game.Levels().StopGame(false);
    game.Frames(2);
  };
  game.Play("Blocks");
  // The first rounds fill caches and let containers grow, which is no leak. Only what the hundred
  // rounds after them add is measured.
  for (int i = 0; i < 10; ++i) round();
  game.log.infos.clear();
  const std::size_t objects = World::Get().Scene().Tree().size();
  const std::size_t bytes = AllocatedBytes();
  // The log is emptied after each round, since its growing list of messages would count as memory
  // left behind.
  for (int i = 0; i < 100; ++i) round(), game.log.infos.clear();
  EXPECT_EQ(World::Get().Scene().Tree().size(), objects);
  // Over 100 rounds this allows 40 bytes a round, so even a small object left behind each time
  // would be noticed.
  EXPECT_LT(AllocatedBytes(), bytes + 4000);
}

TEST(Play, ASolutionAfterMidnightBelongsToTheDayThatWasPlayed) {
  DateTime::SetNow(DateTime(2020, 5, 1, 23, 59, 50));
  {
    Game game;
    game.GoTo<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(*game.Manager().RuzirEdoz()));
    game.Await("Lantern");
    // Midnight passes while the puzzle is open. The game then offers the puzzle of the new day,
    // but the solution has to go to the first of May and leave the second open.
    DateTime::SetNow(DateTime(2020, 5, 2, 0, 0, 10));
    game.Frames(2);
    EXPECT_EQ(game.Manager().RuzirEdoz()->dateString, "2020-05-02");
    game.Place({"Red", "Blue"});
    EXPECT_FALSE(game.Manager().IsRuzirEdozComplete());
    EXPECT_TRUE(game.Manager().RuzirEdozManager->GetRuzirEdozHistoryAtDate("2020-05-01")->IsComplete());
  }
  DateTime::SetNow({});
}

}  // namespace
