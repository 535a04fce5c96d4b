#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/Candle.h"
#include "game/levels/power_cut/Match.h"
#include "game/levels/power_cut/Wick.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Evening {
  LevelPlayer& player;
  const Candle& Of(const std::string& holder) const { return *player.Thing(holder).Get<Candle>(); }
  const Match& TheMatch() const { return *player.Thing("Match").Get<Match>(); }

  // The match goes past the others below their wicks. Then it is taken again and again until it has that flame.
  void Light(const std::string& holder, FlameType flame) const {
    const Vec2 headFromHand{-0.3f, 1.45f};  // as it lies in the hand
    player.Try("Match", {Of(holder).Body->object().Position().x, -4.5f});
    for (int tries = 0; tries < 3 && Of(holder).Flame->FlameType != flame; ++tries) {
      player.Wait(1);  // until the match has fallen over
      player.Try("Match", Of(holder).Wick->object().Position().xy() - headFromHand);
    }
    EXPECT_EQ(Of(holder).Flame->FlameType, flame) << holder;
  }

  void BringTo(const std::string& holder, float height) const {
    const Candle& candle = Of(holder);
    const bool isTooHigh = candle.WickHeight() > height;
    if (std::abs(candle.WickHeight() - height) < 0.06f) return;
    height += isTooHigh ? 0.05f : -0.05f;  // it burns on until the hand is there
    Light(holder, isTooHigh ? FlameType::Normal : FlameType::Magic);
    player.Until(
        "it is as high as it should be", [&] { return isTooHigh == (candle.WickHeight() <= height); }, 40);
    if (candle.IsLit()) player.Touch(holder);
  }
};

// In that order, so that the way to the next one leads past none that is low.
std::vector<Move> WithWicksAt(const std::vector<std::pair<std::string, float>>& heights) {
  std::vector<Move> moves;
  for (const auto& [holder, height] : heights)
    moves.push_back([=](LevelPlayer& player) { Evening{player}.BringTo(holder, height); });
  return moves;
}

const LevelSolution s_level{
    "Power Cut", "CandlesObjectController_0",
    WithWicksAt({{"Flowerpot", -0.5f}, {"Egg Cup", -0.5f}, {"Jar", -0.5f}, {"Shoe", -0.5f}, {"Bottle", -0.5f}})};
const LevelSolution s_upstairs{
    "Power Cut", "CandlesObjectController_1",
    WithWicksAt({{"Flowerpot", 1}, {"Shoe", 0.25f}, {"Bottle", -0.5f}, {"Jar", -1.25f}, {"Egg Cup", -2}})};

TEST(PowerCut, StairsMayGoDownAsWell) {
  LevelPlayer player("Power Cut");
  for (const Move& move :
       WithWicksAt({{"Egg Cup", 0.95f}, {"Jar", 0.25f}, {"Bottle", -0.5f}, {"Shoe", -1.2f}, {"Flowerpot", -1.9f}}))
    move(player);
  EXPECT_EQ(player.Solution(), s_upstairs.id);
}

TEST(PowerCut, AMatchBurnsInTurnsUntilItLiesOnTheSill) {
  LevelPlayer player("Power Cut");
  const Match& match = *player.Thing("Match").Get<Match>();
  for (const FlameType flame : {FlameType::Normal, FlameType::Magic, FlameType::Normal}) {
    player.Point(player.At("Match"));
    player.Press();
    player.Point({-1.5f, -2});
    EXPECT_EQ(match.FlameType(), flame);
    player.Release();
    player.Wait(2);
    EXPECT_FALSE(match.IsLit() || match.isDropping);
    EXPECT_EQ(match.Color, flame == FlameType::Normal ? MatchColor::White : MatchColor::Black) << "what comes next";
  }
}

TEST(PowerCut, AMatchNeverFallsOutOfSight) {
  LevelPlayer player("Power Cut");
  const Match& match = *player.Thing("Match").Get<Match>();
  for (const float height : {-3.2f, 1.0f})
    for (const float x : {-8.5f, 8.5f}) {
      player.Try("Match", {x, height});
      float highest = -9;
      for (int i = 0; i < 240; ++i) player.Frames(1), highest = std::max(highest, player.At("Match").y);
      EXPECT_LT(highest, height + 0.2f) << "it jumps";
      const Rect lies = match.collider->WorldBounds().Flat(), view = Helpers::WorldScreenBounds().Flat();
      EXPECT_GT(lies.min.x, view.min.x - 0.1f) << height;
      EXPECT_LT(lies.max.x, view.max.x + 0.1f) << height;
      EXPECT_LT(lies.Size().y, 1) << "it lies";
    }
}

TEST(PowerCut, ACandleBurnsUntilItIsAsShortOrAsLongAsCanBe) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  for (const FlameType flame : {FlameType::Normal, FlameType::Magic}) {
    evening.Light("Bottle", flame);
    const float before = evening.Of("Bottle").WickHeight();
    player.Until(
        "it has gone out", [&] { return !evening.Of("Bottle").IsLit(); }, 30);
    EXPECT_EQ(evening.Of("Bottle").WickHeight() > before, flame == FlameType::Magic);
  }
}

TEST(PowerCut, TheFireflyGetsNoFurtherThanTheWicksAreInLine) {
  LevelPlayer player("Power Cut");
  auto farthest = [&] {
    float x = -20;
    for (int i = 0; i < 360; ++i) player.Frames(1), x = std::max(x, player.At("Firefly").x);
    return x;
  };
  EXPECT_NEAR(farthest(), Evening{player}.Of("Jar").Body->object().Position().x, 0.2f) << "the bottle is too high";
}

}  // namespace
