#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/sewing_trays/PartsWished.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kBearHandle{-3.5f, 4.3f}, kRabbitHandle{0, -4.3f}, kDuckHandle{8, 0};  // while they wait

std::vector<Move> Mend() {
  std::vector<Move> moves;
  auto carry = [&](const char* part, Vec2 handle, Vec2 to) {  // held over its handle, the tray comes
    moves.insert(moves.end(), {Put(part, handle), [](LevelPlayer& player) { player.Wait(0.6f); }, Put(part, to)});
  };
  carry("Rabbit Ear", kRabbitHandle, {-1.85f, 2.4f});  // which had the bear's
  carry("Duck Foot", kDuckHandle, {-1.3f, -2.9f});
  carry("Bear Ear", kBearHandle, {-1.3f, 2.5f});
  carry("Duck Wing", kDuckHandle, {-1.4f, -0.9f});
  carry("Rabbit Tail", kRabbitHandle, {-0.6f, -2});
  carry("Bear Paw", kBearHandle, {-0.6f, -1});
  moves.push_back([](LevelPlayer& player) {
    player.Until("somebody wants a blanket", [&] { return player.Thing("Blanket").IsActive(); });
    player.Wait(0.5f);
    player.Put("Blanket", {3.2f, -2});
  });
  return moves;
}

const LevelSolution s_mended{"Sewing Trays", "Mended", Mend(), false, 3};

TEST(SewingTrays, APieceWaitsBesideTheTrays) {
  constexpr Vec2 beside{7.4f, 3};
  LevelPlayer player("Sewing Trays");
  player.Put("Rabbit Ear", beside);
  EXPECT_LT(DrawnAt(player.Thing("Rabbit Ear")), DrawnAt(player.Thing("Duck Tray"))) << "which slides over it";
  player.Click(kDuckHandle);
  player.Wait(1);
  EXPECT_EQ(player.At("Duck Tray"), Vec2());
  EXPECT_LT(Length(player.At("Rabbit Ear") - beside), 0.1f);
  player.Put("Rabbit Ear", {-1.85f, 2.4f});
  EXPECT_FALSE(player.Loose("Rabbit Ear").Placed()) << "that is the duck";
}

TEST(SewingTrays, ATrayTakesNothingAlongInPassing) {
  LevelPlayer player("Sewing Trays");
  player.Put("Duck Wing", kDuckHandle);  // its place comes past below the hand
  player.Wait(0.6f);
  EXPECT_EQ(player.At("Duck Tray"), Vec2());
  EXPECT_FALSE(player.Loose("Duck Wing").Placed());
  EXPECT_LT(Length(player.At("Duck Wing") - kDuckHandle), 0.2f);
}

TEST(SewingTrays, WhoGetsWhatIsSomebodyElsesThinksOfItsOwnAndGivesItBack) {
  LevelPlayer player("Sewing Trays");
  const Vec2 lay = player.At("Duck Wing");
  for (Vec2 at : {Vec2{-0.5f, -1}, {-1.2f, 2.5f}, {-2.3f, 0}}) {
    player.Try("Duck Wing", at);
    player.Until("it thinks", [&] { return player.Thing("Its Own").Child("Bubble")->LocalScale().x > 0.9f; }, 1.5f);
    player.Wait(1.5f);
    EXPECT_LT(Length(player.At("Duck Wing") - lay), 0.3f) << at.y;
  }
}

TEST(SewingTrays, APawThatMakesRoomForTheWingStaysWhereThatLay) {
  constexpr Vec2 onTheFoot{0, -2.9f};
  LevelPlayer player("Sewing Trays");
  player.Put("Duck Wing", {7.1f, -2.3f});
  player.Click(kDuckHandle);
  player.Wait(1);
  player.Put("Duck Wing", onTheFoot);
  player.Put("Duck Wing", {-1.4f, -0.9f});
  player.Wait(2);
  EXPECT_TRUE(player.Loose("Duck Wing").Placed());
  EXPECT_LT(Length(player.At("Bear Paw") - onTheFoot), 0.3f);
}

TEST(SewingTrays, WhoHasGivenAPieceBackComesToRestAgain) {
  LevelPlayer player("Sewing Trays");
  player.Click(kRabbitHandle);
  player.Wait(1);
  player.Try("Bear Ear", {-1, -2});  // which is sewn onto its head
  player.Wait(3);
  for (int i = 0; i < 30; ++i, player.Wait(0.1f))
    ASSERT_EQ(player.Thing("Rabbit Tray").Child("Toy")->LocalRotation(), 0) << "it shakes itself for ever";
}

TEST(SewingTrays, WhoeverIsLookedAtThinksOfWhatItMisses) {
  LevelPlayer player("Sewing Trays");
  const auto thinks = [&](const char* tray) {
    return player.Thing(tray).AtPath("Its Own/Bubble")->LocalScale().x > 0.9f;
  };
  player.Click(kDuckHandle);
  for (int i = 0; i < 40; ++i, player.Wait(0.5f)) ASSERT_FALSE(thinks("Duck Tray")) << "nothing was tried yet";
  player.Click(kBearHandle);
  player.Wait(1);
  player.Put("Rabbit Ear", {7.4f, 3});
  player.Until("the bear thinks", [&] { return thinks("Bear Tray"); });
  player.Click(kDuckHandle);
  player.Until("the duck thinks", [&] { return thinks("Duck Tray"); });
  EXPECT_FALSE(thinks("Bear Tray"));
}

TEST(SewingTrays, WhatIsSewnOnIsNoLongerThoughtOf) {
  LevelPlayer player("Sewing Trays");
  const auto wishes = [&] {
    const SceneObject& wish = *player.Thing("Bear Tray").AtPath("Its Own/Bubble/Wish");
    wish.Get<PartsWished>()->Show();
    std::string parts;
    for (const SceneObject* picture : wish.Children())
      if (picture->IsActive()) parts += picture->Get<SpriteRenderer>()->sprite->name + " ";
    return parts + (wish.Get<SpriteRenderer>()->IsEnabled() ? "heart" : "");
  };
  const std::vector<Move> moves = Mend();
  EXPECT_EQ(wishes(), "bear_ear bear_paw ");
  for (std::size_t i = 0; i < 9; ++i) moves[i](player);
  player.Wait(0.2f);
  EXPECT_EQ(wishes(), "bear_paw ");
  player.Click(kDuckHandle);  // which has its paw
  player.Wait(1);
  for (std::size_t i = 15; i < 18; ++i) moves[i](player);
  player.Wait(0.2f);
  EXPECT_EQ(wishes(), "heart");
}

TEST(SewingTrays, AllAreSeenTogetherInTheEnd) {
  LevelPlayer player("Sewing Trays");
  for (const Move& move : Mend()) move(player);
  player.Wait(1.5f);
  for (const char* part : {"Bear Ear", "Bear Paw", "Rabbit Ear", "Rabbit Tail", "Duck Wing", "Duck Foot"})
    EXPECT_TRUE(player.Loose(part).Placed()) << part;
  player.Until("the cat has a bed, too", [&] { return player.At("Fourth Bed").x < 4; }, 3);
  std::vector<Bounds> beds;
  for (const char* tray : {"Bear Tray", "Rabbit Tray", "Duck Tray", "Fourth Bed"}) {
    const Bounds bounds = player.Thing(tray).Get<SpriteRenderer>()->WorldBounds();
    EXPECT_TRUE(std::abs(bounds.centre.x) < 8.89f - bounds.Size().x / 2) << tray;
    for (const Bounds& other : beds)
      EXPECT_TRUE(std::abs(other.centre.x - bounds.centre.x) > 6 || std::abs(other.centre.y - bounds.centre.y) > 3.8f);
    beds.push_back(bounds);
  }
}

}  // namespace
