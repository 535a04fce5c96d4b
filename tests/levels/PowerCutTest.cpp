#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/Firefly.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"
#include "game/mechanics/fire/Wick.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Evening {
  LevelPlayer& player;
  const Candle& Of(const std::string& holder) const { return *player.Thing(holder).Get<Candle>(); }

  // The match is let go at the wick.
  void Light(const std::string& holder, FlameType flame) const {
    const Vec2 flameFromHand{-0.07f, 0.32f}, goal = Of(holder).Wick->object().Position().xy() - flameFromHand;
    const std::string match = flame == FlameType::Magic ? "Green Match" : "Match";
    const float height = Of(holder).WickHeight(), steps = flame == FlameType::Magic ? 0.7f : -0.7f;
    player.Try(match, goal, {goal + Vec2{0, -0.1f}, goal, goal + Vec2{0, -0.1f}});
    const bool hasChanged = std::abs(Of(holder).WickHeight() - height - steps) < 0.05f;
    EXPECT_TRUE(Of(holder).Flame->FlameType == flame || hasChanged) << holder;
  }

  void WaitUntilCalm(const std::string& holder) const {
    player.Until("it only glows", [&] { return !Of(holder).IsChanging(); }, 10);
    player.Wait(1);  // and the match has rolled back
  }

  void BringTo(const std::string& holder, int step) const {
    for (int tries = 0; tries < 6 && StepOf(holder) != step; ++tries) {
      Light(holder, StepOf(holder) > step ? FlameType::Normal : FlameType::Magic);
      WaitUntilCalm(holder);
    }
  }

  int StepOf(const std::string& holder) const {
    const float steps = Of(holder).WickHeight() / 0.7f;
    EXPECT_NEAR(steps, std::round(steps), 0.05f) << holder;
    return static_cast<int>(std::round(steps));
  }
};

std::vector<Move> WithWicksAt(const std::vector<std::pair<std::string, int>>& steps) {
  std::vector<Move> moves;
  for (const auto& [holder, step] : steps)
    moves.push_back([=](LevelPlayer& player) { Evening{player}.BringTo(holder, step); });
  return moves;
}

const LevelSolution s_level{"Power Cut", "CandlesObjectController_0",
                            WithWicksAt({{"Jar", -1}, {"Flowerpot", -1}, {"Egg Cup", -1}})};
const LevelSolution s_upstairs{"Power Cut", "CandlesObjectController_1",
                               WithWicksAt({{"Jar", -2}, {"Shoe", 0}, {"Flowerpot", 1}})};

TEST(PowerCut, StairsMayGoDownAsWell) {
  LevelPlayer player("Power Cut");
  for (const Move& move : WithWicksAt({{"Egg Cup", 1}, {"Jar", 0}, {"Bottle", -1}, {"Shoe", -2}, {"Flowerpot", -3}}))
    move(player);
  EXPECT_EQ(player.Solution(), s_upstairs.id);
  player.Until("the cat climbs them", [&] { return !Evening{player}.Of("Egg Cup").IsLit(); }, 12);
  EXPECT_LT(Length(player.At("Cat on the Roof") - Evening{player}.Of("Egg Cup").Wick->object().Position().xy()), 1);
}

TEST(PowerCut, WicksInLineLightTheStreetAndTheCatFollows) {
  LevelPlayer player("Power Cut");
  const Vec2 sat = player.At("Cat on the Roof");
  WithWicksAt({{"Jar", -2}})[0](player);
  player.Until("it has followed", [&] { return player.At("Cat on the Roof").x > sat.x + 1.5f; }, 2);
  EXPECT_TRUE(player.Thing("Houses 2").IsActive());
  EXPECT_FALSE(player.Thing("Houses 3").IsActive());
  WithWicksAt({{"Jar", -1}})[0](player);
  player.Until("it is dark again, and it is back", [&] { return player.At("Cat on the Roof").x < sat.x + 0.1f; }, 2);
  EXPECT_FALSE(player.Thing("Houses 1").IsActive());
}

TEST(PowerCut, StairsMayLeadOverAHill) {
  LevelPlayer player("Power Cut");
  for (const Move& move : WithWicksAt({{"Egg Cup", -2}, {"Jar", -1}, {"Bottle", -2}, {"Shoe", -1}, {"Flowerpot", -2}}))
    move(player);
  EXPECT_EQ(player.Solution(), "") << "not over two";
  Evening{player}.BringTo("Bottle", 0);
  EXPECT_EQ(player.Solution(), s_upstairs.id);
}

TEST(PowerCut, AMatchMayAlsoBurnInTurnsUntilItLiesOnTheSill) {
  LevelPlayer player("Power Cut");
  Match& match = *player.Thing("Match").Get<Match>();
  match.Alternates = true;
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

TEST(PowerCut, ACandleChangesByOneStepAndGlowsOn) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  for (const FlameType flame : {FlameType::Normal, FlameType::Magic}) {
    const int direction = flame == FlameType::Magic ? 1 : -1;
    for (int step = evening.StepOf("Jar"); step * direction < (flame == FlameType::Magic ? 1 : 3); step += direction) {
      evening.Light("Jar", flame);
      evening.WaitUntilCalm("Jar");
      EXPECT_TRUE(evening.Of("Jar").IsLit());
      EXPECT_EQ(evening.StepOf("Jar"), step + direction);
    }
  }
}

TEST(PowerCut, AMatchThatIsHeldThereForAWhileChangesACandleByOneStep) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  const int step = evening.StepOf("Jar");
  const Vec2 wick = evening.Of("Jar").Wick->object().Position().xy();
  player.Point(player.At("Green Match"));
  player.Press();
  player.Point(wick);
  player.Wait(1.3f);
  player.Release();
  evening.WaitUntilCalm("Jar");
  EXPECT_EQ(evening.StepOf("Jar"), step + 1);
}

TEST(PowerCut, AllHousesAreLitAsSoonAsTheLastWickIsInLine) {
  LevelPlayer player("Power Cut");
  s_level.moves[0](player);
  s_level.moves[1](player);
  const Evening evening{player};
  evening.BringTo("Egg Cup", -2);
  evening.Light("Egg Cup", FlameType::Magic);
  player.Until("it is in line", [&] { return player.Solution() != ""; }, 1);
  player.Frames(2);
  EXPECT_TRUE(player.Thing("Houses 4").IsActive());
  player.Until("the firefly is seen", [&] { return player.At("Firefly").x > -8.9f; }, 0.6f);
}

TEST(PowerCut, ABurningCandleTakesTheMatchAtItsFlame) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  evening.Light("Jar", FlameType::Normal);
  evening.WaitUntilCalm("Jar");
  const int step = evening.StepOf("Jar");
  const Vec2 tipOfFlame = evening.Of("Jar").Wick->object().Position().xy() + Vec2{0, 0.8f};
  player.Try("Match", tipOfFlame, {tipOfFlame + Vec2{0, 0.1f}, tipOfFlame});
  evening.WaitUntilCalm("Jar");
  EXPECT_EQ(evening.StepOf("Jar"), step - 1);
}

TEST(PowerCut, AFullGrownCandleStretchesInVain) {
  LevelPlayer player("Power Cut");
  const Evening evening{player};
  evening.BringTo("Flowerpot", 1);
  evening.Light("Flowerpot", FlameType::Magic);
  const float grown = 0.7f;
  float highest = -9;
  player.Until(
      "it gives up",
      [&] {
        highest = std::max(highest, evening.Of("Flowerpot").WickHeight());
        return !evening.Of("Flowerpot").IsChanging();
      },
      3);
  EXPECT_GT(highest, grown + 0.2f);
  EXPECT_EQ(evening.StepOf("Flowerpot"), 1);
}

TEST(PowerCut, AMatchThatOnlyPassesLightsNothing) {
  LevelPlayer player("Power Cut");
  const float height = Evening{player}.Of("Jar").WickHeight() - 0.3f;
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
  auto wick = [&](const char* holder) {
    return Vec2{evening.Of(holder).Body->object().Position().x, evening.Of(holder).Wick->object().Position().y};
  };
  const Vec2 jar = wick("Jar"), stepUp = jar + Vec2{wick("Bottle").x - jar.x, jar.y - wick("Egg Cup").y};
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
    EXPECT_NEAR(farthest.y, stepUp.y + 1, 0.2f) << "where the bottle's wick should be";
    player.Until("it is gone", [&] { return player.At("Firefly").x < -15.1f; }, 3);
  }
}

}  // namespace
