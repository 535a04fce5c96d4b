#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kLeft = -6.85f, kDoor = -4.2f, kRight = -1.55f;  // where towers can stand in the larder

// With the key that she has left us.
void OpenHerDoor(LevelPlayer& player) {
  player.Put("Her Key", {1.5f, 0});
  player.Until("we are in", [&] { return player.Loose("Fish 1").TakesInput(); }, 6);
  player.Frames(5);
}

struct Tins : testing::Test {
  LevelPlayer player{"Tins"};
  Tins() { OpenHerDoor(player); }
};

// Above the tower, onto which it falls.
Move Onto(float column, const char* tin) { return Put(tin, {column, 2.6f}); }

void BringSupper(LevelPlayer& player) {
  player.Until("the cat has come in", [&] { return player.Thing("At Home").IsActive(); }, 6);
  player.Put("Bowl", {4.7f, -3});
}

const LevelSolution s_byKind{
    "Tins",
    "TinTowers_0",
    {OpenHerDoor, Onto(kLeft, "Mouse 2"), Onto(kLeft, "Mouse 3"), Onto(kRight, "Bird 2"), Onto(kRight, "Bird 3"),
     Onto(kDoor, "Fish 2"), Onto(kDoor, "Fish 3"), Onto(kLeft, "Fish 1"),  // with those on it
     BringSupper}};

bool LooksOut(LevelPlayer& player) { return player.Thing("Looks Out").IsActive(); }

TEST(Keys, StirWhereTheyAreLeftLying) {
  for (const auto& [level, key] : {std::pair{"Tins", "Her Key"}, std::pair{"Eyes in the Dark", "House Key"}}) {
    LevelPlayer player(level);
    player.Until("it stirs", [&] { return player.Thing(key).Get<Answers>()->IsMoving(); }, 4);
  }
}

TEST_F(Tins, MayHaveOneOfEachInEveryThree) {
  for (const Move& move : {Onto(kLeft, "Fish 1"), Onto(kLeft, "Bird 2"), Onto(kLeft, "Bird 3"), Onto(kLeft, "Mouse 2"),
                           Onto(kLeft, "Fish 2"), Onto(kRight, "Fish 3")})
    move(player);
  EXPECT_EQ(player.Solution(), "");
  Onto(kRight, "Mouse 3")(player);
  BringSupper(player);
  player.Until("it is solved", [&] { return player.Solution() == "TinTowers_0"; }, 3);
}

TEST_F(Tins, AllNineFitOnOneTower) {
  for (const char* tin : {"Mouse 2", "Mouse 3", "Fish 1", "Fish 2", "Fish 3", "Bird 1", "Bird 2", "Bird 3"})
    Put(tin, {kLeft, 4.4f})(player);
  BringSupper(player);
  player.Until("it is solved", [&] { return player.Solution() == "TinTowers_0"; }, 3);
  EXPECT_LT(player.At("Bird 3").y, 4.6f) << "on the screen";
}

TEST_F(Tins, InAMuddleDontCount) {
  for (const char* tin : {"Mouse 2", "Bird 2", "Fish 1", "Fish 2", "Mouse 3"}) Onto(kLeft, tin)(player);
  for (const char* tin : {"Bird 3", "Fish 3"}) Onto(kRight, tin)(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  for (const char* tin : {"Mouse 1", "Mouse 2", "Fish 1", "Fish 2", "Bird 1", "Bird 3"})
    EXPECT_FALSE(player.Loose(tin).isMisfit) << tin;
  for (const char* tin : {"Bird 2", "Mouse 3", "Fish 3"}) EXPECT_TRUE(player.Loose(tin).isMisfit) << tin;
}

TEST_F(Tins, OutOfOrderLeaveTheCatWithoutAWish) {
  for (const Move& move :
       {Onto(kLeft, "Mouse 2"), Onto(kLeft, "Mouse 3"), Onto(kRight, "Bird 2"), Onto(kRight, "Bird 3"),
        Onto(kLeft, "Fish 1"), Onto(kLeft, "Fish 2"), Onto(kRight, "Fish 3")})
    move(player);
  const SceneObject& bubble = *player.Thing("Wants Supper").Child("Bubble");
  for (int frame = 0; frame < 1200; ++frame, player.Frames())
    ASSERT_EQ(bubble.LocalScale().x, 0) << "it would be given that";
}

TEST_F(Tins, HopTogetherForWhoeverWaits) {
  Onto(kLeft, "Fish 1")(player);
  const auto hops = [&](const char* tin) { return player.Thing(tin).Get<Answers>()->IsMoving(); };
  player.Until("the fish hop", [&] { return hops("Fish 1") && hops("Fish 2") && hops("Fish 3"); });
  EXPECT_FALSE(hops("Bird 1"));
}

TEST_F(Tins, StayOnceTheCatIsHungry) {
  for (std::size_t i = 1; i + 1 < s_byKind.moves.size(); ++i) s_byKind.moves[i](player);
  player.Until("it has come in", [&] { return player.Thing("At Home").IsActive(); }, 6);
  player.Point(player.At("Fish 1"));
  player.Press();
  EXPECT_TRUE(player.Thing("Bowl").Get<Answers>()->IsMoving()) << "it is the bowl's turn";
}

TEST_F(Tins, AreLiftedWhileTheyStandBeforeTheDoor) {
  EXPECT_FALSE(LooksOut(player));
  for (std::size_t i = 1; i + 2 < s_byKind.moves.size(); ++i) {
    player.Wait(1.5f);
    EXPECT_FALSE(LooksOut(player)) << "there is more to do";
    s_byKind.moves[i](player);
  }
  player.Until("somebody lifts the tower", [&] { return LooksOut(player); }, 1.5f);
  player.Until("it is hungry", [&] { return player.Thing("Wants Supper").Child("Bubble")->LocalScale().x > 0.9f; });
  player.Put("Fish 1", {4.7f, 1.5f});
  BringSupper(player);
  player.Until("it is solved", [&] { return player.Solution() == "TinTowers_0"; }, 1.5f);
  EXPECT_FALSE(LooksOut(player));
}

TEST_F(Tins, MayStandInOrderOnTheTrolley) {
  for (const Move& move : {Put("Fish 1", {2.2f, 1}), Onto(kLeft, "Mouse 2"), Onto(kLeft, "Mouse 3"),
                           Onto(kRight, "Bird 2"), Onto(kRight, "Bird 3")})
    move(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  Put("Fish 2", {2.2f, 2})(player);
  BringSupper(player);
  player.Until("it is solved", [&] { return player.Solution() == "TinTowers_0"; }, 1.5f);
}

TEST_F(Tins, AreLiftedInTidyRowsToo) {
  for (const Move& move : {Put("Fish 1", {2.2f, 1}), Put("Mouse 2", {kDoor, -2}), Put("Bird 1", {4.7f, -2.7f}),
                           Put("Mouse 3", {kRight, -2}), Put("Fish 2", {7.2f, 0.5f}), Put("Bird 3", {7.2f, -2.7f})})
    move(player);
  player.Wait(3);
  EXPECT_FALSE(LooksOut(player)) << "a fish lies on another one, and leaves a gap";
  Put("Fish 1", {4.7f, 0})(player);
  player.Until("somebody lifts those before the door", [&] { return LooksOut(player); }, 3);
}

TEST(HerDoor, StandsOpenForWhoeverHasBeenIn) {
  LevelPlayer player("Tins");
  EXPECT_FALSE(player.Loose("Fish 1").TakesInput()) << "it is shut";
  player.Solve();
  player.Until("it offers another try", [] { return MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady(); });
  player.Choose("Once More");
  player.Until("it begins again", [&] { return player.Level()->interactable(); });
  EXPECT_TRUE(player.Loose("Fish 1").TakesInput());
}

TEST_F(Tins, StandInLineWhereverTheyAreLetGo) {
  player.Put("Fish 1", {-0.4f, 3});
  player.Wait(1);
  EXPECT_NEAR(player.At("Fish 1").x, kRight, 0.01f);
  EXPECT_GT(player.At("Fish 1").y, player.At("Bird 1").y + 0.8f);
  player.Put("Bird 1", {-4.9f, -2});
  player.Wait(1);
  for (const char* tin : {"Bird 1", "Fish 1"}) EXPECT_NEAR(player.At(tin).x, kDoor, 0.01f) << tin;
}

}  // namespace
