#include "game/behaviours/looks/Lamp.h"
#include "game/levels/garland/Nibbles.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kPlaces[] = {{-5, 1.5f}, {-2.5f, 1.2f}, {0, 1}, {2.5f, 1.2f}, {5, 1.5f}};

std::vector<Move> InOrder(std::array<const char*, 5> figures) {
  std::vector<Move> moves;
  for (int place = 0; place < 5; ++place) moves.push_back(Put(figures[place], kPlaces[place]));
  return moves;
}

const LevelSolution s_atEnds{"Garland", "Draggables_0",
                             InOrder({"Moon Mouse", "Wave Fish", "Sun Fish", "Lined Fish", "Rose Mouse"})};
const LevelSolution s_together{"Garland", "Draggables_1",
                               InOrder({"Sun Fish", "Wave Fish", "Lined Fish", "Rose Mouse", "Moon Mouse"})};

TEST(Garland, WhoeverIsWrongIsAfterASnack) {
  struct Case {
    std::array<const char*, 5> figures;
    std::string eaters;
  };
  for (const auto& [figures, eaters] :
       {Case{{"Wave Fish", "Sun Fish", "Lined Fish", "Moon Mouse", "Rose Mouse"}, "Lined Fish "},
        Case{{"Moon Mouse", "Rose Mouse", "Sun Fish", "Wave Fish", "Lined Fish"}, "Cat "},
        Case{{"Wave Fish", "Moon Mouse", "Sun Fish", "Rose Mouse", "Lined Fish"}, "Wave Fish Cat "},
        Case{{"Moon Mouse", "Sun Fish", "Wave Fish", "Lined Fish", "Rose Mouse"}, ""}}) {
    SCOPED_TRACE(testing::PrintToString(figures));
    LevelPlayer player("Garland");
    for (const Move& move : InOrder(figures)) move(player);
    player.Wait(1);
    std::string seen;
    for (const char* eater : {"Wave Fish", "Sun Fish", "Lined Fish", "Cat"})
      if (player.Thing(eater).Get<Nibbles>()->HasSnack()) seen += std::string(eater) + " ";
    EXPECT_EQ(seen, eaters);
    EXPECT_EQ(player.Solution().empty(), !eaters.empty());
  }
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
