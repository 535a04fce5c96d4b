#pragma once
#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/Player.h"

// The game as it is played: a table with things on it, and the player's hand above.
struct Table : testing::Test, Player {
  explicit Table(const std::string& tests = "input")  // whose content it is
      : Player({.folder = std::string(CONTENT) + "/../tests/game/" + tests + "/content"}) {
    Until("the level is there", [&] { return Level() && Level()->interactable(); });
    Frames(10);  // until it has announced itself
    EXPECT_EQ(log.errors, std::vector<std::string>());
  }

  GameCursor& cursor() { return *GameCursor::Input(); }
  std::string Held() { return cursor().interactedObj ? cursor().interactedObj->name : "nothing"; }
  Vec2 PixelOf(const char* name) { return OnScreen(At(name)); }

  void PressAt(Vec2 pixel) {
    hand.MoveMouse(pixel);
    hand.PressMouse();
    Frames();
  }
  void Release() {
    hand.ReleaseMouse();
    Frames();
  }
};
