#include "game/objects/DragObject.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPlaces[] = {{-5, 1.5f}, {-2.5f, 1.2f}, {0, 1}, {2.5f, 1.2f}, {5, 1.5f}};
constexpr Vec2 kOverHerNose = kPlaces[2], kInHerArms = {-0.8f, -2.2f};

const std::vector<Move> kTheOtherFour{Put("Wave Fish", kPlaces[0]), Put("Moon Mouse", kPlaces[1]),
                                      Put("Rose Mouse", kPlaces[3]), Put("Lined Fish", kPlaces[4])};

void SeeItComeDown(LevelPlayer& player, const char* thing = "Sun Fish") {
  player.Until("the paw has had it", [&] { return player.At(thing).y < -2 && !player.Loose(thing).IsSliding(); }, 6);
}

std::vector<Move> Moves() {
  std::vector<Move> moves = kTheOtherFour;
  moves.push_back([](LevelPlayer& player) { SeeItComeDown(player); });
  moves.push_back(Put("Sun Fish", kInHerArms));
  return moves;
}
const LevelSolution s_present{"Garland", "Draggables_0", Moves(), 0, 0.8f};

TEST(Garland, OnceCompleteItIsHadDownAsOftenAsItIsHungUpAgain) {
  LevelPlayer player("Garland");
  player.Wait(4);
  EXPECT_TRUE(player.Loose("Sun Fish").InsideTarget()) << "nothing comes down before";
  for (const Move& move : kTheOtherFour) move(player);
  for (int time = 0; time < 2; ++time) {
    SeeItComeDown(player);
    EXPECT_TRUE(player.Solution().empty());
    player.Wait(2);
    EXPECT_TRUE(player.Thing("Paw").IsActive()) << "she goes on feeling for it";
    player.Put("Sun Fish", kOverHerNose);
  }
}

TEST(Garland, ARowThatOnlyLooksCompleteIsRefusedAtOnce) {
  LevelPlayer player("Garland");
  for (std::size_t i = 0; i + 1 < kTheOtherFour.size(); ++i) kTheOtherFour[i](player);
  player.Wait(1);
  player.Try("Lined Fish", kPlaces[4]);
  player.Until("she feels for it", [&] { return player.Thing("Paw").IsActive(); }, 0.3f);
  EXPECT_LT(DrawnAt(player.Thing("Paw")), DrawnAt(player.Thing("Cat"))) << "from behind her head";
  player.Until("she has it down", [&] { return !player.Loose("Sun Fish").InsideTarget(); }, 1.5f);
}

TEST(Garland, NothingComesDownBehindTheBackOfWhoeverHasTheirHandsFull) {
  LevelPlayer player("Garland");
  for (const Move& move : kTheOtherFour) move(player);
  player.Until("she feels for it", [&] { return player.Thing("Paw").IsActive(); }, 2);
  player.Point(player.At("Wave Fish"));
  player.Press();
  player.Wait(4);
  EXPECT_TRUE(player.Loose("Sun Fish").InsideTarget());
}

TEST(Garland, AMouseIsNoPresent) {
  LevelPlayer player("Garland");
  const Vec2 lay = player.At("Moon Mouse");
  player.Put("Moon Mouse", kInHerArms);
  player.Until("she has sneezed it off", [&] { return Length(player.At("Moon Mouse") - lay) < 0.5f; }, 5);
}

TEST(Garland, AMouseOverHerNoseIsSneezedOffWhileSheFeelsForTheFish) {
  LevelPlayer player("Garland");
  for (const Move& move : kTheOtherFour) move(player);
  SeeItComeDown(player);
  player.Wait(2);
  player.Put("Moon Mouse", kOverHerNose);
  player.Until("she has sneezed it off", [&] { return !player.Loose("Moon Mouse").InsideTarget(); }, 5);
}

TEST(Garland, AMouseWhosePlaceIsTakenComesToLieWhereItLayAtFirst) {
  LevelPlayer player("Garland");
  const Vec2 lay = player.At("Moon Mouse");
  for (const Move& move : kTheOtherFour) move(player);
  SeeItComeDown(player);
  player.Put("Moon Mouse", kOverHerNose);
  player.Put("Rose Mouse", kPlaces[1]);
  player.Until("she has sneezed it off", [&] { return Length(player.At("Moon Mouse") - lay) < 0.5f; }, 6);
}

TEST(Garland, AFishPutIntoHerPawIsGivenToHer) {
  LevelPlayer player("Garland");
  for (const Move& move : kTheOtherFour) move(player);
  SeeItComeDown(player);
  player.Wait(2);
  player.Put("Sun Fish", {-0.4f, 0.1f});
  player.Until("she has them on", [&] { return player.Thing("Winner").IsActive(); }, 5);
}

TEST(Garland, GivenFirstTheOthersHangAsTheyLike) {
  LevelPlayer player("Garland");
  player.Put("Lined Fish", kInHerArms);
  player.Put("Wave Fish", kPlaces[0]);
  player.Put("Moon Mouse", kPlaces[1]);
  player.Wait(3);
  EXPECT_TRUE(player.Solution().empty());
  player.Put("Rose Mouse", kPlaces[3]);
  player.Until("she has them on", [&] { return player.Thing("Winner").IsActive(); }, 5);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Garland, SheWearsAllInTheOrderInWhichTheyHung) {
  LevelPlayer player("Garland");
  for (const Move& move : Moves()) move(player);
  player.Until("she has them on", [&] { return player.Thing("Winner").IsActive(); }, 5);
  player.Wait(1);
  float last = -3;
  for (const char* thing : {"Wave Fish", "Moon Mouse", "Sun Fish", "Rose Mouse", "Lined Fish"}) {
    EXPECT_GT(player.At(thing).x, last) << thing;
    last = player.At(thing).x;
  }
  EXPECT_LT(last, 4);
}

}  // namespace
