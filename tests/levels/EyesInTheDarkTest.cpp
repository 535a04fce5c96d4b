#include "game/events/GameEventManager.h"
#include "game/levels/eyes_in_the_dark/CatEyesController.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// With the key that lay below the last drawer.
void OpenTheHouse(LevelPlayer& player) {
  player.Put("House Key", {1, -1});
  player.Until("we are in", [&] { return player.Loose("Cat's Eyes").TakesInput(); }, 7);
  player.Frames(5);
}

struct EyesInTheDark : testing::Test {
  LevelPlayer player{"Eyes in the Dark"};
  EyesInTheDark() { OpenTheHouse(player); }
};

const LevelSolution s_eachOnItsHead{
    "Eyes in the Dark",
    "CatEyesController_0",
    {OpenTheHouse, Put("Jug's Eyes", {-7.4f, 0.6f}), Put("Cat's Eyes", {-1, -0.8f}), Put("Clock's Eyes", {2.2f, -0.5f}),
     Put("Book's Eyes", {-4.2f, -1}), Put("Chair's Eyes", {6, 0})}};

bool IsAwake(LevelPlayer& player, const char* eyes) {
  return player.Thing(eyes).Get<IndexedAnimation>()->CurrentIndex == 0;
}

TEST(HouseKey, LiesOnTheSandWhereverItIsLetGo) {
  LevelPlayer player{"Eyes in the Dark"};
  const Vec2 lay = player.At("House Key");
  for (const Vec2 to : {Vec2{-6, 4}, {4.3f, -2}}) {
    player.Try("House Key", to);
    player.Wait(1.5f);
    EXPECT_NEAR(player.At("House Key").y, lay.y, 0.1f);
    EXPECT_LT(player.At("House Key").x, 2) << "no key lies on a face";
  }
}

TEST_F(EyesInTheDark, OpenOverTheirOwnHeadAlone) {
  player.Put("Cat's Eyes", {2.1f, -0.7f});
  player.Wait(1);
  EXPECT_FALSE(IsAwake(player, "Cat's Eyes")) << "the clock is wider";
  EXPECT_FALSE(player.Loose("Cat's Eyes").snapped);

  player.Point(player.At("Cat's Eyes"));
  player.Press();
  player.Point({-1, -0.9f});
  EXPECT_TRUE(IsAwake(player, "Cat's Eyes")) << "in the hand";
  player.Release();
  EXPECT_TRUE(player.Loose("Cat's Eyes").Placed());
  player.Put("Clock's Eyes", {2.1f, -0.7f});
  EXPECT_TRUE(player.Loose("Clock's Eyes").Placed());
}

TEST_F(EyesInTheDark, FallAsleepAgainAwayFromTheirOwnHead) {
  player.Point(player.At("Book's Eyes"));
  player.Press();
  player.Point({-4.4f, -1.1f});
  EXPECT_TRUE(IsAwake(player, "Book's Eyes"));
  player.Point({-7.4f, 0.4f});
  player.Release();
  player.Wait(1);
  EXPECT_FALSE(IsAwake(player, "Book's Eyes")) << "on the jug";
  player.Put("Book's Eyes", {-4.4f, -1.1f});
  EXPECT_TRUE(IsAwake(player, "Book's Eyes"));
}

TEST_F(EyesInTheDark, FollowTheHand) {
  player.Put("Cat's Eyes", {-1, -0.8f});
  player.Wait(0.5f);
  const SceneObject& middle = *player.Thing("Cat's Eyes").Child("Left Eye");
  auto look = [&] { return (middle.Child("Pupil")->Position() - middle.Position()).xy(); };
  player.Point({8, -1});
  player.Frames(2);
  EXPECT_GT(look().x, 0.05f);
  player.Point({-8, -1});
  player.Frames(2);
  EXPECT_LT(look().x, -0.05f);
  player.Point(middle.Position().xy());
  player.Frames(2);
  EXPECT_NEAR(look().x, 0, 0.02f);
}

class CountsReports : public Component {
 public:
  int reports = 0;

 protected:
  void Enabled() override {
    GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &CountsReports::Solved);
  }

 private:
  void Solved(GameEventData&) { ++reports; }
};
REGISTER_COMPONENT(CountsReports)

TEST_F(EyesInTheDark, ReportTheirEndOnce) {
  auto* count = player.Thing("Room").Add<CountsReports>();
  for (std::size_t i = 1; i < s_eachOnItsHead.moves.size(); ++i) s_eachOnItsHead.moves[i](player);
  player.Wait(4);
  EXPECT_EQ(count->reports, 2) << "that all have their heads, and that they have seen it";
}

TEST_F(EyesInTheDark, TryToBeAsWideAsTheHeadOfAnother) {
  const SceneObject &wide = player.Thing("Chair's Eyes"), &narrow = player.Thing("Jug's Eyes");
  const float wideAtFirst = wide.LocalScale().x, narrowAtFirst = narrow.LocalScale().x;
  player.Put("Chair's Eyes", {-1.08f, -0.95f});
  player.Until("they make themselves narrow", [&] { return wide.LocalScale().x < 0.7f * wideAtFirst; });
  player.Until("the cat would like to see them awake", [&] { return player.Thing("Bubble").LocalScale().x > 0.9f; });
  player.Put("Jug's Eyes", {5.85f, -0.35f});
  player.Until("and wide", [&] { return narrow.LocalScale().x > 1.3f * narrowAtFirst; });
}

}  // namespace
