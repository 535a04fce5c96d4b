#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kPlaces[] = {-6.3f, -3.15f, 0, 3.15f, 6.3f};

Move Press(std::string pet) {
  return [=](LevelPlayer& player) { player.Touch(pet + "'s Button"); };
}

Move Lay(const char* pet, int place) { return Put(pet, {kPlaces[place], -1.85f}); }

std::vector<Move> AllAsleep(const std::vector<Move>& then = {}) {
  std::vector<Move> moves;
  for (const char* pet : {"Snail", "Bat", "Kitten", "Hedgehog", "Octopus"})
    for (int press = 0; press < 2; ++press) moves.push_back(Press(pet));
  moves.insert(moves.end(), then.begin(), then.end());
  return moves;
}

const LevelSolution s_eachBesideItsDream{"Pocket Pets", "DLC2NanopetsShuffleables_0",
                                         AllAsleep({Lay("Hedgehog", 0), Lay("Octopus", 2)})};

TEST(PocketPets, AreInOrderOnlyAsleep) {
  LevelPlayer player("Pocket Pets");
  for (const Move& move : AllAsleep()) move(player);
  Press("Bat")(player);
  for (const Move& move : {Lay("Kitten", 0), Lay("Bat", 1), Lay("Octopus", 2)}) move(player);
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "") << "one of them is awake";
  player.Until("it nods off", [&] { return player.Solution() == "DLC2NanopetsShuffleables_0"; }, 2);
  EXPECT_LT(player.Thing("Ending").Scale().x, 0) << "the fish comes from the kitten";
}

TEST(PocketPets, FallAsleepByThemselvesOnceEachLiesBesideItsDream) {
  LevelPlayer player("Pocket Pets");
  Press("Bat")(player);
  Lay("Hedgehog", 0)(player);
  player.Wait(5);
  EXPECT_EQ(player.Solution(), "");
  Lay("Octopus", 2)(player);
  player.Until("all sleep", [&] { return player.Solution() == "DLC2NanopetsShuffleables_0"; }, 6);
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
