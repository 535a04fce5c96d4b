#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kVase{-7.5f, -0.6f}, kCat{0.75f, 1.2f}, kPuddle{6.1f, -1.62f};

const LevelSolution s_oneOfEach{"Umbrellas",
                                "Draggables_0",
                                {Put("Tomato Umbrella", kVase), Tap("Honey Umbrella"), Put("Honey Umbrella", kCat),
                                 Tap("Plum Umbrella"), Tap("Plum Umbrella"), Put("Plum Umbrella", kPuddle)},
                                false,
                                1.2f};

bool IsIn(LevelPlayer& player, const char* umbrella, Vec2 place) { return Length(player.At(umbrella) - place) < 0.1f; }

TEST(Umbrellas, GoOnlyWhereTheirShapeIsNeeded) {
  struct Case {
    int taps;
    bool fitsVase, fitsCat, fitsPuddle;
  };
  for (const Case& c :
       {Case{0, true, false, false}, {1, false, true, false}, {2, false, false, true}, {3, true, false, false}}) {
    SCOPED_TRACE(c.taps);
    LevelPlayer player("Umbrellas");
    for (int i = 0; i < c.taps; ++i) player.Tap("Honey Umbrella");
    struct {
      Vec2 place;
      bool fits;
    } const places[] = {{kVase, c.fitsVase}, {kCat, c.fitsCat}, {kPuddle, c.fitsPuddle}};
    for (const auto& [place, fits] : places) {
      player.Try("Honey Umbrella", place);
      EXPECT_EQ(IsIn(player, "Honey Umbrella", place), fits) << place.x;
    }
  }
}

TEST(Umbrellas, LeaveTheirPlaceWhenTheyChange) {
  LevelPlayer player("Umbrellas");
  player.Put("Tomato Umbrella", kVase);
  player.Tap("Tomato Umbrella");
  EXPECT_FALSE(player.Loose("Tomato Umbrella").Placed());
  player.Put("Tomato Umbrella", kCat);
  EXPECT_TRUE(player.Thing("Cat").Child("Paw")->IsActive()) << "the cat holds it";
  player.Tap("Tomato Umbrella");
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Cat").Child("Paw")->IsActive());
  player.Wait(1);
  EXPECT_LT(player.At("Tomato Umbrella").y, 0) << "it isn't up there any more";
  EXPECT_GT(std::abs(player.At("Tomato Umbrella").x - player.At("Cat").x), 2) << "nor does it hide the cat";
}

TEST(Umbrellas, OpenTheyDontStayOverTheVase) {
  LevelPlayer player("Umbrellas");
  player.Tap("Honey Umbrella");
  player.Try("Honey Umbrella", kVase);
  player.Wait(1);
  EXPECT_GT(player.At("Honey Umbrella").x, -5);
}

TEST(Umbrellas, TheCatThinksOfAnOpenOneWhileAllAreFolded) {
  const std::vector<Move> ways[] = {{[](LevelPlayer& player) { player.Try("Tomato Umbrella", {-0.2f, 0.5f}); }},
                                    {Put("Tomato Umbrella", kVase), Put("Honey Umbrella", kVase)},
                                    {Put("Tomato Umbrella", {7, -1.4f}), Put("Honey Umbrella", {8, -1.4f})}};
  for (const std::vector<Move>& moves : ways) {
    LevelPlayer player("Umbrellas");
    auto isThoughtOf = [&] { return player.Thing("Thought of the Cat").Child("Bubble")->LocalScale().x > 0.5f; };
    for (const Move& move : moves) move(player);
    player.Until("it thinks", isThoughtOf);
    player.Until("it has thought", [&] { return !isThoughtOf(); }, 4);
    player.Tap("Honey Umbrella");
    player.Wait(9);
    EXPECT_FALSE(isThoughtOf()) << "one is open";
  }
}

TEST(Umbrellas, SatisfyTheCatOnlyWhenNoLeakIsLeft) {
  LevelPlayer player("Umbrellas");
  player.Tap("Tomato Umbrella");
  player.Put("Tomato Umbrella", kCat);
  auto isSplashed = [&] {
    for (int i = 0; i < 300; ++i, player.Frames())
      if (player.Thing("Cat").Child("Body")->Get<SpriteRenderer>()->sprite->name == "cat_fluffy_cross") return true;
    return false;
  };
  auto isThoughtOf = [&] { return player.Thing("Thought of a Pail").Child("Bubble")->LocalScale().y > 0.5f; };
  EXPECT_TRUE(isSplashed()) << "by the puddle";
  EXPECT_FALSE(isThoughtOf());
  player.Tap("Plum Umbrella");
  player.Try("Plum Umbrella", {5.8f, -1.5f});
  EXPECT_TRUE(isSplashed()) << "it runs off";
  player.Until("it thinks of what would hold the water", isThoughtOf, 8);
  player.Tap("Plum Umbrella");
  player.Wait(2);
  EXPECT_FALSE(isSplashed() || isThoughtOf()) << "a bowl holds it";
}

}  // namespace
