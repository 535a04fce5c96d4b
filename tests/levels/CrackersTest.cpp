#include "engine/animation/Animator.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/crackers/CrackersShuffleables.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

void SeeTheCatPull(LevelPlayer& player) {
  player.Until("the cat has shown how", [&] {
    return !player.Thing("Cracker 1").AtPath("Whole")->IsActive() && player.Level()->interactable();
  });
  player.Wait(1.5f);
}

Move OntoTheBalcony(const char* musician, int room) {
  return [=](LevelPlayer& player) { player.Put(musician, player.At("Room " + std::to_string(room))); };
}

const LevelSolution s_allPlay{
    "Crackers",
    "Band",
    {Put("Cracker 1", {-4.3f, -2.74f}), Put("Cracker 2", {-2, -2.74f}), Put("Cracker 4", {2.6f, -2.74f}), SeeTheCatPull,
     OntoTheBalcony("Drummer", 1), Tap("Cracker 2"), OntoTheBalcony("Fiddler", 2), Tap("Cracker 3"),
     OntoTheBalcony("Flautist", 3), Tap("Cracker 4"), OntoTheBalcony("Horn Player", 4), Tap("Cracker 5"),
     OntoTheBalcony("Triangle Player", 5)}};

TEST(Crackers, CountOffAsFarAsTheyAreInOrder) {
  LevelPlayer player("Crackers");
  for (int i = 0; i < 2; ++i) s_allPlay.moves[i](player);
  const auto plays = [&](const char* cracker) { return player.Thing(cracker).Get<Animator>()->CurrentState().name; };
  player.Until("the third hops", [&] { return plays("Cracker 3") == "Beckon"; }, 2);
  player.Until("the fifth doesn't belong there", [&] { return plays("Cracker 5") == "Refuse"; }, 2);
  player.Wait(0.5f);
  EXPECT_EQ(plays("Cracker 4"), "Whole") << "it isn't asked";
  player.Until("they count again", [&] { return plays("Cracker 3") == "Beckon"; }, 12);
}

TEST(Crackers, CountFromEitherEnd) {
  LevelPlayer player("Crackers");
  const auto plays = [&](const char* cracker) { return player.Thing(cracker).Get<Animator>()->CurrentState().name; };
  player.Put("Cracker 5", {-4.3f, -2.74f});
  player.Until("most ribbons may come first", [&] { return plays("Cracker 5") == "Beckon"; }, 2);
  player.Until("but not these then", [&] { return plays("Cracker 3") == "Refuse"; }, 2);
}

TEST(Crackers, OutOfOrderMakeTheCatYawn) {
  LevelPlayer player("Crackers");
  player.Put("Cracker 1", {-4.3f, -2.74f});
  Animator& cat = *player.Thing("Cat's Place").Get<Animator>();
  player.Until("it yawns", [&] { return cat.CurrentState().name == "Yawns"; }, 6);
  player.Until("it waits on", [&] { return cat.CurrentState().name == "Sits"; }, 3);
}

TEST(Crackers, RemindTheCatOfTheBalconyWhenAMusicianStaysBelow) {
  LevelPlayer player("Crackers");
  for (int i = 0; i < 4; ++i) s_allPlay.moves[i](player);
  player.Put("Drummer", {-7, -3});
  const auto thinks = [&] {
    return player.Thing("Thought of the Balcony").Get<Animator>()->CurrentState().name == "Beckon";
  };
  player.Until("it thinks of it", thinks);
}

TEST(Crackers, ShowHowTheyArePulledUntilThePlayerHasDoneSo) {
  LevelPlayer player("Crackers");
  for (int i = 0; i < 4; ++i) s_allPlay.moves[i](player);
  const auto thinks = [&] {
    return player.Thing("Thought of Pulling").Get<Animator>()->CurrentState().name == "Beckon";
  };
  player.Until("the cat thinks of it", thinks);
  player.Tap("Cracker 2");
  player.Wait(0.5f);
  EXPECT_FALSE(thinks());
  for (int i = 0; i < 24; ++i) {
    player.Wait(0.5f);
    ASSERT_FALSE(thinks()) << "it is known now";
  }
}

TEST(Crackers, AreNotTakenByTheCatBeforeTheyAreInOrder) {
  LevelPlayer player("Crackers");
  player.Try("Cracker 3", {-5.9f, -3});  // into its paw
  Animator& cat = *player.Thing("Cat's Place").Get<Animator>();
  player.Until("it looks at the row", [&] { return cat.CurrentState().name == "Look"; }, 0.5f);
  player.Until("it waits again", [&] { return cat.CurrentState().name == "Sits"; }, 2);
}

TEST(Crackers, AreSetOffByWhoeverIsLetGoOnThem) {
  LevelPlayer player("Crackers");
  const float size = 1.06f;
  const auto isTorn = [&](const char* cracker) { return !player.Thing(cracker).AtPath("Whole")->IsActive(); };
  player.Tap("Cracker 5");
  player.Wait(1);
  EXPECT_FALSE(isTorn("Cracker 5")) << "they are still to be sorted";
  for (int i = 0; i < 4; ++i) s_allPlay.moves[i](player);
  EXPECT_FALSE(isTorn("Cracker 2"));
  player.Put("Drummer", player.At("Cracker 4"));
  player.Until("he sets it off", [&] { return isTorn("Cracker 4"); }, 1);
  EXPECT_FALSE(isTorn("Cracker 5"));
  EXPECT_FALSE(player.Thing("Drummer's Part").IsActive());
  OntoTheBalcony("Drummer", 4)(player);
  EXPECT_TRUE(player.Thing("Drummer's Part").IsActive()) << "there he plays";
  player.Wait(0.5f);
  EXPECT_NEAR(player.Thing("Drummer").LocalScale().x, size, 0.01f) << "and doesn't crouch any more";
}

TEST(Crackers, HideNobodyWhoseRoomSomebodyElseTakes) {
  LevelPlayer player("Crackers");
  for (int i = 0; i < 6; ++i) s_allPlay.moves[i](player);
  player.Wait(1);
  OntoTheBalcony("Fiddler", 1)(player);
  player.Wait(1);
  ASSERT_NEAR(player.At("Drummer").x, player.At("Cracker 2").x, 0.5f) << "he went where the fiddler came from";
  EXPECT_GT(DrawnAt(player.Thing("Drummer")), DrawnAt(player.Thing("Cracker 2")));
}

}  // namespace
