#include "game/answers/Answers.h"
#include "game/mechanics/sliding/PanObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Until the strip fits, as somebody does who sees it: what one pull misses, the next one brings.
Move Fit(std::string strip, int solution = 0) {
  return [=](LevelPlayer& player) {
    auto& sliding = *player.Thing(strip).Get<PanObject>();
    constexpr float reach = 4;  // of one pull, in units
    for (int pulls = 0; pulls < 5 && !sliding.Placed(); ++pulls) {
      const float around = sliding.panOffset.y - sliding.solutionOffsets[solution].y;
      const float way = (around - Round(around)) * sliding.PanTileSize().y;
      player.Try(strip, player.At(strip) + Vec2{0, Clamp(way, -reach, reach)});
    }
  };
}

const LevelSolution s_wings{
    "Wallpaper", "Pannables_0", {Fit("Garden Strip"), Fit("Sea Strip"), Fit("Night Strip"), Fit("Forest Strip")}};
const LevelSolution s_antlers{
    "Wallpaper", "Pannables_1", {Fit("Forest Strip", 1), Fit("Night Strip"), Fit("Sea Strip"), Fit("Garden Strip")}};

TEST(Wallpaper, APrintIsInItsColoursWhereItMeetsWhatItBelongsTo) {
  LevelPlayer player("Wallpaper");
  auto isColoured = [&](const char* print) { return player.Thing(print).Child("Picture")->IsActive(); };
  player.Point({-6, 2});
  player.Press();
  player.Point({-6, -1.2f});
  player.Frames(2);
  EXPECT_TRUE(isColoured("Poppy")) << "still in the hand, and a little too high";
  EXPECT_NEAR(player.At("Poppy").y, -0.96f, 0.05f);
  player.Point({-6, -4});
  player.Frames(2);
  EXPECT_FALSE(isColoured("Poppy")) << "it has gone past its pot";
  player.Release();
  player.Drag("Frame", player.At("Frame") + Vec2{0, 3.3f});
  player.Wait(0.5f);
  EXPECT_TRUE(isColoured("Ship")) << "the strip comes along with what hangs before it";
  EXPECT_NEAR(player.At("Ship").y, player.At("Frame").y, 0.01f) << "and has gone the rest by itself";
}

TEST(Wallpaper, TheCatFliesAsLongAsItHasWings) {
  LevelPlayer player("Wallpaper");
  auto flies = [&] {
    player.Wait(1);
    return player.Thing("Flyer").IsActive();
  };
  Fit("Forest Strip", 1)(player);
  EXPECT_FALSE(flies()) << "these are antlers";
  player.Try("Forest Strip", {-2.2f, -2});
  Fit("Forest Strip")(player);
  EXPECT_TRUE(flies());
  player.Try("Forest Strip", {-2.2f, 1});
  EXPECT_FALSE(flies());
  Fit("Forest Strip")(player);
  player.Try("Forest Strip", player.At("Forest Strip") - Vec2{0, 2});
  EXPECT_TRUE(flies()) << "they lay at its back, where it lies: they have gone up with it";
}

TEST(Wallpaper, AWhaleDoesNotHoldInTheFrame) {
  LevelPlayer player("Wallpaper");
  auto& sea = *player.Thing("Sea Strip").Get<PanObject>();
  const auto rattles = [&] { return player.Thing("Frame").Get<Answers>()->IsMoving(); };
  player.Wait(4);
  EXPECT_FALSE(rattles());
  player.Try("Sea Strip", {6.8f, -2.8f});
  player.Try("Sea Strip", {6.8f, (sea.panOffset.y - 0.936f) * sea.PanTileSize().y});
  player.Until("the frame rattles", rattles, 1.5f);
}

TEST(Wallpaper, TheCatThinksOfWhatTheStripCouldOfferThatWasMovedLastOrIsLeft) {
  LevelPlayer player("Wallpaper");
  const auto thinks = [&] { return player.Thing("Bubble").LocalScale().x > 0.9f; };
  for (const char* strip : {"Forest Strip", "Night Strip", "Sea Strip"}) Fit(strip)(player);
  player.Until("it thinks of the last one", thinks, 6);
  EXPECT_TRUE(player.Thing("Whole Pot").IsActive());
  player.Try("Night Strip", {2.6f, 1.4f});
  player.Wait(1);
  player.Until("it thinks", thinks);
  EXPECT_TRUE(player.Thing("Whole Board").IsActive());
  EXPECT_FALSE(player.Thing("Whole Pot").IsActive());
}

TEST(Wallpaper, TheCatThinksOfAStripLeftWrongThoughTheLastOneFits) {
  LevelPlayer player("Wallpaper");
  player.Try("Night Strip", {2.6f, 1.4f});
  Fit("Sea Strip")(player);
  player.Until("it thinks", [&] { return player.Thing("Bubble").LocalScale().x > 0.9f; });
  EXPECT_TRUE(player.Thing("Whole Board").IsActive());
}

}  // namespace
