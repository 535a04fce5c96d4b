#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/followers/TrackObject.h"
#include "game/events/GameEventManager.h"
#include "game/interludes/cat/CatGrab.h"
#include "tests/flow/Game.h"

namespace {

// "Blocks" with a ball near the left edge, which the cat wants.
struct CatGrabs : testing::Test {
  Game game;
  CatGrab& paw = *NewObject("Paw", Content::Get().GetTemplate("blocks"))->Add<CatGrab>();

  CatGrabs() {
    SaveSystem::data->playerPrefs.showRetryMenu = false;
    SceneObject* level = &*paw.object().Parent();
    paw.triggerEvent = Interlude::TriggerEvent::LevelTransitionInComplete;
    paw.catArm = NewObject("Arm", &paw.object())->Add<SpriteRenderer>();
    paw.catArm->object().Add<BoxCollider>();
    paw.grabType = CatGrab::GrabType::Object;
    paw.grabIntervals = {{2, 2}, {5, 5}, {9, 9}};
    paw.grabSlowdown = paw.extraSecsForJoystick = 0;
    auto* ball = NewObject("Ball", level)->Add<BoxCollider>();
    ball->object().SetLocalPosition({-7, 0});
    paw.grabObjects = {ball};
    paw.grabPoints = {NewObject("Corner", level)};
    paw.grabPoints[0]->SetLocalPosition({-7, 0});
  }
  void Play() {
    game.Levels().levelIndex = 1;
    game.GoTo<Gameplay_GameState>();
    game.Until("Blocks", [&] { return game.Title() == "Blocks" && game.Level()->TransitionInCompleted(); });
  }
  CatGrab& Paw() { return *game.Thing("Paw").Get<CatGrab>(); }
  void Tap() { GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.SceneObject = &game.Thing("Arm")}); }
  void AwaitHold(int attempt) {
    game.Until("its hold", [&] { return Paw().numGrabAttempts == attempt && Paw().isGrabbing; });
  }
};

TEST_F(CatGrabs, ItReachesFromEdgesThatAreNeitherFarNorTooNear) {
  Play();
  for (auto [point, edges] : {std::pair{Vec2{-7, 0}, 1u}, {Vec2{0, 0}, 0u}, {Vec2{-8.6f, 0}, 0u}, {Vec2{-7, -4}, 2u}})
    EXPECT_EQ(Paw().EdgesWithinReachOfPoint(point).size(), edges) << point.x << ", " << point.y;
}

TEST_F(CatGrabs, ItWaitsByTheLevelsScore) {
  Play();
  for (auto [score, seconds] : {std::pair{0, 2}, {1, 2}, {2, 5}, {5, 9}}) {
    game.Level()->Level()->score = score;
    EXPECT_EQ(Paw().GrabIntervalTime(), seconds) << score;
  }
}

TEST_F(CatGrabs, ItStealsTheBallUnlessSomebodyTapsIt) {
  paw.clickToCancel = true;
  paw.pullSpeed = 1;
  Play();
  AwaitHold(1);
  Tap();
  game.Until("its way out", [&] { return !Paw().grabInProgress(); });
  EXPECT_LT(game.At("Ball").x, -10) << "the first time it doesn't listen";
  EXPECT_FALSE(game.Thing("Ball").Get<TrackObject>());

  game.Thing("Ball").SetPosition({-7, 0});
  AwaitHold(2);
  Tap();
  const Vec2 left = game.At("Ball");
  game.Until("its way out", [&] { return !Paw().grabInProgress(); });
  EXPECT_EQ(game.At("Ball"), left);
  EXPECT_FALSE(Paw().catArm->IsEnabled());
  game.Thing("Ball").SetPosition({-7, 0});
  AwaitHold(3);
}

TEST_F(CatGrabs, ItGivesTheInputBackWhenThereIsNothingToTakeOrItHasHadEnough) {
  for (bool hasHadEnough : {false, true}) {
    paw.maxGrabAttempts = hasHadEnough ? 0 : -1;
    if (!hasHadEnough) paw.grabPoints[0]->SetLocalPosition({0, 0});
    Play();
    game.Until("the end of its visit", [&] { return Paw().eventDidTrigger; });
    game.Frames(2);
    EXPECT_TRUE(game.Level()->interactable());
    EXPECT_EQ(Paw().numGrabAttempts, 0);
    paw.grabPoints[0]->SetLocalPosition({-7, 0});
    game.Levels().GoToState(GameStateType::Title);
    game.Frames(60);
  }
}

TEST_F(CatGrabs, ALevelCanBeWonLeftOrRestartedWhateverItDoes) {
  paw.deactivateLevelOnInterlude = false;
  for (int tenths = 8; tenths < 30; tenths += 3) {  // from before it reaches in until after it is gone
    SCOPED_TRACE(tenths);
    Play();
    game.Frames(6 * tenths);
    game.Levels().ResetLevel(false);
    game.Frames(6 * tenths);
    const Vec2 place = game.At("Paw");
    game.Manager().Pause(true);
    game.Frames(60);
    EXPECT_EQ(game.At("Paw"), place) << "time stands still for the cat too";
    game.Manager().Pause(false);
    game.Place({"Red", "Blue"});
    game.Until("the end", [&] { return game.Title() != "Blocks" || game.Level()->Completed(); });
    game.Frames(tenths);
    game.Levels().GoToState(GameStateType::Title);
    game.Frames(60);
  }
  EXPECT_EQ(game.log.errors, std::vector<std::string>());
}

}  // namespace
