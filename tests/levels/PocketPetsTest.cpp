#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kPlaces[] = {-6.3f, -3.15f, 0, 3.15f, 6.3f};

Move Press(std::string pet) {
  return [=](LevelPlayer& player) { player.Touch(pet + "'s Button"); };
}

Move Lay(const char* pet, int place) { return Put(pet, {kPlaces[place], -1.85f}); }

std::vector<Move> AndSendAllToSleep(std::vector<Move> moves) {
  for (const char* pet : {"Snail", "Bat", "Kitten", "Hedgehog", "Octopus"})
    for (int press = 0; press < 2; ++press) moves.push_back(Press(pet));
  return moves;
}

const LevelSolution s_eachBesideItsDream{"Pocket Pets", "DLC2NanopetsShuffleables_0",
                                         AndSendAllToSleep({Lay("Hedgehog", 0), Lay("Octopus", 2)})};

TEST(PocketPets, AreInOrderOnlyAsleep) {
  LevelPlayer player("Pocket Pets");
  for (const Move& move : AndSendAllToSleep({})) move(player);
  Press("Bat")(player);
  for (const Move& move : {Lay("Kitten", 0), Lay("Bat", 1), Lay("Octopus", 2), Lay("Snail", 3)}) move(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "") << "one of them is awake";
  Press("Bat")(player);
  Press("Bat")(player);
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "DLC2NanopetsShuffleables_0") << "from the other end";
  EXPECT_LT(player.Thing("Ending").Scale().x, 0) << "the fish comes from the kitten";
}

TEST(PocketPets, NodOffWhenTheyAreSortedAwake) {
  LevelPlayer player("Pocket Pets");
  const SceneObject &lonely = *player.Thing("Octopus").Child("Dream"),
                    &kittens = *player.Thing("Kitten").Child("Dream");
  Lay("Snail", 4)(player);
  Lay("Hedgehog", 0)(player);
  player.Until("it dreams of somebody who lies elsewhere", [&] { return lonely.IsActive(); });
  EXPECT_FALSE(kittens.IsActive()) << "it has all it wants";
  player.Until("it wakes", [&] { return !lonely.IsActive(); });
}

}  // namespace
