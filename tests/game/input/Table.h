#pragma once
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/platform/App.h"
#include "engine/render/Camera.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/TestHand.h"

// The game as it is played: a table with things on it, and the player's hand above.
struct Table : testing::Test {
  LogCatcher log;
  App app{"Test", App::Seen::NotAtAll, std::string(CONTENT) + "/../tests/game/input/content"};
  TestHand hand;

  Table() {
    Content::Get().ChangeScene("MainScene");
    for (int i = 0; i < 60 && !(LevelInterface::Active() && LevelInterface::Active()->interactable()); ++i) Frame();
    Frame(10);  // until the level has announced itself
    EXPECT_EQ(log.errors, std::vector<std::string>());
  }
  ~Table() override { SaveSystem::Forget(); }

  void Frame(int count = 1) {
    while (count--) app.Frame(1 / 60.0f);
  }

  GameCursor& cursor() { return *GameCursor::Input(); }
  SceneObject& Thing(const char* name) { return *World::Get().FindObject(name); }
  std::string Held() { return cursor().interactedObj ? cursor().interactedObj->name : "nothing"; }
  Vec2 Pixel(Vec2 world) { return Camera::Main()->WorldToScreen(world); }
  Vec2 PixelOf(const char* name) { return Pixel(Thing(name).Position().xy()); }

  void PressAt(Vec2 pixel) {
    hand.MoveMouse(pixel);
    hand.PressMouse();
    Frame();
  }
  void Release() {
    hand.ReleaseMouse();
    Frame();
  }
};
