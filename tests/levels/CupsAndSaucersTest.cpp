#include <algorithm>
#include <random>

#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/cups_and_saucers/LeansUntilMatched.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

const std::string kPairs[] = {"Flame", "Sprig", "Mended", "Moon"};  // the sleepiest last
constexpr float kPlaces[] = {-5.9f, -2, 2, 5.9f};
Move PutCup(const char* cup, int place) { return Put(cup, {kPlaces[place], -1.9f}); }
Move PutSaucer(const char* saucer, int place) { return Put(saucer, {kPlaces[place], -3.2f}); }

const LevelSolution s_pairs{"Cups and Saucers",
                            "Pairs",
                            {PutCup("Flame Cup", 2), PutSaucer("Flame Saucer", 0), PutSaucer("Sprig Saucer", 1),
                             PutSaucer("Mended Saucer", 2), Tap("Teapot")},
                            1};

TEST(CupsAndSaucers, ASaucerTakesItsCupAlong) {
  LevelPlayer player("Cups and Saucers");
  const Vec2 onSaucer = player.At("Flame Cup") - player.At("Moon Saucer");
  PutSaucer("Moon Saucer", 2)(player);  // below its cup
  EXPECT_EQ(player.At("Flame Cup"), player.At("Moon Saucer") + onSaucer);
  EXPECT_EQ(player.At("Moon Cup"), player.At("Flame Saucer") + onSaucer) << "so does the one that makes way";
}

// Which of its faces a cup shows.
std::string Face(LevelPlayer& player, const std::string& pair) {
  const std::string& name = player.Thing(pair + " Cup").Get<SpriteRenderer>()->sprite->name;
  return name.substr(name.rfind('_') + 1);
}

TEST(CupsAndSaucers, GetTeaThatIsTooWeakOrTooStrongUntilTheSleepiestComesLast) {
  LevelPlayer player("Cups and Saucers");
  player.Tap("Teapot");
  player.Wait(3);
  EXPECT_EQ(Face(player, "Moon"), "asleep");
  EXPECT_EQ(Face(player, "Mended"), "wired") << "the next one that stands on its own saucer";
  player.Wait(3);
  PutCup("Flame Cup", 2)(player);
  const Vec2 home = player.At("Teapot");
  player.Until("the pot asks to be pressed", [&] { return player.Thing("Teapot").Rotation() > 1; }, 4);
  player.Until("a drop falls", [&] { return player.Thing("First Drop").IsActive(); }, 2);
  for (int seconds = 0; seconds < 6; ++seconds) {
    player.Wait(1);
    EXPECT_NEAR(player.Thing("Teapot").Rotation(), 23, 6) << "and goes on asking";
  }
  player.Tap("Teapot");
  player.Wait(3);
  const std::string faces[] = {"wired", "heavy", "wired", "asleep"};
  for (int i = 0; i < 4; ++i) EXPECT_EQ(Face(player, kPairs[i]), faces[i]) << kPairs[i];
  EXPECT_EQ(player.Solution(), "");
  player.Until("one thinks of stronger tea", [&] { return SomebodyThinks(player); });
  EXPECT_LT(Length(player.At("Teapot") - home), 0.01f);
  player.Until("they nod off again", [&] { return Face(player, "Mended") == "nodding"; }, 4);
}

TEST(CupsAndSaucers, WhoStandsOnAnotherSaucerThinksOfItsOwn) {
  LevelPlayer player("Cups and Saucers");
  PutCup("Flame Cup", 0)(player);
  const auto thinks = [&] { return player.Thing("Thought of a Saucer").Child("Bubble")->LocalScale().y > 0.5f; };
  player.Until("it thinks", thinks);
  EXPECT_EQ(player.Thing("Own Saucer").Get<SpriteRenderer>()->sprite->name, "saucer_flame");
}

TEST(CupsAndSaucers, MayStandInARowFromTheRight) {
  LevelPlayer player("Cups and Saucers");
  PutCup("Flame Cup", 2)(player);
  for (int i = 0; i < 4; ++i) PutSaucer((kPairs[i] + " Saucer").c_str(), 3 - i)(player);
  player.Tap("Teapot");
  EXPECT_EQ(player.Solution(), "Pairs");
  player.Wait(3);
  for (const std::string& pair : kPairs) EXPECT_EQ(Face(player, pair), "awake") << pair;
}

TEST(CupsAndSaucers, AreNotPouredOverTheHand) {
  LevelPlayer player("Cups and Saucers");
  const Vec2 home = player.At("Teapot");
  PutCup("Flame Cup", 2)(player);
  player.Tap("Teapot");
  player.Wait(1.2f);
  PutSaucer("Moon Saucer", 3)(player);
  player.Wait(0.2f);
  EXPECT_EQ(player.At("Teapot"), home);
  EXPECT_EQ(Face(player, "Moon"), "asleep");
}

TEST(CupsAndSaucers, ACupIsSeenToLeanOnItsFootUntilItsOwnSaucerIsBelow) {
  LevelPlayer player("Cups and Saucers");
  const auto& cup = *player.Thing("Flame Cup").Get<LeansUntilMatched>();
  auto seen = [&] {
    player.Wait(1.5f);
    Surroundings around;
    cup.Surround(DrawOrder::Get(), around);
    return around.place;
  };
  const Affine askew = seen();
  EXPECT_GT(std::abs(askew.x.y), 0.05f);
  EXPECT_LT(Length(askew(cup.foot) - cup.foot), 1e-4f);
  PutCup("Flame Cup", 2)(player);
  EXPECT_EQ(seen().x.y, 0);
}

TEST(CupsAndSaucers, StayWhereTheHandOnlyPasses) {
  LevelPlayer player("Cups and Saucers");
  std::vector<Vec2> before;
  for (const std::string& pair : kPairs) before.push_back(player.At(pair + " Cup"));
  for (const char* carried : {"Mended Cup", "Sprig Saucer"}) {
    player.Try(carried, {8, 3.5f});
    player.Wait(0.6f);
    for (std::size_t i = 0; i < before.size(); ++i)
      EXPECT_EQ(player.At(kPairs[i] + " Cup"), before[i]) << carried << " in the upper corner: " << kPairs[i];
  }
}

TEST(CupsAndSaucers, EachCupFindsASaucerHoweverQuickTheHandIs) {
  LevelPlayer player("Cups and Saucers");
  const Vec2 onSaucer = player.At("Mended Cup") - player.At("Mended Saucer");
  std::minstd_rand random(1);
  auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
  for (int round = 0; round < 30; ++round) {
    for (int i = 0; i < 4; ++i) {  // often before the others have made room
      const std::string thing = kPairs[upTo(3)] + (upTo(1) ? " Cup" : " Saucer");
      player.hand.MoveMouse(Player::OnScreen(player.At(thing)));
      player.hand.PressMouse();
      player.Frames(1 + upTo(4));
      player.hand.MoveMouse(Player::OnScreen({kPlaces[upTo(3)] + 0.1f * upTo(10) - 0.5f, 0.1f * upTo(30) - 3.5f}));
      player.Frames(1 + upTo(8));
      player.hand.ReleaseMouse();
      player.Frames(1 + upTo(12));
    }
    player.Wait(1);
    for (const std::string& saucer : kPairs) {
      const Vec2 seat = player.At(saucer + " Saucer") + onSaucer;
      EXPECT_EQ(std::count_if(std::begin(kPairs), std::end(kPairs),
                              [&](const std::string& cup) { return player.At(cup + " Cup") == seat; }),
                1)
          << round << ": " << saucer;
    }
  }
}

}  // namespace
