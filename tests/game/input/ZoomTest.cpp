#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameStates.h"
#include "game/input/PixelPerfect.h"
#include "game/input/ResizeCanvasToWorldspace.h"
#include "game/input/ZoomManager.h"
#include "game/interludes/cat/CatGrab.h"
#include "tests/game/input/Table.h"

namespace {

struct Zoom : Table {
  ZoomManager& zoom = *ZoomManager::Instance();
  Camera& camera = *Camera::Main();

  void TurnWheel(float notches) {
    hand.TurnWheel(notches);
    Frames();
  }
  void ExpectWholeView(const char* when) {
    EXPECT_FALSE(zoom.IsZoomed()) << when;
    EXPECT_EQ(camera.At(), Vec2()) << when;
  }
};

TEST_F(Zoom, TheWheelLooksCloserAtWhatLiesUnderTheHand) {
  hand.MoveMouse(OnScreen({4, 2}));
  Frames();
  TurnWheel(0.05f);
  ExpectWholeView("hardly a push");
  TurnWheel(1);
  EXPECT_FLOAT_EQ(camera.halfHeight, 4.5f);
  EXPECT_EQ(cursor().cursorWorldPos, (Vec2{4, 2}));
  for (int i = 0; i < 10; ++i) TurnWheel(1);
  EXPECT_FLOAT_EQ(camera.halfHeight, 3);
  EXPECT_EQ(cursor().cursorWorldPos, (Vec2{4, 2}));
  TurnWheel(-10);
  ExpectWholeView("turned back");
}

TEST_F(Zoom, KeysAndTriggersLookCloserLittleByLittle) {
  hand.PressKey("=");
  Frames(5);
  hand.ReleaseKey("=");
  EXPECT_NEAR(camera.halfHeight, 4.5f, 0.01f) << "a short press is a notch of the wheel";
  hand.PlugIn();
  hand.Push("lefttrigger", 1);
  Frames(5);
  EXPECT_NEAR(camera.halfHeight, 4.75f, 0.01f);
  Frames(5);
  ExpectWholeView("and back");
}

TEST_F(Zoom, WhatIsHeldStaysUnderTheHand) {
  SceneObject& book = Thing("Book");
  PressAt(PixelOf("Book") + Vec2{20, 30});
  Vec2 grip = book.Position().xy() - cursor().cursorWorldPos;
  for (int i = 0; i < 3; ++i) {
    TurnWheel(1);
    EXPECT_EQ(book.Position().xy() - cursor().cursorWorldPos, grip);
  }
  hand.MoveMouse({1900, 500});  // the view moves on at its edge
  Frames();
  for (int i = 0; i < 10; ++i) {
    float before = camera.At().x;
    Frames();
    EXPECT_NEAR(camera.At().x - before, 5 / 60.0f, 1e-4f);
    EXPECT_EQ(book.Position().xy() - cursor().cursorWorldPos, grip);
    EXPECT_EQ(cursor().object().Position().xy(), cursor().cursorWorldPos);
  }
  Frames(200);
  EXPECT_NEAR(camera.View().max.x, 8.8889f, 1e-3f) << "as far as the play area goes";
}

TEST_F(Zoom, TwoFingersPinchAndMoveTheView) {
  Vec2 left = OnScreen({1, 1}), right = OnScreen({3, 1});
  hand.Touch(left, 0);
  hand.Touch(right, 1);
  Frames(2);
  Vec2 between = camera.ScreenToWorld(Lerp(left, right, 0.5f));
  for (int i = 0; i < 5; ++i) {
    left.x -= 10, right.x += 10;
    hand.Slide(left, 0);
    hand.Slide(right, 1);
    Frames();
  }
  EXPECT_NEAR(camera.halfHeight, 4.5f, 1e-4f);  // 100 pixels
  EXPECT_LT(Length(camera.ScreenToWorld(Lerp(left, right, 0.5f)) - between), 0.01f);

  Vec2 under = camera.ScreenToWorld(left);
  for (int i = 0; i < 20; ++i) {
    if (i < 5) left.x -= 8, right.x -= 8;
    hand.Slide(left, 0);
    hand.Slide(right, 1);
    Frames();
  }
  EXPECT_LT(Length(camera.ScreenToWorld(left) - under), 0.1f) << "the fingers take the view along";
}

TEST_F(Zoom, TheViewRestsUnderTheFingerThatIsLeftOfTwo) {
  for (int lifted : {0, 1}) {
    Vec2 at[] = {OnScreen({1, 1}), OnScreen({3, 1})};
    for (int finger : {0, 1}) hand.Touch(at[finger], finger);
    Frames(2);
    for (int i = 0; i < 10; ++i) {
      at[0].x -= 10, at[1].x += 10;
      for (int finger : {0, 1}) hand.Slide(at[finger], finger);
      Frames();
    }
    ASSERT_TRUE(zoom.IsZoomed());
    const Vec2 view = camera.At();
    hand.Lift(at[lifted], lifted);
    Frames(12);
    EXPECT_LT(Length(camera.At() - view), 0.001f) << lifted;
    const Vec2 under = camera.ScreenToWorld(at[1 - lifted]);
    hand.Slide(at[1 - lifted] += Vec2{0, 40}, 1 - lifted);
    Frames(20);
    EXPECT_LT(Length(camera.ScreenToWorld(at[1 - lifted]) - under), 0.01f) << "it takes the view along";
    hand.Lift(at[1 - lifted], 1 - lifted);
    Frames(5);
    zoom.ZoomingIsRestrictedRestoreView(true);
  }
}

TEST_F(Zoom, APressThatWasForAThingNeverDragsTheView) {
  hand.MoveMouse(PixelOf("Bell"));
  Frames();
  for (int i = 0; i < 4; ++i) TurnWheel(1);
  PressAt(PixelOf("Bell"));
  ASSERT_EQ(Held(), "Bell");
  Frames(20);
  ASSERT_EQ(Held(), "nothing") << "it lets go by itself";
  const Vec2 view = camera.At();
  hand.MoveMouse(PixelOf("Bell") + Vec2{-150, -100});
  Frames(20);
  EXPECT_EQ(camera.At(), view);
}

TEST_F(Zoom, AllRestsWhenTheMouseLeavesTheWindow) {
  for (int i = 0; i < 4; ++i) TurnWheel(1);
  hand.MoveMouse({1915, 500});
  Frames(5);
  hand.LeaveWindow();
  Frames(2);
  const Vec2 view = camera.At();
  Frames(20);
  EXPECT_EQ(camera.At(), view);
  EXPECT_FALSE(cursor().cursorActive());
  hand.MoveMouse({900, 500});
  Frames(2);
  EXPECT_TRUE(cursor().cursorActive());
}

TEST_F(Zoom, AnEmptyHandDragsTheView) {
  hand.MoveMouse(OnScreen({0, -1}));
  Frames();
  for (int i = 0; i < 4; ++i) TurnWheel(1);
  PressAt(OnScreen({0, -1}));
  ASSERT_EQ(Held(), "nothing");
  hand.MoveMouse(OnScreen({-1, -1}));
  Frames(20);
  EXPECT_LT(Length(cursor().cursorWorldPos - Vec2{0, -1}), 0.01f);
  EXPECT_TRUE(zoom.IsPanned());

  Vec2 view = camera.At();
  cursor().isHoldingObject = true;  // a knob is turned
  hand.MoveMouse(OnScreen({1, -1}));
  Frames();
  EXPECT_EQ(camera.At(), view);
}

TEST_F(Zoom, ComesAndGoesWithTheLevel) {
  auto lookCloser = [this] {
    hand.MoveMouse(OnScreen({0, 0}));
    TurnWheel(1);
    return zoom.IsZoomed();
  };
  LevelInterface* level = LevelInterface::Active();
  EXPECT_TRUE(lookCloser());
  GameManager::Instance()->SetGameState<Menu_GameState>();
  Frames();
  ExpectWholeView("in a menu");
  while (GameManager::Instance()->IsTransitioning) Frames();
  GameManager::Instance()->SetGameState<Gameplay_GameState>();
  Frames(30);

  EXPECT_TRUE(lookCloser());
  auto* grab = NewObject("Grab")->Add<CatGrab>();
  GameEventManager::AddGameEvent<GameEvent_InterludeStart>({.Interlude = grab});
  EXPECT_TRUE(lookCloser()) << "the cat's grab is part of the game";
  GameEventManager::AddGameEvent<GameEvent_InterludeStart>();
  Frames(20);
  ExpectWholeView("in an interlude");
  EXPECT_FALSE(lookCloser());
  GameEventManager::AddGameEvent<GameEvent_LevelSkipped>();
  GameEventManager::AddGameEvent<GameEvent_InterludeEnd>();
  EXPECT_FALSE(lookCloser()) << "the level is over";

  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = level});
  EXPECT_TRUE(lookCloser());
  GameEventManager::AddGameEvent<GameEvent_LevelExited>();
  Frames(3);
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = level});
  ExpectWholeView("which was still on its way back");
  EXPECT_EQ(camera.object().Position().z, -1000);
  EXPECT_EQ(zoom.GetCameraDefaultPos(), Vec2());

  zoom.LevelsThatCannotZoom = {level};
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = level});
  GameEventManager::AddGameEvent<GameEvent_InterludeEnd>();
  EXPECT_FALSE(lookCloser());
}

TEST_F(Zoom, OtherScenesFitTheCameraInTheirOwnWays) {
  NewObject("Fixed")->Add<PixelPerfect>();
  for (Vec2 size : {Vec2{2560, 1440}, Vec2{1024, 768}}) {
    Camera::screen = size;
    Frames();
    EXPECT_FLOAT_EQ(camera.PixelsPerUnit(), 100);
  }
  Camera::screen = Camera::kFixedPixels;

  SceneObject& canvas = *NewObject("Canvas");
  auto& rect = *canvas.Add<RectTransform>();
  canvas.Add<ResizeCanvasToWorldspace>();
  EXPECT_EQ(rect.Size(), (Vec2{16000 / 9.0f, 1000}));
}

}  // namespace
