#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/widgets/ExitGameToTitle.h"
#include "game/menus/widgets/GotoState.h"
#include "tests/OnEvent.h"
#include "tests/flow/Game.h"

static GameStateType StateOf(Game& game) { return game.Manager().GameState->GameStateType(); }

TEST(States, OneChangeAtATimeAndBackToTheLastOne) {
  Game game;
  GameManager& manager = game.Manager();
  manager.SetGameState<Settings_GameState>(std::make_shared<GameStateData>(0.5f));
  manager.SetGameState<Levels_GameState>();
  EXPECT_EQ(StateOf(game), GameStateType::Settings);
  EXPECT_EQ(game.log.infos.back(), "SetGameState rejected: currently transitioning to Settings_GameState");
  game.Frames(29);
  EXPECT_TRUE(manager.IsTransitioning);
  game.Frames(2);
  EXPECT_FALSE(manager.IsTransitioning);

  manager.SetGameState<Settings_GameState>();
  EXPECT_EQ(game.log.warnings, std::vector<std::string>{"SetGameState: Settings_GameState already active"});
  EXPECT_FALSE(manager.IsTransitioning);
  manager.Back();
  EXPECT_EQ(StateOf(game), GameStateType::Title);
}

TEST(States, ContentLeadsToThemByName) {
  Game game;
  game.Play("Blocks");
  Component& door = *NewObject("Door")->Add<GotoState>();
  testing::internal::CaptureStdout();
  door.Call("GoToState", "Setings");
  EXPECT_EQ(testing::internal::GetCapturedStdout(), "'Setings' is not a member of the GameStateType enumeration.\n");
  for (const char* state : {"Menu", "Game"}) door.Call("GoToState", state);
  EXPECT_EQ(game.log.errors.size(), 2u) << "they need the level";
  EXPECT_EQ(game.Title(), "Blocks");
  door.Call("GoToState", "Settings");
  EXPECT_EQ(StateOf(game), GameStateType::Settings);
  EXPECT_EQ(game.Title(), "none");
  game.Until("it is there", [&] { return !game.Manager().IsTransitioning; });
  game.Manager().Back();
  EXPECT_EQ(StateOf(game), GameStateType::Title);
}

TEST(States, ALevelWithoutAPuzzleCanEnd) {
  Game game;
  Component& exit = *NewObject("Exit")->Add<ExitGameToTitle>();
  exit.Call("BackToTitle");
  EXPECT_EQ(StateOf(game), GameStateType::Title) << "nothing runs";
  game.Play("Blocks");
  std::string ended;
  OnEvent<GameEvent_LevelComplete> listen([&](GameEventData& data) { ended = data.SolutionId; });
  exit.Call("BackToTitle");
  EXPECT_EQ(ended, "BackToTitle");
  EXPECT_TRUE(game.Level()->Completed());
}

TEST(States, TheTitleIsAboutTodayAgain) {
  DateTime::SetNow(DateTime(2020, 5, 2));
  Game game;
  game.GoTo<RuzirEdoz_GameState>();
  game.Manager().RuzirEdozManager->ActiveRuzirEdozDate = DateTime(2020, 2, 3);
  game.Frames(2);
  EXPECT_EQ(game.Manager().DailyDateString(), "2020-02-03");
  EXPECT_EQ(game.Manager().RuzirEdozManager->DailyDateString(), "2020-02-03");
  game.GoTo<Title_GameState>();
  game.Frames(1);
  EXPECT_EQ(game.Manager().RuzirEdozManager->DailyDateString(), "2020-05-02");
  DateTime::SetNow({});
}

TEST(States, LosingTheFocusPausesWhatRan) {
  Game game;
  for (bool wasPaused : {false, true}) {
    game.Manager().Pause(wasPaused);
    World::Get().Tell(&Component::FocusChanged, false);
    EXPECT_TRUE(game.Manager().Paused());
    World::Get().Tell(&Component::FocusChanged, true);
    EXPECT_EQ(game.Manager().Paused(), wasPaused);
  }
}

TEST(States, AMenuThatOpensBehindAnotherWindowKeepsThePause) {
  Game game;
  game.Play("Blocks");
  World::Get().Tell(&Component::FocusChanged, false);
  game.GoTo<Menu_GameState>();
  World::Get().Tell(&Component::FocusChanged, true);
  EXPECT_TRUE(game.Manager().Paused());
}

// A menu that covers play waits for its transition in real time, while the level stands still.
TEST(States, AMenuOverPlayOpensAfterItsTransition) {
  Game game;
  game.Play("Blocks");
  game.Manager().menuManager->transitions = {
      {.fromState = GameStateType::Game, .toState = GameStateType::Menu, .outSpeed = 0.4f, .inDelay = 0.1f}};
  game.Manager().SetGameState<Menu_GameState>();
  EXPECT_TRUE(game.Manager().Paused());
  game.Frames(28);
  EXPECT_TRUE(game.Manager().IsTransitioning);
  game.Frames(4);
  EXPECT_FALSE(game.Manager().IsTransitioning);
}

TEST(States, ASolutionReportedDuringAPauseCountsAfterwards) {
  Game game;
  game.Play("Blocks");
  game.Manager().Pause(true);
  game.Place({"Red", "Blue"});
  game.Frames(3);
  EXPECT_FALSE(game.Level()->Completed());
  game.Manager().Pause(false);
  game.Frames(1);
  EXPECT_TRUE(game.Level()->Completed());
}

TEST(States, ASolutionReportedDuringAPauseIsForgottenWithItsLevel) {
  Game game;
  game.Play("Blocks");
  game.Manager().Pause(true);
  game.Place({"Red", "Blue"});
  game.Levels().ResetLevel(false);
  game.Frames(1);
  game.Manager().Pause(false);
  game.Frames(20);
  EXPECT_FALSE(game.Level()->Completed());
  EXPECT_TRUE(game.Level()->interactable());
}
