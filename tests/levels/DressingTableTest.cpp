#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/fire/Candle.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_toBed = Put("Mirror", {4, 0.4f}), s_toDoor = Put("Mirror", {-5, 0.4f});

void Snuff(LevelPlayer& player) { player.Touch("Candle"); }
void ShutDoor(LevelPlayer& player) { player.Touch("Latch"); }

const LevelSolution s_inMoonlight{
    "Dressing Table", "MirrorCandleController_0", {s_toBed, Snuff, s_toDoor, ShutDoor, s_toBed}};

const LevelStep s_door{"Dressing Table", "door", s_inMoonlight.Until(4)};

struct DressingTable : testing::Test, LevelPlayer {
  DressingTable() : LevelPlayer("Dressing Table") {}
  std::string Shows(const char* thing) { return Thing(thing).Get<SpriteRenderer>()->sprite->name; }
};

TEST_F(DressingTable, NobodySleepsAsLongAsTheHallIsLit) {
  Snuff(*this);
  EXPECT_FALSE(Thing("Candle").Get<Candle>()->IsLit());
  s_toBed(*this);
  Wait(1);
  EXPECT_EQ(Solution(), "");
  s_toDoor(*this);
  ShutDoor(*this);
  Put("Mirror", {2, 0});
  EXPECT_EQ(Solution(), "") << "it shows half a bed";
  Put("Mirror", {3.5f, 0});
  EXPECT_EQ(Solution(), s_inMoonlight.id);
}

TEST_F(DressingTable, TheMirrorThinksOfTheBedWhereItShowsNone) {
  const SceneObject& bubble = Thing("Bubble");
  Put("Mirror", {1, 0.4f});
  Until("it thinks", [&] { return bubble.LocalScale().x > 0.9f; });
  s_toBed(*this);
  Wait(4);
  for (int i = 0; i < 600; ++i, Frames(1)) ASSERT_EQ(bubble.LocalScale().x, 0);
}

TEST_F(DressingTable, TheDoorShutsOnlyWhereItIsSeen) {
  const std::string ajar = Shows("Hall Door");
  ShutDoor(*this);
  EXPECT_EQ(Shows("Hall Door"), ajar) << "the mirror is elsewhere";
  s_toDoor(*this);
  Drag("Latch", {-3, 0});
  EXPECT_EQ(Shows("Hall Door"), ajar) << "that pushes the mirror";
  s_toDoor(*this);
  Drag("Latch", {-8, 0});
  EXPECT_NE(Shows("Hall Door"), ajar) << "there it can go no further";
  ShutDoor(*this);
  EXPECT_EQ(Shows("Hall Door"), ajar);
}

TEST_F(DressingTable, TheMirrorIsTakenByItsFootBesideTheBrush) {
  s_toDoor(*this);
  const Vec2 foot = At("Hairbrush") + Vec2(0.7f, 0.25f);
  Drag(foot, foot + Vec2(3, 0));
  EXPECT_GT(At("Mirror").x, -3);
}

}  // namespace
