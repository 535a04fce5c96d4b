#pragma once
#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/text/Fonts.h"

// A world seen through a camera on black, of which tests read back what a player would see.
struct DrawnScene : testing::Test {
  static constexpr Color kRed{1, 0, 0}, kGreen{0, 1, 0}, kBlue{0, 0, 1}, kBlack{0, 0, 0};

  World world;
  Content content{std::string(CONTENT) + "/../tests/drawn/content"};
  Fonts fonts;
  DrawOrder order;
  Camera& camera = *NewObject("Camera")->Add<Camera>();

  explicit DrawnScene(int width = 960, int height = 540);  // pixels
  static void OpenScreen(int width, int height);           // it stays open
  static void CloseScreen();                               // for tests with a window of their own

  // A plain square, one unit wide.
  SpriteRenderer& Square(Vec2 at, Color color, int sortingOrder = 0, SceneObject* parent = nullptr);
  static Asset<Sprite> MakeSquare(int pixels = 64);

  Pixels Draw();  // the next frame
  static Color At(const Pixels& shown, Vec2 point);
  Color Seen(Vec2 point) { return At(Draw(), point); }
};
