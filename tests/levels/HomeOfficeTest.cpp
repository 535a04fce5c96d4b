#include "game/flow/LevelInterface.h"
#include "game/levels/home_office/DesktopComputer.h"
#include "game/levels/home_office/Hourglass.h"
#include "game/mechanics/turning/RotateObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const char* const kWindows[] = {"Small Fish", "Large Fish", "Another Clock"};

DesktopComputer& Computer(LevelPlayer& player) { return dynamic_cast<DesktopComputer&>(*player.Level()->Level()); }
Hourglass& Glass(LevelPlayer& player) { return *player.Thing("Hourglass").Get<Hourglass>(); }

void HandToTheFish(LevelPlayer& player) {
  auto& hand = *player.Thing("Hand").Get<RotateObject>();
  for (int tries = 0; tries < 3 && !hand.Placed(); ++tries)
    player.Try("Hand", player.At("Clock") + Vec2{0.62f, -0.95f});
}

void AwaitCat(LevelPlayer& player) {
  const DesktopComputer& computer = Computer(player);
  player.Until("the cat has come and gone", [&] { return computer.HasShownCat() && computer.interactable; }, 9);
}

void ShutWindows(LevelPlayer& player) {
  AwaitCat(player);
  for (const char* window : kWindows) player.Tap(window);
  player.Until("the desktop is back", [&] { return player.Thing("Folder").IsActive(); }, 1);
}

void AwaitSand(LevelPlayer& player) {
  player.Until("it has run through", [&] { return Glass(player).TransferNormal() == 1; }, 9);
}

bool Leans(LevelPlayer& player) { return std::abs(SignedAngle(player.Thing("Frame").LocalRotation())) > 35; }

void AwaitHourglass(LevelPlayer& player) {
  player.Until("it leans over", [&] { return Leans(player); }, 12);
}

const LevelSolution s_waited{"Home Office",
                             "Draggables_0",
                             {ShutWindows, Put("Folder", {-2.76f, -1.72f}), Put("Wool", {-0.92f, -1.72f}),
                              HandToTheFish, AwaitHourglass, Tap("Hourglass")},
                             1,
                             0.1f};

// The hand is as quick as that, or the frames are few; and the clock has just asked to be turned.
TEST(HomeOffice, ClockFollowsAQuickHand) {
  LevelPlayer player("Home Office");
  for (std::size_t i = 0; i < 3; ++i) s_waited.moves[i](player);
  const auto& hand = *player.Thing("Hand").Get<RotateObject>();
  const Vec2 middle = player.At("Clock"), fish = middle + Vec2{0.62f, -0.95f}, noon = middle + Vec2{0, 1};
  player.Until("it asks", [&] { return std::abs(ShorterTurn(0, player.Thing("Hand").LocalRotation())) > 8; });
  bool wasThere = false;
  for (const Vec2 to : {noon, fish, noon}) {
    player.Point(middle + Vec2{0.8f, -0.4f});
    player.hand.PressMouse();
    player.Frames(1);
    player.hand.MoveMouse(Player::OnScreen(to));
    player.hand.ReleaseMouse();
    player.Wait(0.5f);
    EXPECT_EQ(hand.Placed(), to == fish || wasThere) << "there it stays";
    wasThere = hand.Placed();
  }
}

TEST(HomeOffice, EmptyPlacesAskForIconsThatLieAbout) {
  LevelPlayer player("Home Office");
  const auto ask = [&] { return player.Thing("Empty 1").LocalScale().x >= 1; };
  player.Try("Folder", {-5, -0.6f});
  AwaitCat(player);
  for (int frame = 0; frame < 180; ++frame, player.Frames()) ASSERT_FALSE(ask()) << "they are hidden";
  ShutWindows(player);
  player.Try("Folder", {-5, -0.6f});
  player.Try("Bin", {-2.4f, 3.4f});
  EXPECT_EQ(player.Thing("Empty 1").LocalScale().x, 0);
  player.Until("a place asks", ask, 3);
}

TEST(HomeOffice, EmptyPlacesAskWhenNothingElseIsLeft) {
  LevelPlayer player("Home Office");
  const auto ask = [&] { return player.Thing("Empty 1").LocalScale().x >= 1; };
  AwaitCat(player);
  HandToTheFish(player);
  for (int frame = 0; frame < 360; ++frame, player.Frames()) ASSERT_FALSE(ask()) << "there are windows, too";
  ShutWindows(player);
  player.Until("a place asks", ask, 6);
}

TEST(HomeOffice, HourglassTurnsWithTheHand) {
  LevelPlayer player("Home Office");
  AwaitCat(player);
  const Vec2 middle = player.At("Hourglass");
  const auto angle = [&] { return std::abs(SignedAngle(player.Thing("Hourglass").LocalRotation())); };
  player.Point(middle + Vec2{0, 1.2f});
  player.Press();
  player.Point(middle + Vec2{0.8f, 0.8f});
  player.Frames(2);
  EXPECT_NEAR(angle(), 45, 3);
  player.Release();
  player.Wait(0.5f);
  EXPECT_NEAR(angle(), 0, 0.1f) << "it falls back";
  player.Point(middle + Vec2{0, 1.2f});
  player.Press();
  for (Vec2 way : {Vec2{1, 0.6f}, Vec2{1, -0.6f}}) player.Point(middle + way), player.Frames(2);
  player.Release();
  player.Wait(0.5f);
  EXPECT_NEAR(angle(), 180, 0.1f);
}

TEST(HomeOffice, HourglassIsAsSoonThroughAsItWasTurnedOver) {
  LevelPlayer player("Home Office");
  const Hourglass& glass = Glass(player);
  Computer(player).CatEventDelay = 99;
  player.Wait(1);
  EXPECT_TRUE(player.Thing("Grains").IsActive());
  const float run = glass.TransferNormal();
  EXPECT_GT(run, 0.1f);
  player.Tap("Hourglass");
  player.Wait(0.3f);
  EXPECT_NEAR(glass.TransferNormal(), 1 - run, 0.12f);
  player.Until("it is through", [&] { return glass.TransferNormal() == 1; }, 3);
  player.Frames(2);
  EXPECT_FALSE(player.Thing("Grains").IsActive());
}

TEST(HomeOffice, FishComesOnceTheHourglassIsTurnedInTimeAfterAllElse) {
  LevelPlayer player("Home Office");
  player.Until("the cat comes at once", [&] { return player.Thing("Cat on the Keys").IsActive(); }, 0.5f);
  EXPECT_FALSE(player.Thing("Folder").IsActive());
  EXPECT_FALSE(player.Thing("Peeping Cat").IsActive()) << "it is the same one";
  ShutWindows(player);
  AwaitSand(player);
  player.Tap("Hourglass");
  player.Wait(0.3f);
  for (std::size_t i = 1; i < 4; ++i) s_waited.moves[i](player);
  EXPECT_EQ(player.Solution(), "") << "it was turned too early";
  for (; Glass(player).TransferNormal() < 1; player.Frames()) ASSERT_FALSE(Leans(player)) << "it still runs";
  AwaitHourglass(player);
  player.Tap("Hourglass");
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 1);
  const float run = Glass(player).TransferNormal();
  player.Wait(1);
  EXPECT_EQ(Glass(player).TransferNormal(), run) << "time stands still";
}

TEST(HomeOffice, WhoeverIsReadyBeforeTheCatBringsItByTurningTheHourglass) {
  LevelPlayer player("Home Office");
  Computer(player).CatEventDelay = 99;
  for (std::size_t i = 1; i < 4; ++i) s_waited.moves[i](player);
  player.Tap("Hourglass");
  player.Wait(0.5f);
  EXPECT_FALSE(Computer(player).HasShownCat()) << "too early";
  AwaitSand(player);
  player.Tap("Hourglass");
  player.Until("the cat comes", [&] { return Computer(player).IsCatAnimPlaying(); }, 0.5f);
  ShutWindows(player);
  EXPECT_EQ(player.Solution(), "");
  AwaitSand(player);
  player.Tap("Hourglass");
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 1);
}

}  // namespace
