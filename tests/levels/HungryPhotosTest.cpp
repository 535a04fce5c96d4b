#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

void Feed(LevelPlayer& player) {
  for (auto [dish, eater] : {std::pair("Chocolate", "Fisherman"),
                             {"Orange", "For the Lady"},
                             {"Bread", "For the Rider"},
                             {"Sardine", "White Cat"}})
    if (!player.Loose(dish).Placed()) player.Put(dish, player.At(eater));
}
const DaySolution s_fed{"daily/levels/hungry_photos", [](LevelPlayer& player) {
                          Feed(player);
                          player.Wait(4);
                          player.Try("Cat", player.At("White Cat"));
                        }};
const LevelStep s_pages[] = {{"Hungry Photos", 0, "1", 0.1f, {Feed}}, {"Hungry Photos", 0, "2"}};

struct HungryPhotos : testing::Test, DayPlayer {
  HungryPhotos() : DayPlayer("Hungry Photos", 1) {}

  bool Shows(const std::string& photo, const std::string& look) { return Thing(photo).Child(look)->IsActive(); }
  std::string Look(const std::string& dish) { return Thing(dish).Get<SpriteRenderer>()->sprite->name; }
};

TEST_F(HungryPhotos, EatWhatTheyLikedBest) {
  See("1 start");
  Put("Chocolate", At("Fisherman"));
  Wait(0.7f);
  See("2 arm");
  Wait(2);
  EXPECT_TRUE(Shows("Fisherman", "Enjoys"));
  EXPECT_NE(Look("Chocolate").find("drunk"), std::string::npos);
  Put("Orange", At("For the Lady"));
  Put("Bread", At("For the Rider"));
  EXPECT_EQ(Solution(), "");
  Put("Sardine", At("White Cat"));
  Wait(1.5f);
  EXPECT_EQ(Solution(), "") << "the white cat misses company";
  EXPECT_TRUE(Shows("White Cat", "Misses"));
  Until("it waves", [&] { return Shows("White Cat", "Arm"); }, 5);
  Wait(0.6f);
  See("3 waves");
  Try("Cat", {0, 0});
  Wait(1);
  EXPECT_EQ(Solution(), "");
  See("4 back");
  Try("Cat", At("White Cat"));
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(0.35f);
  EXPECT_EQ(Look("Cat"), "cat_before_photo") << "it stays up there";
  EXPECT_GT(Thing("Cat").Get<SpriteRenderer>()->sortingLayer, Thing("Sardine").Get<SpriteRenderer>()->sortingLayer);
  Wait(4);
  See("5 solved");
}

TEST_F(HungryPhotos, GiveBackWhatTheyDontLike) {
  const Vec2 lay = At("Sardine");
  Try("Sardine", At("Fisherman"));
  Wait(0.5f);
  EXPECT_TRUE(Shows("Fisherman", "Holds Nose")) << "he had it every day";
  See("holds his nose");
  Wait(3);
  EXPECT_LT(Length(At("Sardine") - lay), 0.4f);
  EXPECT_TRUE(Shows("Fisherman", "Waits"));

  Try("Bread", At("Lady"));
  Wait(0.5f);
  EXPECT_TRUE(Shows("Lady", "Declines"));
  See("declines");
  Wait(3);
  EXPECT_FALSE(Loose("Bread").HasPlace());
  EXPECT_LT(At("Bread").y, -2);
}

TEST_F(HungryPhotos, AreWhereOurCatReachesWhenItIsTouched) {
  Click(At("Cat"));
  Wait(0.5f);
  See("reaches");
  EXPECT_TRUE(Thing("Reaching Paw").Get<Answers>()->IsMoving());
}

}  // namespace
