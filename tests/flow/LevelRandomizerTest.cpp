/*
 * Checks what a level draws by chance: its palette, the seed it plays with, the places of its
 * things and the repeated draws of DrawLegal. Each test has a Game, whose log shows the errors,
 * and a PickyRandomizer on an object of its own, so no level has to be played. Results are made
 * repeatable by seeds or by a counter in place of chance.
 */
#include <set>

#include "engine/physics/BoxCollider.h"
#include "game/events/GameEventManager.h"
#include "game/layouts/DrawLegal.h"
#include "game/layouts/LevelRandomizer.h"
#include "game/objects/DragObject.h"
#include "tests/flow/Game.h"

namespace {

// Lets a test set the backgrounds that are ruled out, which a level would otherwise decide by its
// override.
class PickyRandomizer : public LevelRandomizer {
 public:
  std::vector<Color> excluded;
  SETTINGS(LevelRandomizer)
  std::vector<Color> BGColorExclusions() const override { return excluded; }
};
REGISTER_COMPONENT(PickyRandomizer)

const Color kStraw = Color::Hex(0xecdfc6), kMist = Color::Hex(0xcddad6), kDusk = Color::Hex(0xd5cddd);

struct Randomizer : testing::Test {
  Game game;
  PickyRandomizer& randomizer = *NewObject("Level")->Add<PickyRandomizer>();
};

TEST_F(Randomizer, ChoosesAmongPalettesWithEnoughColours) {
  Color almostStraw = kStraw;
  // A difference nobody sees, but it makes another colour. Excluding it must leave straw in the
  // draw, so exclusions are compared exactly.
  almostStraw.r += 1e-6f;
  struct Case {
    int least;
    std::vector<Color> excluded, expected;
  };
  for (const Case& c : {Case{0, {}, {kStraw, kMist, kDusk}},
                        {2, {}, {kStraw, kDusk}},
                        {3, {}, {kStraw}},
                        {0, {kStraw}, {kMist, kDusk}},
                        {0, {almostStraw}, {kStraw, kMist, kDusk}}}) {
    randomizer.excluded = c.excluded;
    std::vector<int> drawn(c.expected.size());
    for (int seed = 0; seed < 300; ++seed) {
      Random random(seed);
      const Color background = randomizer.SelectLevelColors(random, c.least);
      const auto found = std::ranges::find(c.expected, background);
      ASSERT_NE(found, c.expected.end());
      ++drawn[found - c.expected.begin()];
      // The background is one of LevelColors, so a least of 3 calls for four colours: the
      // background and three for things.
      ASSERT_GT(static_cast<int>(randomizer.LevelColors.size()), c.least);
    }
    // With three palettes each should be drawn 100 times in 300, and 60 to 140 will do; with two
    // it is 110 to 190. The seeds are fixed, so the counts don't vary between runs.
    for (const int times : drawn) EXPECT_NEAR(times, 300.0 / c.expected.size(), 40) << "each as often as the others";
  }
}

TEST_F(Randomizer, DarkensOnlyTheBackground) {
  // Two fresh generators give the same draws, so the second call differs from the first only by
  // the shift.
  Random random, same;
  randomizer.SelectLevelColors(same, 3);
  std::vector<Color> colors = randomizer.LevelColors;
  randomizer.ShiftBGColorFromPalette = true;
  randomizer.SelectLevelColors(random, 3);
  // The background is the first colour. Its opacity is multiplied by 0.92 like the rest, and the
  // other colours stay as they were.
  colors[0] = {kStraw.r * 0.92f, kStraw.g * 0.92f, kStraw.b * 0.92f, 0.92f};
  EXPECT_EQ(randomizer.LevelColors, colors);
}

// On a restart the next level is laid out before the last one has gone.
TEST_F(Randomizer, LeavesTheRandomAsItWas) {
  const Random before = TheRandom;
  randomizer.RandomizeLevel(5, 0);
  auto& next = *NewObject("Level")->Add<PickyRandomizer>();
  next.RandomizeLevel(5, 0);
  EXPECT_EQ(next.LevelColors, randomizer.LevelColors);
  // The order of a restart: the earlier one goes while the next is in play, so it must not put the
  // old random back. That is left to the last one to go.
  randomizer.SetEnabled(false);
  EXPECT_FALSE(TheRandom == before) << "the next one still plays";
  next.SetEnabled(false);
  EXPECT_TRUE(TheRandom == before);
}

TEST_F(Randomizer, LetsOnlyThingsCountThatThePlayerHasTouched) {
  SceneObject& object = *NewObject("Leaf");
  auto& place = *object.Add<BoxCollider>();
  auto& leaf = *object.Add<DragObject>();
  EXPECT_FALSE(randomizer.PermitTargetDetection(leaf, place));
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.LevelObject = &leaf});
  EXPECT_TRUE(randomizer.PermitTargetDetection(leaf, place));
  randomizer.SetEnabled(false);
  auto& other = *NewObject("Stone")->Add<DragObject>();
  EXPECT_TRUE(randomizer.PermitTargetDetection(other, place)) << "as the level's file has it, all count";
}

TEST_F(Randomizer, ScattersThingsApartAndAroundTheMiddle) {
  Random random(3);
  // The area is 12 by 9 around the origin, so x goes to 6 and y to 4.5. The middle of 6 by 4 stays
  // free, so a place has x beyond 3 or y beyond 2. Each pair lies at least 0.5 apart.
  const auto places = LevelRandomizer::Scatter(random, 25, {6, 4}, {12, 9}, {90});
  for (std::size_t i = 0; i < places.size(); ++i) {
    const Vec2 at = places[i].at;
    EXPECT_TRUE(std::abs(at.x) <= 6 && std::abs(at.y) <= 4.5f);
    EXPECT_TRUE(std::abs(at.x) >= 3 || std::abs(at.y) >= 2);
    EXPECT_EQ(places[i].degrees, 90);
    for (std::size_t j = 0; j < i; ++j) EXPECT_GE(Length(places[j].at - at), 0.5f);
  }
  EXPECT_EQ(game.log.errors.size(), 0u);
  // The diagonal of this area is about 0.14, less than the distance of 0.5, so the second and
  // third find no place and log one error each.
  LevelRandomizer::Scatter(random, 3, {}, {0.1f, 0.1f});
  EXPECT_EQ(game.log.errors.size(), 2u) << "only the first had room";
}

TEST_F(Randomizer, DrawsAgainButNotForever) {
  // The counter runs on through all the calls. The first draws 1 to 7 and stops at the first
  // multiple of 7. The others never see a negative number and have to give up: from the spare
  // values -2 is the first legal one, and where only 3 is offered an error is logged.
  int draws = 0;
  auto draw = [&] { return ++draws; };
  EXPECT_EQ(DrawLegal("number", draw, [](int number) { return number % 7 == 0; }), 7);
  EXPECT_EQ(DrawLegal("number", draw, [](int number) { return number < 0; }, {3, -2, -5}), -2);
  EXPECT_EQ(game.log.errors.size(), 0u);
  DrawLegal("number", draw, [](int number) { return number < 0; }, {3});
  EXPECT_EQ(game.log.errors.size(), 1u);
}

}  // namespace
