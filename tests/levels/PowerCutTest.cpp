#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"
#include "game/mechanics/fire/Wick.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const char* const kRow[] = {"Egg Cup", "Jar", "Bottle", "Shoe", "Flowerpot"};

struct Evening {
  LevelPlayer& player;
  const Candle& Of(const std::string& holder) const { return *player.Thing(holder).Get<Candle>(); }
  float Height(const std::string& holder) const { return Of(holder).WickHeight(); }

  // The head shows how the match will burn next.
  void TakeTurns(FlameType flame) const {
    const MatchColor wanted = flame == FlameType::Magic ? MatchColor::White : MatchColor::Black;
    if (player.Thing("Match").Get<Match>()->Color == wanted) return;
    player.Try("Match", {1.4f, -3.4f});
    WaitForMatch();
  }

  // The match is let go at the wick.
  void Light(const std::string& holder, FlameType flame) const {
    TakeTurns(flame);
    const Vec2 flameFromHand{-0.07f, 0.32f}, goal = Of(holder).Wick->object().Position().xy() - flameFromHand;
    player.Try("Match", goal, {goal + Vec2{0, -0.1f}, goal, goal + Vec2{0, -0.1f}});
    EXPECT_EQ(Of(holder).Flame->FlameType, flame) << holder;
  }

  void WaitForMatch() const {
    const Match& match = *player.Thing("Match").Get<Match>();
    player.Until("the match lies there", [&] { return !match.IsLit() && !match.isDropping; }, 4);
    player.Wait(1);  // and has rolled back
  }

  // Whoever comes a little late does so earlier the next time.
  void BringTo(const std::string& holder, float height) const {
    constexpr float kNear = 0.1f;
    float early = 0.05f;
    const auto isThere = [&] { return player.Solution() != "" || std::abs(Height(holder) - height) < kNear; };
    for (int tries = 0; tries < 8 && !isThere(); ++tries) {
      const bool isTall = Height(holder) > height;
      Light(holder, isTall ? FlameType::Normal : FlameType::Magic);
      const auto left = [&] { return isTall ? Height(holder) - height : height - Height(holder); };
      player.Until("it is nearly there", [&] { return left() < early; }, 30);
      player.Touch(holder);
      EXPECT_FALSE(Of(holder).IsLit()) << holder;
      early -= left();
      WaitForMatch();
    }
  }
};

std::vector<Move> WithWicksAt(std::vector<float> heights) {
  std::vector<Move> moves;
  for (std::size_t i = 0; i < heights.size(); ++i)
    moves.push_back([=](LevelPlayer& player) { Evening{player}.BringTo(kRow[i], heights[i]); });
  return moves;
}

const LevelSolution s_level{"Power Cut", "CandlesObjectController_0", WithWicksAt({-0.5f, -0.5f, -0.5f, -0.5f, -0.5f})};
const LevelSolution s_upstairs{"Power Cut", "CandlesObjectController_1", WithWicksAt({-1.2f, -0.65f, -0.1f, 0.45f, 1})};

TEST(PowerCut, StairsMayGoDownAsWell) {
  LevelPlayer player("Power Cut");
  for (const Move& move : WithWicksAt({1, 0.45f, -0.1f, -0.65f, -1.2f})) move(player);
  EXPECT_EQ(player.Solution(), s_upstairs.id);
  player.Until("the cat climbs them", [&] { return !Evening{player}.Of("Egg Cup").IsLit(); }, 12);
  EXPECT_LT(Length(player.At("Cat on the Roof") - Evening{player}.Of("Egg Cup").Wick->object().Position().xy()), 1);
}

TEST(PowerCut, StairsMayBeUneven) {
  LevelPlayer player("Power Cut");
  for (const Move& move : WithWicksAt({-1.2f, -0.9f, 0.1f, 0.4f, 1})) move(player);
  EXPECT_EQ(player.Solution(), s_upstairs.id);
}

TEST(PowerCut, ATouchOfItsBodyPutsACandleOut) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  evening.Light("Flowerpot", FlameType::Magic);
  const auto& body = evening.Of("Flowerpot").Body->object();
  player.Wait(6);
  player.Click(body.Position().xy() + Vec2{0, 1.2f});
  EXPECT_FALSE(evening.Of("Flowerpot").IsLit());
}

std::string LitHouses(LevelPlayer& player) {
  std::string lit;
  for (int house = 1; house <= 5; ++house) lit += player.Thing("House " + std::to_string(house)).IsActive() ? '*' : '.';
  return lit;
}

TEST(PowerCut, TheHouseBehindACandleIsLitAsLongAsThatStandsWithTheMost) {
  LevelPlayer player("Power Cut");
  const struct {
    std::vector<float> wicks;
    const char *houses, *why;
  } rows[]{
      {{-2, 0.9f, 1.8f, -1.1f, 0}, ".....", "each as it likes"},
      {{-0.5f, -0.5f, 1.8f, 0.4f, 0.4f}, "**.**", "two pairs"},
      {{-0.5f, -0.5f, -0.5f, 0.4f, 0.4f}, "***..", "more than a pair"},
      {{-0.5f, -0.5f, -0.5f, -0.5f, 0.4f}, "****.", "the last one is too tall"},
      {{-0.5f, -0.5f, 0.4f, -0.5f, -0.5f}, "**.**", "the middle one is"},
      {{0.4f, -0.5f, -0.5f, -0.5f, -0.5f}, ".****", "the first one is"},
      {{-1.3f, 0.6f, -0.3f, 0.2f, 0.7f}, "*.***", "stairs but for one"},
  };
  for (const auto& [wicks, houses, why] : rows) {
    for (const Move& move : WithWicksAt(wicks)) move(player);
    EXPECT_EQ(LitHouses(player), houses) << why;
  }
  EXPECT_EQ(player.Solution(), "");
}

TEST(PowerCut, HousesAnswerWhileACandleBurnsAndTheCatFollows) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  evening.BringTo("Jar", evening.Height("Egg Cup"));
  EXPECT_EQ(LitHouses(player), "**...");
  const Vec2 sat = player.At("Cat on the Roof");
  evening.Light("Bottle", FlameType::Normal);
  player.Until("it burns down as far as that", [&] { return LitHouses(player) == "***.."; }, 15);
  player.Until("the cat has followed", [&] { return player.At("Cat on the Roof").x > sat.x + 1.5f; }, 2);
  player.Touch("Bottle");
  evening.WaitForMatch();
  evening.BringTo("Bottle", evening.Height("Jar") + 1.5f);
  EXPECT_EQ(LitHouses(player), "**...");
  player.Until("the cat is back", [&] { return player.At("Cat on the Roof").x < sat.x + 0.1f; }, 2);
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

TEST(PowerCut, WhatHasBurntDownGrowsAgain) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  const float start = evening.Height("Shoe");
  evening.Light("Shoe", FlameType::Normal);
  const auto goesOut = [&] { return !evening.Of("Shoe").IsLit(); };
  player.Until("it has burnt down", goesOut, 25);
  EXPECT_LT(evening.Height("Shoe"), start - 1);
  evening.Light("Shoe", FlameType::Magic);
  player.Until("it has grown", goesOut, 25);
  EXPECT_GT(evening.Height("Shoe"), start + 1);
}

TEST(PowerCut, ABurningCandleTakesTheMatchAtItsFlame) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  evening.Light("Jar", FlameType::Normal);
  evening.WaitForMatch();
  const Vec2 tipOfFlame = evening.Of("Jar").Wick->object().Position().xy() + Vec2{0, 0.8f};
  player.Try("Match", tipOfFlame, {tipOfFlame + Vec2{0, 0.1f}, tipOfFlame});
  EXPECT_EQ(evening.Of("Jar").Flame->FlameType, FlameType::Magic);
}

TEST(PowerCut, AMatchThatOnlyPassesLightsNothing) {
  LevelPlayer player("Power Cut");
  const float height = Evening{player}.Height("Jar") - 0.3f;
  player.Point(player.At("Match"));
  player.Press();
  player.Point({-5.5f, height});
  player.Wait(0.5f);
  player.Point({-1.2f, height});
  player.Wait(0.5f);
  EXPECT_FALSE(Evening{player}.Of("Jar").IsLit());
  player.Release();
}

TEST(PowerCut, TheFireflyWalksAsFarAsTheWicksAreInLineAndMissesTheNextStepAgainAndAgain) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  auto wick = [&](int place) {
    const Candle& candle = evening.Of(kRow[place]);
    return Vec2{candle.Body->object().Position().x, candle.WickHeight()};
  };
  const int next = player.Level()->Level()->object().Get<CandlesObjectController>()->CountInLine();
  ASSERT_LT(next, 5);
  const Vec2 last = wick(next - 1), stepUp{wick(next).x, 2 * last.y - wick(next - 2).y};
  for (int visit = 0; visit < 2; ++visit) {
    Vec2 farthest{-20, 0};
    player.Until(
        "it has looked",
        [&] {
          if (player.At("Firefly").x > farthest.x) farthest = player.At("Firefly");
          return player.At("Firefly").x < farthest.x - 1;
        },
        15);
    EXPECT_NEAR(farthest.x, stepUp.x, 0.2f);
    EXPECT_NEAR(farthest.y, stepUp.y + 1, 0.2f) << "where the next wick should be";
    player.Until("it is gone", [&] { return player.At("Firefly").x < -15.1f; }, 3);
  }
}

}  // namespace
