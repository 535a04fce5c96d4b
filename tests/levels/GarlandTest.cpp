#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPlaces[] = {{-5, 1.5f}, {-2.5f, 1.2f}, {0, 1}, {2.5f, 1.2f}, {5, 1.5f}};
constexpr Vec2 kOverHerNose = kPlaces[2];

// One hangs there from the start, and comes down.
void SeeItComeDown(LevelPlayer& player) {
  player.Until(
      "the paw has had it", [&] { return player.At("Sun Fish").y < -2 && !player.Loose("Sun Fish").IsSliding(); }, 5);
}

std::vector<Move> AllButTheLast() {
  return {SeeItComeDown, Put("Sun Fish", kPlaces[0]), Put("Moon Mouse", kPlaces[1]), Put("Rose Mouse", kPlaces[3]),
          Put("Lined Fish", kPlaces[4])};
}
std::vector<Move> Moves() {
  std::vector<Move> moves = AllButTheLast();
  moves.push_back(Put("Wave Fish", kOverHerNose));
  return moves;
}
const LevelSolution s_wakes{"Garland", "Draggables_0", Moves()};

TEST(Garland, WhatHangsOverHerNoseComesDownAsLongAsOthersAreMissing) {
  LevelPlayer player("Garland");
  SeeItComeDown(player);
  for (const char* thing : {"Wave Fish", "Rose Mouse"}) {
    const Vec2 lay = player.At(thing);
    player.Put(thing, kOverHerNose);
    player.Until("it hangs", [&] { return player.Loose(thing).InsideTarget(); }, 1);
    player.Until("it is back", [&] { return Length(player.At(thing) - lay) < 0.5f; }, 5);
    player.Wait(1);
  }
}

TEST(Garland, NothingComesDownBehindTheBackOfWhoeverIsHangingUpTheNext) {
  LevelPlayer player("Garland");
  player.Point(player.At("Wave Fish"));
  player.Press();
  player.Wait(4);
  EXPECT_TRUE(player.Loose("Sun Fish").InsideTarget());
  player.Release();
  SeeItComeDown(player);
}

TEST(Garland, AMouseNeverWakesHer) {
  LevelPlayer player("Garland");
  SeeItComeDown(player);
  player.Put("Wave Fish", kPlaces[1]);
  for (const Move& move : AllButTheLast()) move(player);  // the mouse takes the place of the fish
  player.Put("Wave Fish", kPlaces[1]);
  player.Put("Moon Mouse", kOverHerNose);
  player.Wait(4);
  EXPECT_FALSE(player.Loose("Moon Mouse").InsideTarget()) << "she has sneezed";
  player.Put("Moon Mouse", kOverHerNose);
  player.Until("she dreams of a fish",
               [&] { return player.Thing("Dreams of a Fish").Child("Bubble")->LocalScale().x > 0.9f; });
  EXPECT_TRUE(player.Solution().empty());
}

TEST(Garland, SheWearsAllInTheOrderInWhichTheyHung) {
  LevelPlayer player("Garland");
  for (const Move& move : Moves()) move(player);
  player.Until("she has them on", [&] { return player.Thing("Winner").IsActive(); }, 3);
  player.Wait(1);
  float last = -3;
  for (const char* thing : {"Sun Fish", "Moon Mouse", "Wave Fish", "Rose Mouse", "Lined Fish"}) {
    EXPECT_GT(player.At(thing).x, last) << thing;
    last = player.At(thing).x;
  }
  EXPECT_LT(last, 4);
}

}  // namespace
