#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_aHeartEach{
    "Tin Robots",
    "Containables_0",
    {Put("Key", {-5.7f, -2.28f}), Tap("Left Antenna"), Tap("Right Antenna"), Tap("Button Up"),
     Put("Tomato Heart", {-5.7f, -0.28f}), Put("Plum Heart", {5.7f, -0.5f})}};

bool ItsEyesShine(LevelPlayer& player) { return player.Thing("Shining Face").Get<SpriteRenderer>()->IsEnabled(); }

TEST(TinRobots, TheHeartThatIsLeftOverStirs) {
  LevelPlayer player("Tin Robots");
  for (std::size_t i = 0; i + 1 < s_aHeartEach.moves.size(); ++i) s_aHeartEach.moves[i](player);
  const auto stirs = [&] {
    const auto* answers = player.Thing("Plum Heart").Get<Answers>();
    return answers && answers->IsMoving();
  };
  player.Until("it does", stirs);
}

bool Thinks(LevelPlayer& player, const std::string& wish) {
  return player.Thing(wish).Child("Bubble")->LocalScale().x > 0.5f;
}

TEST(TinRobots, MissWhatIsLeftOnceTheyHaveTheirHearts) {
  LevelPlayer player("Tin Robots");
  player.Tap("Button Up");
  player.Wait(8);
  EXPECT_FALSE(Thinks(player, "Wish for Antennas") || Thinks(player, "Key Wish")) << "they have none yet";
  player.Put("Plum Heart", {5.7f, -0.5f});
  player.Until("it thinks of both antennas", [&] { return Thinks(player, "Wish for Antennas"); });
  player.Tap("Left Antenna");
  player.Wait(0.8f);
  player.Until("and again, with one up", [&] { return Thinks(player, "Wish for Antennas"); });
  player.Tap("Right Antenna");
  player.Put("Tomato Heart", {-5.7f, -0.28f});
  player.Until("the other thinks of its key", [&] { return Thinks(player, "Key Wish"); });
  EXPECT_FALSE(Thinks(player, "Wish for Antennas"));
}

TEST(TinRobots, ShineOnceEachHasAHeartWhetherTheChestIsOpenOrShut) {
  LevelPlayer player("Tin Robots");
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Inside").IsActive());
  player.Tap("Button Up");
  player.Wait(0.3f);
  EXPECT_TRUE(player.Thing("Inside").IsActive());
  player.Put("Tomato Heart", {-5.7f, -0.28f});
  EXPECT_FALSE(ItsEyesShine(player));
  player.Put("Plum Heart", {5.7f, -0.5f});
  player.Wait(0.5f);
  EXPECT_TRUE(ItsEyesShine(player));

  player.Tap("Button Down");
  player.Wait(0.3f);
  EXPECT_TRUE(ItsEyesShine(player));
  EXPECT_FALSE(player.Thing("Inside").IsActive());
  EXPECT_TRUE(player.Thing("Tomato Heart").IsActive()) << "given away";
}

TEST(TinRobots, TakeOnlyWhatFits) {
  LevelPlayer player("Tin Robots");
  player.Tap("Button Up");
  player.Wait(0.3f);
  player.Put("Tomato Heart", {5.7f, -0.5f});
  player.Wait(2);
  EXPECT_LT(player.At("Tomato Heart").y, -3) << "on the floor";
  player.Put("Tomato Heart", {0, -0.4f});
  player.Wait(1);
  EXPECT_GT(player.At("Tomato Heart").y, -1) << "back where it came from";

  const IndexedAttribute& march = *player.Thing("Tomato Robot").Get<IndexedAttribute>();
  player.Put("Key", {5.7f, -0.5f});
  player.Wait(1);
  EXPECT_EQ(march.CurrentIndex, 0);
  player.Put("Key", {-5.7f, -2.28f});
  player.Wait(1);
  EXPECT_EQ(march.CurrentIndex, 1);
}

}  // namespace
