#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr float kPlaces[] = {-6.3f, -3.15f, 0, 3.15f, 6.3f};

Move Lay(const char* pet, int place) { return Put(pet, {kPlaces[place], -1.85f}); }

const LevelSolution s_eachBesideItsDream{
    "Pocket Pets", "DLC2NanopetsShuffleables_0", {Lay("Octopus", 1), Lay("Hedgehog", 0)}};

bool IsContent(LevelPlayer& player, const char* pet) { return player.Thing(pet).Child("Heart")->IsActive(); }

TEST(PocketPets, FallAsleepBesideWhomTheyDreamOf) {
  LevelPlayer player("Pocket Pets");
  player.Wait(1);
  EXPECT_TRUE(IsContent(player, "Kitten")) << "it has all it wants";
  EXPECT_FALSE(IsContent(player, "Bat"));
  Lay("Bat", 2)(player);
  player.Wait(1);
  EXPECT_TRUE(IsContent(player, "Bat")) << "at once";
  player.Touch("Bat's Button");
  player.Wait(1);
  EXPECT_TRUE(IsContent(player, "Bat")) << "it doesn't stay awake there";
  Lay("Bat", 0)(player);
  player.Wait(1);
  EXPECT_FALSE(IsContent(player, "Bat")) << "asleep, but alone";
  for (const Move& move : {Lay("Kitten", 0), Lay("Octopus", 2)}) move(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "DLC2NanopetsShuffleables_0") << "from the other end";
  EXPECT_LT(player.Thing("Ending").Scale().x, 0) << "the fish comes from the kitten";
}

TEST(PocketPets, ShowWhomTheyMissAfterASingleMove) {
  LevelPlayer player("Pocket Pets");
  const SceneObject& hedgehogs = *player.Thing("Hedgehog").Child("Dream");
  Lay("Hedgehog", 4)(player);
  player.Until("it dreams of somebody who lies elsewhere", [&] { return hedgehogs.IsActive(); });
  EXPECT_FALSE(IsContent(player, "Hedgehog"));
  player.Until("it wakes", [&] { return !hedgehogs.IsActive(); });
}

TEST(PocketPets, TheCatLongsForThemAsLongAsTheyLieApart) {
  LevelPlayer player("Pocket Pets");
  Lay("Octopus", 1)(player);  // beside the snail that dreams of it
  player.Until("the cat thinks", [&] { return SomebodyThinks(player); });
}

TEST(PocketPets, TheFishSwimsThroughTheDreamsInSight) {
  LevelPlayer player("Pocket Pets");
  for (const Move& move : s_eachBesideItsDream.moves) move(player);
  player.Until("it comes", [&] { return player.Thing("Fish").IsActive(); });
  for (const char* pet : {"Octopus", "Hedgehog", "Snail", "Bat", "Kitten"})
    EXPECT_GT(DrawnAt(player.Thing("Fish")), DrawnAt(player.Thing(pet))) << pet;
}

}  // namespace
