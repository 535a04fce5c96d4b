#include "game/answers/Answers.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_whatIsInside{"Moving Boxes",
                                   "Stickables_0",
                                   {Put("Label Cup", {2.2, 0}), Put("Label Book", {-6.3, -2.4}),
                                    Put("Label Leaf", {-2, 0.6}), Put("Label Paw", {6, -2.2})}};

TEST(MovingBoxes, ALabelLiesStraightOnlyOnItsBox) {
  LevelPlayer player("Moving Boxes");
  player.Drag("Label Cup", {-1.5, -3});
  player.Frames(6);
  EXPECT_TRUE(player.Thing("Tall Box").Get<Answers>()->IsMoving()) << "what is in it protests";
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Label Cup").Get<StickerObject>()->Placed());
  EXPECT_LT(Length(player.At("Label Cup") - Vec2{-1.5, -3}), 0.3f) << "a wrong box holds it where it was let go";
  const Vec2 hole = player.At("Tall Box") + Vec2{0, 1.1f};
  player.Put("Label Cup", hole);
  player.Wait(1);
  EXPECT_LT(player.At("Label Cup").y, hole.y - 1) << "one sees why it is wrong";
  player.Put("Label Cup", {1.5, -3.4});
  EXPECT_TRUE(player.Thing("Label Cup").Get<StickerObject>()->Placed());
  EXPECT_EQ(player.At("Label Cup"), player.At("Middle Box"));

  const Vec2 place = player.At("Small Box");
  player.Put("Label Book", place);
  player.Put("Label Paw", place + Vec2{0.5f, 0.5f});
  EXPECT_EQ(player.At("Label Paw"), place);
  EXPECT_GT(player.At("Label Book").y, place.y + 1.2f) << "it isn't hidden below";
  for (int i = 0; i < 12; ++i) {
    player.Wait(0.5f);
    EXPECT_EQ(player.Thing("Paw").LocalScale().y, 0) << "it would reach out behind the label";
  }
}

TEST(MovingBoxes, LabelsStickToTheWallButNotToTheAir) {
  LevelPlayer player("Moving Boxes");
  for (const char* label : {"Label Cup", "Label Leaf"}) {
    const SceneObject* box = player.Thing(label).Parent();
    for (const Vec2 air : {Vec2{-4.5f, 2.9f}, {-6.7f, 4}, {2.1f, 2.6f}}) {
      player.Try(label, air);
      player.Wait(1);
      EXPECT_EQ(player.Thing(label).Parent(), box) << label << " is back from " << air.x;
    }
  }
  player.Put("Label Cup", {6, 3});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Label Cup") - Vec2{6, 3}), 0.1f);
  player.Put("Label Cup", {2.2f, 0});
  EXPECT_TRUE(player.Thing("Label Cup").Get<StickerObject>()->Placed());
}

TEST(MovingBoxes, NoLabelIsHiddenUnderAnother) {
  LevelPlayer player("Moving Boxes");
  auto expectApart = [&](const std::vector<std::string>& labels) {
    player.Wait(0.5f);
    for (const std::string& one : labels)
      for (const std::string& other : labels)
        if (one < other) EXPECT_GT(Length(player.At(one) - player.At(other)), 0.9f) << one << " and " << other;
  };
  player.Put("Label Leaf", player.At("Label Cup"));
  expectApart({"Label Leaf", "Label Cup"});
  player.Put("Label Paw", player.At("Label Leaf"));
  expectApart({"Label Leaf", "Label Cup", "Label Paw"});
  player.Put("Label Book", player.At("Label Paw"));
  EXPECT_EQ(player.At("Label Book"), player.At("Wide Box"));
  expectApart({"Label Leaf", "Label Cup", "Label Paw", "Label Book"});
}

}  // namespace
