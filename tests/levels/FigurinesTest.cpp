#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/figurines/LooksAhead.h"
#include "game/objects/LevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kUpper = 1.75f, kLower = -2.35f;

// It is taken by its front, and has come down.
Move Stand(std::string thing, Vec2 at) {
  return [=](LevelPlayer& player) {
    player.Put(thing, at + player.Thing(thing).Get<LevelObject>()->SelectionPoint() - player.At(thing));
    player.Wait(0.8f);
  };
}

const LevelSolution s_threeCouples{"Figurines",
                                   "Groupables_0",
                                   {Stand("Left Cat 1", {5.35f, kLower}), Stand("Right Cat 3", {-5.2f, kUpper}),
                                    Stand("Right Cat 1", {-2.2f, kLower}), Stand("Left Cat 3", {0.4f, kLower})}};

TEST(Figurines, SeeWhatIsBeforeTheirNosesAndNotBehindThem) {
  LevelPlayer player("Figurines");
  const auto& cat = *player.Thing("Left Cat 3").Get<LooksAhead>();
  const auto looks = [&] { return cat.object().Get<SpriteRenderer>()->sprite; };
  EXPECT_EQ(looks(), cat.stares);
  Stand("Wool", {3, 1.1f})(player);
  EXPECT_EQ(looks(), cat.stares) << "behind it";
  Stand("Wool", {-1, 1.1f})(player);
  EXPECT_EQ(looks(), cat.sees);
  Stand("Wool", {-7.2f, -3})(player);
  EXPECT_EQ(looks(), cat.stares);
  Stand("Left Cat 2", {-5, kUpper})(player);  // room
  Stand("Right Cat 1", {-1.8f, kUpper})(player);
  EXPECT_EQ(looks(), cat.blushes);
  Stand("Right Cat 1", {-7, kLower})(player);
  Stand("Right Cat 2", {-1.8f, kUpper})(player);
  EXPECT_EQ(looks(), cat.stares) << "it isn't the one";
}

TEST(Figurines, SighForWhatTheyMissOnceTheHandRests) {
  LevelPlayer player("Figurines");
  const auto sighs = [&](const char* cat) { return player.Thing(cat).LocalScale().y != 1; };
  Stand("Wool", {-1, 1.1f})(player);
  EXPECT_FALSE(sighs("Left Cat 2"));
  player.Until("it sighs", [&] { return sighs("Left Cat 2"); });
  EXPECT_FALSE(sighs("Left Cat 3")) << "it has the wool";
}

TEST(Figurines, FindAGapWhereOthersStand) {
  LevelPlayer player("Figurines");
  Stand("Wool", player.At("Left Cat 3"))(player);
  player.Wait(0.5f);
  EXPECT_GT(std::abs(player.At("Wool").x - player.At("Left Cat 3").x), 1.3f);
  Stand("Left Cat 1", player.At("Left Cat 2"))(player);
  player.Wait(0.5f);
  EXPECT_GT(std::abs(player.At("Left Cat 1").x - player.At("Left Cat 2").x), 1.7f);
  EXPECT_GT(std::abs(player.At("Left Cat 1").x - player.At("Wool").x), 1.3f);
  Stand("Right Cat 3", player.At("Left Cat 2"))(player);
  player.Wait(0.5f);
  EXPECT_GT(std::abs(player.At("Right Cat 3").x - player.At("Left Cat 2").x), 1.7f);
}

TEST(Figurines, NeverStandBeforeTheWall) {
  LevelPlayer player("Figurines");
  player.Drag(player.At("Left Cat 1"), {7.1f, -3.4f});
  player.Wait(1);
  EXPECT_LT(player.At("Left Cat 1").x, 5.5f) << "beside who stands there";
}

TEST(Figurines, CanBeTakenByTheirBacks) {
  LevelPlayer player("Figurines");
  player.Drag(player.At("Left Cat 1") + Vec2{1, -0.4f}, {3.2f, kLower});
  EXPECT_GT(player.At("Left Cat 1").x, 0);
}

}  // namespace
