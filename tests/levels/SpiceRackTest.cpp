#include <algorithm>
#include <array>
#include <set>

#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/levels/spice_rack/DreamsOfSpices.h"
#include "game/levels/spice_rack/JarsContainer.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/levels/spice_rack/SpiceJarContents.h"
#include "game/levels/spice_rack/SpiceJarsLevel.h"
#include "game/levels/spice_rack/SpiceJars_LevelRandomizer.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

std::vector<SpiceJar*> JarsOn(LevelPlayer& player, const char* board) {
  return player.Thing(board).AllInChildren<SpiceJar>();
}

// Puts each where it belongs, from the left.
Move Sort(const char* board, int SpiceJar::* section, bool backwards = false) {
  return [=](LevelPlayer& player) {
    const std::vector<SpiceJar*> jars = JarsOn(player, board);
    std::vector<Vec2> places;
    for (const SpiceJar* jar : jars) places.push_back(jar->object().Position().xy());
    for (std::size_t i = 0; i < places.size() && player.Solution().empty(); ++i) {
      const int wanted = static_cast<int>(backwards ? places.size() - 1 - i : i);
      const SpiceJar& jar = **std::ranges::find_if(jars, [&](const SpiceJar* jar) { return jar->*section == wanted; });
      if (Length(jar.object().Position().xy() - places[i]) > 0.3f) player.Put(jar.object().name, places[i]);
    }
  };
}
constexpr auto kByColour = &SpiceJar::GradientSectionIndex, kByPowder = &SpiceJar::HeightCurveSectionIndex;

const LevelSolution s_byColour{"Spice Rack", "Spices_0", {Sort("Upper", kByColour), Sort("Lower", kByColour, true)}};
const LevelSolution s_byPowder{"Spice Rack", "Spices_1", {Sort("Upper", kByPowder), Sort("Lower", kByPowder)}};

const DaySolution s_anotherSpice{"daily/levels/another_spice", [](LevelPlayer& player) {
                                   Sort("Upper", kByColour)(player);
                                   Sort("Lower", kByPowder)(player);
                                 }};
const LevelStep s_page{"Another Spice", 1, "1", 5.5f};

TEST(SpiceRack, TheUpperBoardSaysWhichAnswerItIs) {
  LevelPlayer player("Spice Rack");
  Sort("Lower", kByColour)(player);
  EXPECT_EQ(player.Solution(), "");
  Sort("Upper", kByPowder)(player);
  player.Until("it is solved", [&] { return player.Solution() == "Spices_1"; }, 2);
}

// Once they stand so, from the left, or even before.
bool IsSolvedAs(LevelPlayer& player, const char* board, const std::vector<SpiceJar*>& wanted) {
  std::vector<Vec2> places;
  for (const SpiceJar* jar : JarsOn(player, board)) places.push_back(jar->object().Position().xy());
  const Shuffleables& row = *player.Thing(board).Get<Shuffleables>();
  for (std::size_t i = 0; i < places.size() && !row.IsSolved; ++i) player.Put(wanted[i]->object().name, places[i]);
  return row.IsSolved;
}

TEST(SpiceRack, WholePyramidsMayStandInAnyOrder) {
  struct Case {
    std::array<int, 6> order;
    bool isWhole;
  };
  for (const auto& [order, isWhole] : {Case{{4, 5, 0, 1, 2, 3}, true}, Case{{1, 2, 3, 4, 5, 0}, false}}) {
    LevelPlayer player("Spice Rack");
    const std::vector<SpiceJar*> jars = JarsOn(player, "Upper");
    std::vector<SpiceJar*> wanted;
    for (const int section : order) wanted.push_back(*std::ranges::find(jars, section, kByPowder));
    EXPECT_EQ(IsSolvedAs(player, "Upper", wanted), isWhole);
  }
}

TEST(SpiceRack, JarsMayStandByHowFullTheyAre) {
  LevelPlayer player("Spice Rack");
  for (const char* board : {"Upper", "Lower"}) {
    std::vector<SpiceJar*> wanted = JarsOn(player, board);
    std::ranges::sort(wanted, {}, [](const SpiceJar* jar) { return jar->Contents->Fullness(); });
    EXPECT_TRUE(IsSolvedAs(player, board, wanted)) << board;
  }
}

TEST(SpiceRack, TheCatDreamsOfWhatIsInThePowderAfterSomeTriesInVain) {
  LevelPlayer player("Spice Rack");
  const Vec2 first = JarsOn(player, "Upper")[0]->object().Position().xy();
  for (int i = 0; i < 4; ++i) {
    player.Wait(1);
    EXPECT_FALSE(SomebodyThinks(player));
    player.Put("Upper Jar 3", i % 2 ? first : first + Vec2{2 * 2.2f, 0});
  }
  player.Until("it dreams", [&] { return SomebodyThinks(player); });
}

TEST(SpiceRack, TheCatDreamsOfThePictureThatTheHandHasBegun) {
  LevelPlayer player("Spice Rack");
  player.Put("Lower Jar 6", player.At("Lower Jar 4"));  // beside the other half of a face
  const SpriteRenderer& wish = *player.Thing("Thought").Child("Bubble")->Child("Wish")->Get<SpriteRenderer>();
  player.Until("it dreams", [&] { return SomebodyThinks(player); });
  EXPECT_EQ(wish.sprite, GetAsset<Sprite>("levels/spice_rack/dream_sphinx"));
}

TEST(SpiceRack, OneJarInItsPlaceSettlesNothing) {
  LevelPlayer player("Spice Rack");
  const std::vector<SpiceJar*> jars = JarsOn(player, "Upper");
  const SpiceJar* darkest = *std::ranges::find(jars, 5, kByColour);
  player.Put(darkest->object().name, jars.back()->object().Position().xy());
  const SceneObject& bubble = *player.Thing("Thought").Child("Bubble");
  player.Until("the cat still dreams", [&] { return bubble.LocalScale().y > 0.5f; });
}

TEST(SpiceRack, TwoNeighboursThatSpoilTheColoursLeanToEachOther) {
  LevelPlayer player("Spice Rack");
  Sort("Upper", kByColour)(player);
  EXPECT_FALSE(player.Thing("Upper").Get<JarsContainer>()->IsSpoiltByTwo());
  const std::vector<SpiceJar*> jars = JarsOn(player, "Upper");
  const SceneObject& second = (*std::ranges::find(jars, 1, kByColour))->object();
  const SceneObject& third = (*std::ranges::find(jars, 2, kByColour))->object();
  player.Put(second.name, third.Position().xy());
  player.Until("they lean", [&] { return ShorterTurn(0, third.Rotation()) < -4 && second.Rotation() > 4; }, 3);
  EXPECT_FALSE(SomebodyThinks(player));
  player.Put(third.name, second.Position().xy());
  player.Wait(1.5f);
  EXPECT_NEAR(ShorterTurn(0, third.Rotation()), 0, 0.1f) << "taken while it leans, it stands upright again";
}

TEST(SpiceRack, PowderRunsOnFromJarToJar) {
  LevelPlayer player("Spice Rack");
  for (const char* board : {"Upper", "Lower"}) {
    std::vector<SpiceJar*> jars = JarsOn(player, board);
    std::ranges::sort(jars, {}, kByPowder);
    for (std::size_t i = 1; i < jars.size(); ++i)
      EXPECT_NEAR(jars[i - 1]->Contents->HeightAt(1), jars[i]->Contents->HeightAt(0), 0.002f) << board << " " << i;
    EXPECT_NE(jars[0]->Contents->HeightAt(0.05f), jars[0]->Contents->HeightAt(0.1f));
  }
}

TEST(SpiceRack, PowderTricklesWhereHalfPyramidsDoNotMeet) {
  LevelPlayer player("Spice Rack");
  const std::vector<SpiceJar*> jars = JarsOn(player, "Upper");
  std::vector<SpiceJar*> wanted;
  for (const int section : {0, 3, 2, 1, 4, 5}) wanted.push_back(*std::ranges::find(jars, section, kByPowder));
  EXPECT_FALSE(IsSolvedAs(player, "Upper", wanted));
  const std::vector<Particles*> grains = player.Thing("Upper").AllInChildren<Particles>();
  ASSERT_EQ(grains.size(), 2u);
  player.Until("it trickles", [&] { return grains[0]->Count() > 3 && grains[1]->Count() > 3; }, 3);
  const auto between = [&](int left, int right) {
    return (wanted[left]->object().Position().x + wanted[right]->object().Position().x) / 2;
  };
  EXPECT_NEAR(grains[0]->object().Position().x, between(0, 1), 0.8f);
  EXPECT_NEAR(grains[1]->object().Position().x, between(2, 3), 0.8f);
}

TEST(SpiceRack, StandsTheSameEachTime) {
  std::vector<int> orders[2];
  for (std::vector<int>& order : orders) {
    TheRandom = Random(static_cast<int>(&order - orders) + 5);
    LevelPlayer player("Spice Rack");
    for (const SpiceJar* jar : JarsOn(player, "Upper")) order.push_back(jar->GradientSectionIndex);
  }
  EXPECT_EQ(orders[0], orders[1]);
}

// ---- Other days

struct AnotherSpice : testing::Test, DayPlayer {
  AnotherSpice() : DayPlayer("Another Spice") {}
};

TEST_F(AnotherSpice, HasAsManyJarsOnBothBoardsInOtherColoursAndWithOtherSkylines) {
  std::set<int> counts;
  std::set<std::string> skylines;
  for (int seed = 0; seed < 300; ++seed) {
    SCOPED_TRACE(seed);
    const auto boards = Draw<SpiceJars_LevelRandomizer>(seed).jarGroupsDetails;
    ASSERT_EQ(boards.size(), 2u);
    EXPECT_EQ(boards[0].jarCount, boards[1].jarCount);
    EXPECT_EQ(boards[0].configID, boards[1].configID);
    EXPECT_NE(boards[0].relief, boards[1].relief);
    for (const Color color : boards[0].contentColors) {
      EXPECT_FALSE(Helpers::Contains(boards[1].contentColors, color));
      EXPECT_FALSE(color == boards[0].lidColor);
    }
    counts.insert(boards[0].jarCount);
    skylines.insert(boards[0].relief->name);
  }
  EXPECT_EQ(counts, (std::set{5, 6, 7}));
  EXPECT_EQ(skylines.size(), 10u);
}

TEST_F(AnotherSpice, IsAlsoSolvedOnceThePowderRunsOnAndTheCatDreamsOfThat) {
  Begin(4);
  Sort("Upper", kByPowder)(*this);
  auto& cat = *Thing("Thought").Get<DreamsOfSpices>();
  cat.Show();
  EXPECT_EQ(cat.wish->sprite, Thing("Lower").Get<JarsContainer>()->Dream());
  See("dreams");
  Sort("Lower", kByPowder)(*this);
  Until("it is solved", [&] { return Solution() == "Spices_1"; }, 3);
  Wait(5.5f);
  See("pleased");
}

TEST(SpiceRack, ASkylineThatEndsAsItBeganMayBeginWithAnyJar) {
  for (const auto& [skyline, isRound] : {std::pair{"powder_whale", true}, {"powder_castle", false}}) {
    DayPlayer player("Another Spice");
    int seed = 0;
    const auto drawn = [&] { return player.Draw<SpiceJars_LevelRandomizer>(seed).jarGroupsDetails[0].relief->name; };
    while (!drawn().ends_with(skyline)) ++seed;
    player.Begin(seed);
    std::vector<SpiceJar*> jars = JarsOn(player, "Upper");
    std::ranges::sort(jars, {}, kByPowder);
    std::ranges::rotate(jars, jars.begin() + 1);
    EXPECT_EQ(IsSolvedAs(player, "Upper", jars), isRound) << skyline;
  }
}

TEST_F(AnotherSpice, PowderSettlesUntilARowIsInOrderByBoth) {
  Begin(4);
  Sort("Upper", kByColour, true)(*this);
  See("shaken");
  Wait(2);
  std::vector<SpiceJar*> jars = JarsOn(*this, "Upper");
  std::ranges::sort(jars, {}, [](const SpiceJar* jar) { return jar->object().Position().x; });
  for (std::size_t i = 1; i < jars.size(); ++i)
    EXPECT_NEAR(jars[i - 1]->Contents->HeightAt(1), jars[i]->Contents->HeightAt(0), 0.002f) << i;
  EXPECT_TRUE(Thing("Upper").Get<Shuffleables>()->IsSolved);
  Put(jars[0]->object().name, jars[2]->object().Position().xy());
  EXPECT_FALSE(Thing("Upper").Get<Shuffleables>()->IsSolved) << "the picture is torn again";
  Put(jars[0]->object().name, jars[1]->object().Position().xy() - Vec2{2, 0});
  Until("it is whole", [&] { return Thing("Upper").Get<Shuffleables>()->IsSolved; }, 2);
}

TEST_F(AnotherSpice, KeepsItsRuleUnderAQuickHand) {
  Begin(111);  // a row is in order by chance on the way
  DaySolution::Of (*Level())(*this);
  Until("it is solved", [&] { return Solution() != ""; }, 5);
}

TEST(JarsContainer, BeginsWithNothingThatGivesTheOrderAway) {
  for (const int count : {4, 6, 9})
    for (int seed = 0; seed < 200; ++seed) {
      Random random(seed);
      std::vector<SpiceJars::Jar> jars(count);
      JarsContainer::RandomizeCurveAndGradientOrder(random, jars);
      for (int i = 2; i < count; ++i) {
        const int colour = jars[i].gradientSection, powder = jars[i].heightCurveSection;
        for (const int step : {1, -1})
          EXPECT_FALSE(jars[i - 1].gradientSection == colour - step &&
                       jars[i - 2].gradientSection == colour - 2 * step);
        EXPECT_FALSE(jars[i - 1].heightCurveSection == powder - 1 && jars[i - 2].heightCurveSection == powder - 2);
      }
      const auto same = [](const SpiceJars::Jar& jar) { return jar.gradientSection == jar.heightCurveSection; };
      const auto mirrored = [&](const SpiceJars::Jar& jar) {
        return jar.gradientSection == count - 1 - jar.heightCurveSection;
      };
      EXPECT_FALSE(std::ranges::all_of(jars, same) || std::ranges::all_of(jars, mirrored)) << "one answer in two";
    }
}

TEST(SpiceJarsData, HasTypesForAsManyJarsAsFit) {
  World world;
  auto& data = *NewObject("Jars")->Add<SpiceJarsData>();
  data.JarConfigs = {{.ID = "small", .MaxLayoutCount = 6}, {.ID = "large", .MaxLayoutCount = 4}};
  EXPECT_EQ(data.GetJarConfigs(4).size(), 2u);
  ASSERT_EQ(data.GetJarConfigs(7).size(), 1u) << "none fits so often: those of which most do";
  EXPECT_EQ(data.GetJarConfigs(7)[0].ID, "small");
}

}  // namespace
