// What lives on the graphics card goes when room is short, and comes back when it is drawn again.
#include "engine/render/Painter.h"
#include "engine/text/TextLayout.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

namespace {

class Writing : public Drawable {
 public:
  SETTINGS(Drawable)
  TextLayout text;
  void Draw(Painter& painter, const Surroundings& around) const override { text.Draw(painter, around.place, 1); }
  void Show(DrawOrder& list, const Surroundings& around) const override {
    list.Add(*this, around, SortingLayer::Default, 0);
  }
};
REGISTER_COMPONENT(Writing)

TEST_F(DrawnScene, ManyBigPicturesTakeTurns) {
  SpritePages& pages = Painter::Get().sprites;
  const std::size_t before = std::exchange(pages.mostBytes, 30 << 20);
  std::vector<SpriteRenderer*> shown;
  for (int i = 0; i < 6; ++i) {  // of 11 MB each
    shown.push_back(&Square({}, i % 2 ? kRed : kGreen));
    shown.back()->sprite = MakeSquare(1500);
    shown.back()->object().SetActive(false);
  }
  for (int round = 0; round < 2; ++round)
    for (int i = 0; i < 6; ++i) {
      shown[i]->object().SetActive(true);
      EXPECT_EQ(Seen({}), i % 2 ? kRed : kGreen) << "round " << round;
      shown[i]->object().SetActive(false);
      EXPECT_LE(pages.Bytes(), std::size_t{45 << 20});
    }
  pages.mostBytes = before;
}

TEST_F(DrawnScene, TextOfEverySizeStaysReadable) {
  Writing& sign = *NewObject("Sign")->Add<Writing>();
  const Vec2 corner{-8, 4.5f};
  sign.object().SetLocalPosition(corner);
  for (int pixels = 60; pixels < 300; pixels += 2) {  // more than fit in memory together
    const float size = static_cast<float>(pixels) / camera.PixelsPerUnit();
    sign.text = TextLayout("■WMQ<b>■WMQ</b>", {.size = size, .color = kRed});
    const Vec2 middle = corner + sign.text.Letters()[0].pen + Vec2{0.45f, 0.35f} * size;
    ASSERT_EQ(Seen(middle), kRed) << pixels;
  }
}

TEST(LevelPictures, AreReadBeforeTheyAreNeededAndGoWithTheirLevel) {
  DrawnScene::CloseScreen();
  Player player({.window = Vec2{320, 180}});
  SpritePages& pages = Painter::Get().sprites;
  LevelManager& levels = *player.Manager().levelManager;
  levels.transitionOutDelay = 1000;  // it stays
  auto expectAllThere = [&](const char* when) {
    for (SpriteRenderer* part : player.Level()->LevelTransform()->AllInChildren<SpriteRenderer>())
      if (part->sprite) EXPECT_TRUE(pages.Find(*part->sprite)) << part->sprite->name << " " << when;
  };
  auto play = [&] {
    levels.StartLevel(1, true, false, -1);
    player.Until("a level", [&] { return player.Level()->TransitionInCompleted(); });
    player.Level()->Level()->solvedSolutionId = "Tidy";
    levels.LevelComplete(*player.Level(), "Tidy");
    player.Until("all is read", [&] { return !pages.IsReading(); });
    levels.NextLevel();
    expectAllThere("as it begins");
    player.Until("the next", [&] { return player.Level()->TransitionInCompleted(); });
    player.Frames(70);
    levels.OnHideLevel();
    player.Frames(70);
    expectAllThere("behind a menu");
    levels.OnShowLevel();
    levels.StopGame(false);
    player.Frames(100);
    return pages.Bytes();
  };
  const std::size_t once = play();
  EXPECT_LT(play(), once * 3 / 2) << "how well they are packed depends on which is read first";
}

}  // namespace
