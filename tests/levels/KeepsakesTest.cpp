#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/keepsakes/DrawerBossDLC1.h"
#include "game/objects/Draggables.h"
#include "tests/levels/LevelPlayer.h"

namespace {

DrawerBossDLC1& Boss(LevelPlayer& player) { return *player.Level()->LevelTransform()->Get<DrawerBossDLC1>(); }

constexpr Vec2 kLock{0, 1.6f};  // of the shut drawer

Move Turn(const char* key) {
  return [=](LevelPlayer& player) {
    const Drawer& drawer = *Boss(player).MainDrawer;
    player.Until(
        "the drawer is shut", [&] { return drawer.object().IsActive() && !drawer.Open() && !drawer.IsTransitioning(); },
        8);
    player.Wait(0.5f);
    player.Try(key, kLock);
    player.Until("the drawer is open", [&] { return drawer.Open() && !drawer.IsTransitioning(); });
    player.Frames(5);
  };
}

void LetHerIn(LevelPlayer& player) {
  player.Until("somebody knocks", [&] { return player.Thing("Her Key").IsActive(); }, 8);
  player.Wait(0.5f);
  player.Put("Her Key", {1.5f, 0});
}

const LevelSolution s_backToHerChildhood{
    "Keepsakes",
    "Keepsakes",
    {Turn("Wave Key"), Put("Second", {-3.15f, 0.4f}), Put("First", {0, 1.3f}), Put("Third", {3.15f, -0.1f}),  //
     Turn("Photo Key"), Put("Baby", {-4.96f, 0.2f}),                                                          //
     Put("Child", {-2.48f, 0.2f}), Put("Girl", {0, 0.2f}),                                                    //
     Turn("Shell Key"), Put("Left Ear", {-0.2f, 1.75f}),                                                      //
     Put("Right Ear", {3.3f, 1.75f}), Put("Left Eye", {0.3f, 0.1f}),                                          //
     Put("Right Eye", {2.8f, 0.1f}), Put("Nose", {1.55f, -0.75f}), LetHerIn},
    1};

const LevelStep s_medals{"Keepsakes", "medals", s_backToHerChildhood.Until(4)};
const LevelStep s_photos{"Keepsakes", "photos", s_backToHerChildhood.Until(8)};

void GoOnTo(LevelPlayer& player, std::size_t firstMove, std::size_t move) {
  for (std::size_t i = firstMove; i < move; ++i) s_backToHerChildhood.moves[i](player);
}

TEST(Keepsakes, HaveOneKeyAtATime) {
  LevelPlayer player("Keepsakes");
  const auto shown = [&] {
    std::string keys;
    for (const char* key : {"Wave", "Photo", "Shell"})
      keys += player.Thing(key + std::string(" Key")).IsActive() ? key : "";
    return keys;
  };
  player.Until("the drawer is shut", [&] { return Boss(player).MainDrawer->object().IsActive(); });
  EXPECT_EQ(shown(), "Wave");
  GoOnTo(player, 0, 1);
  EXPECT_EQ(shown(), "") << "it is in the lock";
  GoOnTo(player, 1, 4);
  player.Until("the next one shows", [&] { return shown() == "Photo"; }, 4);
}

TEST(Keepsakes, AreShutAwayByWhoPushesTheDrawer) {
  LevelPlayer player("Keepsakes");
  const Drawer& drawer = *Boss(player).MainDrawer;
  const Vec2 front{4.5f, -4};  // in the drawer
  GoOnTo(player, 0, 1);
  player.Click(player.At("Main Drawer") + front);
  player.Wait(1);
  EXPECT_TRUE(drawer.Open()) << "nothing is in order yet";
  GoOnTo(player, 1, 4);
  player.Until("all is in order", [&] { return player.Thing("Medals").Get<Draggables>()->IsSolved; }, 1);
  player.Click(player.At("Main Drawer") + front);
  player.Frames(2);
  EXPECT_TRUE(drawer.Locked());
  GoOnTo(player, 4, 5);
  EXPECT_TRUE(player.Thing("Photos").IsActive()) << "it was shut once, not twice";
}

TEST(Keepsakes, MayBeAPuzzleOfAnyKind) {
  LevelPlayer player("Keepsakes");
  GoOnTo(player, 0, 1);
  Boss(player).puzzleControllers[0] = player.Thing("Medals").Add<ObjectController>();
  player.Click(player.At("Main Drawer") + Vec2{4.5f, -4});
  player.Wait(1);
  EXPECT_TRUE(Boss(player).MainDrawer->Open()) << "it isn't solved";
}

TEST(Keepsakes, WaitForTheirOwnPuzzle) {
  LevelPlayer player("Keepsakes");
  GoOnTo(player, 0, 1);
  for (const Move& move : {Put("First", {-3.15f, 0.4f}), Put("Second", {0, 1.3f}), Put("Third", {3.15f, -0.1f})})
    move(player);
  player.Wait(2);
  EXPECT_TRUE(Boss(player).MainDrawer->Open()) << "the first one belongs in the middle";
  EXPECT_TRUE(player.Loose("First").isMisfit);
  Put("First", {0, 1.3f})(player);
  EXPECT_FALSE(player.Loose("Third").TakesInput()) << "they are in order";
  player.Until("they are locked away", [&] { return !player.Thing("Medals").IsActive(); }, 4);
  EXPECT_TRUE(player.Thing("Photo Key").IsActive());
  EXPECT_EQ(player.Solution(), "");
}

TEST(Keepsakes, MayLeadFromTodayToHerChildhood) {
  LevelPlayer player("Keepsakes");
  GoOnTo(player, 0, 5);
  for (const Move& move :
       {Put("Now", {-4.96f, 0.2f}), Put("Woman", {-2.48f, 0.2f}), Put("Girl", {0, 0.2f}), Put("Child", {2.48f, 0.2f})})
    if (!player.Thing("Photos").Get<Draggables>()->IsSolved) move(player);
  player.Until("the next key comes", [&] { return player.Thing("Shell Key").IsActive(); }, 4);
}

TEST(Keepsakes, APhotoThatAloneIsOutOfTurnSlips) {
  LevelPlayer player("Keepsakes");
  GoOnTo(player, 0, 5);
  for (const Move& move : {Put("Now", {4.96f, 0.2f}), Put("Baby", {-4.96f, 0.2f}), Put("Woman", {0, 0.2f})})
    move(player);
  const auto slips = [&](const char* photo) { return player.Thing(photo).Get<Answers>()->IsMoving(); };
  EXPECT_FALSE(slips("Girl")) << "it only had to make room";
  player.Until("it slips", [&] { return slips("Child"); }, 3);
  EXPECT_FALSE(slips("Girl"));
}

TEST(Keepsakes, MayHaveCurledEars) {
  LevelPlayer player("Keepsakes");
  GoOnTo(player, 0, 9);
  const Drawer& drawer = *Boss(player).MainDrawer;
  for (const Move& move :
       {Put("Left Eye", {3.3f, 1.75f}), Put("Left Ear", {0.3f, 0.1f}), Put("Right Ear", {-0.2f, 1.75f}),
        Put("Right Eye", {2.8f, 0.1f}), Put("Nose", {1.55f, -0.75f})})
    move(player);
  player.Wait(2);
  EXPECT_TRUE(drawer.Open()) << "each ear is another";
  Put("Right Ear", {2.8f, 0.1f})(player);  // they change places
  player.Until("it is a cat", [&] { return player.Thing("Shells").Get<Draggables>()->IsSolved; }, 2);
}

}  // namespace
