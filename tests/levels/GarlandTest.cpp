#include "engine/maths/Numbers.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/objects/DragObject.h"
#include "game/objects/SitsAskew.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPlaces[] = {{-5, 1.5f}, {-2.5f, 1.2f}, {0, 1}, {2.5f, 1.2f}, {5, 1.5f}};

std::vector<Move> InOrder(std::array<const char*, 5> figures) {
  std::vector<Move> moves;
  for (int place = 0; place < 5; ++place) moves.push_back(Put(figures[place], kPlaces[place]));
  return moves;
}

const LevelSolution s_inTurns{"Garland", "Draggables_0",
                              InOrder({"Wave Fish", "Rose Mouse", "Sun Fish", "Moon Mouse", "Lined Fish"})};
const LevelSolution s_byKind{"Garland", "Draggables_1",
                             InOrder({"Wave Fish", "Lined Fish", "Sun Fish", "Moon Mouse", "Rose Mouse"})};

TEST(Garland, OnlyWhatIsBalancedIsAccepted) {
  for (auto& [figures, solution] :
       {std::pair<std::array<const char*, 5>, const char*>{
            {"Rose Mouse", "Wave Fish", "Sun Fish", "Lined Fish", "Moon Mouse"}, "Draggables_0"},
        {{"Rose Mouse", "Moon Mouse", "Sun Fish", "Lined Fish", "Wave Fish"}, "Draggables_1"},
        {{"Rose Mouse", "Wave Fish", "Sun Fish", "Moon Mouse", "Lined Fish"}, ""},
        {{"Wave Fish", "Sun Fish", "Rose Mouse", "Moon Mouse", "Lined Fish"}, ""}}) {
    LevelPlayer player("Garland");
    for (const Move& move : InOrder(figures)) move(player);
    player.Wait(1);
    EXPECT_EQ(player.Solution(), solution) << figures[0] << ", " << figures[1];
  }
}

TEST(Garland, WhatStandsOutIsSeenToHangAskew) {
  const std::array<const char*, 5> figures{"Rose Mouse", "Wave Fish", "Moon Mouse", "Sun Fish", "Lined Fish"};
  LevelPlayer player("Garland");
  for (const Move& move : InOrder(figures)) move(player);
  player.Wait(1);
  std::string askew;
  for (const char* figure : figures) {
    if (player.Loose(figure).isMisfit) askew += std::string(figure) + " ";
    const float slant = std::abs(ShorterTurn(0, player.Thing(figure).Rotation()));
    for (const char* other : figures)
      EXPECT_GT(player.Thing(other).Get<SitsAskew>()->degrees, 2 * slant) << "or it looks as straight as " << figure;
  }
  EXPECT_EQ(askew, "Moon Mouse Lined Fish ") << "with the mice at both ends all would be well";
}

TEST(Garland, TheLampIsSwitchedOffAndOnBehindTheCat) {
  LevelPlayer player("Garland");
  const Lamp& lamp = *player.Thing("Lamp").Get<Lamp>();
  const float lit = lamp.Reach();
  for (const bool isLit : {false, true}) {
    player.Click(player.At("Lamp") + Vec2{0, 0.5f});
    player.Wait(0.5f);
    EXPECT_NEAR(lamp.Reach(), isLit ? lit : 0, 0.2f);
  }
}

TEST(Garland, AFigureHangsWhereItWasHung) {
  LevelPlayer player("Garland");
  player.Put("Sun Fish", {-7.5f, 1.5f});
  player.Wait(1);
  EXPECT_NEAR(player.At("Sun Fish").x, -5, 0.5f) << "at the nearest place";
  player.Put("Rose Mouse", kPlaces[0]);
  player.Wait(2);
  EXPECT_NEAR(player.At("Rose Mouse").x, -5, 0.5f) << "it flies to no other place from one that is taken";
  EXPECT_FALSE(player.Loose("Sun Fish").InsideTarget()) << "which sinks to where the mouse lay";
  player.Put("Rose Mouse", kPlaces[3]);
  player.Wait(1);
  EXPECT_NEAR(player.At("Rose Mouse").x, kPlaces[3].x, 0.5f);
}

}  // namespace
