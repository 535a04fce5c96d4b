#include <cmath>

#include "engine/ui/Toggle.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

namespace {

struct ColourAssist : testing::Test {
  static void SetUpTestSuite() { DrawnScene::CloseScreen(); }
  Player player{{.window = Vec2{640, 360}}};

  // How much lighter one is than the other, from 0 to 1.
  float Contrast(const std::string& picture, const char* one, const char* other) {
    const Pixels seen = player.Look(picture);
    auto lightness = [&](const char* thing) {
      float sum = 0;
      for (int angle = 0; angle < 360; angle += 15) {
        const Color ink = DrawnScene::At(seen, player.At(thing) + HeadingOf(angle).Turned({0.6f, 0}));
        sum += (0.3f * ink.r + 0.59f * ink.g + 0.11f * ink.b) / 24;
      }
      return sum;
    };
    return std::abs(lightness(one) - lightness(other));
  }
  void Switch(bool on) {
    player.Thing("Colour Assist Switch").Get<Toggle>()->SetOn(on);
    player.Frames(2);
  }
};

TEST_F(ColourAssist, ShowsClearerInksInTheMidstOfALevel) {
  player.Begin("Buttons");
  player.Drag("Tomato 4a", {-3.4f, 2});
  const Vec2 place = player.At("Tomato 4a");
  EXPECT_LT(Contrast("colours", "Tomato 2a", "Lagoon 4a"), 0.1f);
  Switch(true);
  EXPECT_GT(Contrast("colours clearer", "Tomato 2a", "Lagoon 4a"), 0.15f);
  EXPECT_EQ(player.At("Tomato 4a"), place) << "what has been done stays";
  Switch(false);
  EXPECT_LT(Contrast("colours again", "Tomato 2a", "Lagoon 4a"), 0.1f);
  EXPECT_EQ(player.log.errors, std::vector<std::string>());
}

}  // namespace
