#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<StickerObject*> AllGum(LevelPlayer& player) {
  return player.Level()->LevelTransform()->AllInChildren<StickerObject>();
}
void Stick(LevelPlayer& player, const StickerObject& gum, Vec2 to) {  // all have the same name
  gum.object().name = "This Gum";
  player.Put("This Gum", to);
  gum.object().name = "Gum";
  player.Wait(0.5f);
}

// Any wad that shuts no hole yet.
Move Shut(std::string hole) {
  return [=](LevelPlayer& player) {
    const std::vector<StickerObject*> all = AllGum(player);
    Stick(player, **std::ranges::find_if(all, [](auto* gum) { return !gum->Placed(); }), player.At(hole));
  };
}

// It sees nothing from the start, and so stays calm.
const LevelSolution s_oneOnEach{
    "Chewing Gum", "Stickables_0", {Shut("Porthole"), Shut("Hole 1"), Shut("Hole 2"), Shut("Hole 3"), Shut("Hole 4")}};

void FlyOffOnce(LevelPlayer& player, const std::string& jet) {
  for (int hole = 1; hole <= 4; ++hole)
    if (player.Thing("Jet " + std::to_string(hole)).IsActive()) Shut("Hole " + std::to_string(hole))(player);
  player.Until("the sword comes through", [&] { return player.Thing(jet).IsActive(); }, 4);
  player.Wait(1);
}

TEST(ChewingGum, FliesOffOneHoleAfterTheOtherUntilThePaneIsBlind) {
  LevelPlayer player("Chewing Gum");
  FlyOffOnce(player, "Jet 1");
  for (const StickerObject* gum : AllGum(player)) EXPECT_TRUE(gum->IsSticking());
  FlyOffOnce(player, "Jet 2");
  Shut("Porthole")(player);
  Shut("Hole 2")(player);
  player.Until("it is solved", [&] { return !player.Solution().empty(); }, 2);
}

TEST(ChewingGum, ShutsItsHoleHoweverMuchComesOnTop) {
  LevelPlayer player("Chewing Gum");
  const std::vector<StickerObject*> gum = AllGum(player);
  for (const std::size_t wad : {0, 1}) Stick(player, *gum[wad], player.At("Hole 1"));
  for (const std::size_t wad : {0, 1}) EXPECT_EQ(gum[wad]->object().Get<SpriteRenderer>()->sprite->name, "gum_flat");
}

TEST(ChewingGum, FliesOntoNoOtherGum) {
  LevelPlayer player("Chewing Gum");
  const StickerObject& first = *AllGum(player).front();
  Stick(player, first, {0, 3.9f});
  const Vec2 at = first.object().Position().xy();
  for (int hole = 1; hole <= 4; ++hole) {
    const std::string name = "Hole " + std::to_string(hole);
    Stick(player, *AllGum(player)[static_cast<std::size_t>(hole)], player.At(name));
  }
  player.Until("the sword comes through", [&] { return player.Thing("Jet 1").IsActive(); }, 4);
  player.Wait(1);
  for (const StickerObject* gum : AllGum(player))
    if (gum != &first) EXPECT_GT(Length(gum->object().Position().xy() - at), 1.4f);
}

TEST(ChewingGum, GivesTheLollipopAFaceThatWinks) {
  LevelPlayer player("Chewing Gum");
  const std::vector<StickerObject*> gum = AllGum(player);
  Stick(player, *gum[2], {-6, 0.3f});
  Stick(player, *gum[3], {-6.6f, -0.7f});
  EXPECT_FALSE(player.Thing("Lollipop").Get<Answers>()->IsMoving());
  Stick(player, *gum[4], {-5.4f, -0.7f});
  player.Until("it winks", [&] { return player.Thing("Lollipop").Get<Answers>()->IsMoving(); }, 1);
}

TEST(ChewingGum, LeavesRoomForTheHandOnAllThatHoldsIt) {
  LevelPlayer player("Chewing Gum");
  const std::pair<const char*, Vec2> free[] = {
      {"Lollipop", {-6, -0.7f}}, {"Barrel", {-6, -3.3f}},     {"Boot", {-2, -3.3f}},       {"Bell", {-3, 2.8f}},
      {"Cat", {3.6f, -2}},       {"Swordfish", {2.2f, 2.2f}}, {"Lantern", {-3.35f, -0.5f}}};
  for (const auto& [thing, at] : free) {
    player.Point(at);
    player.Press();
    player.Release();
    player.Frames(3);
    EXPECT_TRUE(player.Thing(thing).Get<Answers>()->IsMoving()) << thing;
  }
}

TEST(ChewingGum, SticksToTheCatAndIsNotLostBehindIt) {
  LevelPlayer player("Chewing Gum");
  const Vec2 cat = player.At("Cat");
  player.Drag(Vec2{-6.85f, 1.2f}, cat);
  player.Wait(0.5f);
  player.Drag(cat, {-6, 0});
  ASSERT_TRUE(player.taken);
  EXPECT_EQ(player.taken->name, "Gum");
}

}  // namespace
