#include <array>

#include "engine/ui/Canvas.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Vec2 OnThread(int place) {  // from the left, 0 to 6
  const float part = static_cast<float>(place) / 6;
  return {11.4f * part - 5.7f, 3.6f - 13.8f * part * (1 - part)};
}
Move String(const char* bead, int place) { return Put(bead, OnThread(place)); }

const LevelSolution s_byFullness{
    "Beads", "Shuffleables_0", {String("Waning Half", 1), String("Waxing Thin", 3), String("Full Moon", 6)}};
const LevelSolution s_byTheMonth{
    "Beads",
    "Shuffleables_1",
    {String("Waning Gibbous", 0), String("Waning Half", 1), String("Waning Thin", 2), String("Waxing Thin", 3)}};
const LevelSolution s_thereAndBack{
    "Beads", "Shuffleables_2", {String("Full Moon", 0), String("Waning Gibbous", 1), String("Waxing Gibbous", 6)}};

constexpr const char *kThin = "Waxing Thin", *kHalf = "Waxing Half", *kGibbous = "Waxing Gibbous", *kFull = "Full Moon",
                     *kLessGibbous = "Waning Gibbous", *kLessHalf = "Waning Half", *kLessThin = "Waning Thin";

void StringAll(LevelPlayer& player, const std::vector<const char*>& beads) {
  const auto& row = *player.Thing("Thread").Parent()->Get<Shuffleables>();
  for (int i = 0; i < 7 && !row.IsSolved; ++i) String(beads[i], i)(player);
}

bool IsCross(LevelPlayer& player) { return player.Thing("Cross").IsActive(); }

TEST(Beads, AreInOrderWithAThinMoonAboveTheCat) {
  struct Case {
    std::vector<const char*> beads;
    const char* solution;
  };
  for (const Case& c : {Case{{kFull, kLessGibbous, kLessHalf, kLessThin, kThin, kHalf, kGibbous}, "Shuffleables_1"},
                        Case{{kGibbous, kHalf, kThin, kLessThin, kLessHalf, kLessGibbous, kFull}, "Shuffleables_1"},
                        Case{{kGibbous, kLessGibbous, kThin, kLessThin, kHalf, kLessHalf, kFull}, "Shuffleables_0"},
                        Case{{kThin, kHalf, kGibbous, kLessThin, kLessHalf, kLessGibbous, kFull}, "Shuffleables_2"},
                        Case{{kThin, kLessHalf, kGibbous, kLessThin, kHalf, kLessGibbous, kFull}, "Shuffleables_2"},
                        Case{{kHalf, kGibbous, kFull, kThin, kLessGibbous, kLessHalf, kLessThin}, ""}}) {
    LevelPlayer player("Beads");
    StringAll(player, c.beads);
    EXPECT_EQ(player.Solution(), c.solution) << c.beads[0] << ", " << c.beads[1];
    EXPECT_FALSE(IsCross(player));
  }
}

TEST(Beads, BreakTheNightOffWhileTheCatIsAwake) {
  for (const std::vector<const char*>& beads :
       {std::vector{kThin, kHalf, kGibbous, kFull, kLessGibbous, kLessHalf, kLessThin},
        {kLessThin, kThin, kHalf, kLessHalf, kGibbous, kLessGibbous, kFull},
        {kThin, kLessHalf, kGibbous, kFull, kLessThin, kHalf, kLessGibbous}}) {
    LevelPlayer player("Beads");
    StringAll(player, beads);
    player.Until("it gets dark", [&] { return player.Thing("Dusk").Get<CanvasGroup>()->alpha > 0.5f; }, 1);
    player.Until("she minds", [&] { return IsCross(player); }, 2);
    player.Until("it is bright again", [&] { return player.Thing("Dusk").Get<CanvasGroup>()->alpha == 0; }, 2);
    EXPECT_EQ(player.Solution(), "");
  }
}

TEST(Beads, LightUpOneByOneInAMonthAndElseColourByColour) {
  for (const auto& [beads, areTogether] :
       {std::pair{std::vector{kFull, kLessGibbous, kLessHalf, kLessThin, kThin, kHalf, kGibbous}, false},
        {std::vector{kGibbous, kHalf, kLessThin, kThin, kLessHalf, kLessGibbous, kFull}, true},
        {std::vector{kGibbous, kLessGibbous, kThin, kLessThin, kHalf, kLessHalf, kFull}, true}}) {
    LevelPlayer player("Beads");
    StringAll(player, beads);
    const auto shines = [&](const char* bead) { return Lamp::Towards(player.At(bead) + Vec2{0, 0.5f}) != Vec2(); };
    player.Until("it is dark", [&] { return !shines(kThin) && !shines(kFull); }, 4);
    player.Until("the thin ones shine", [&] { return shines(kThin) && shines(kLessThin); }, 4);
    EXPECT_NE(shines(kFull), areTogether) << beads[2];
  }
}

TEST(Beads, AMonthMayBeginWithTheFullMoon) {
  LevelPlayer player("Beads");
  for (int i = 0; i < 6; ++i) String(std::array{kThin, kHalf, kGibbous, kFull, kLessGibbous, kLessHalf}[i], i)(player);
  for (const char* bead : {kThin, kHalf, kGibbous}) {
    EXPECT_EQ(player.Solution(), "");
    String(bead, 6)(player);
  }
  EXPECT_EQ(player.Solution(), "Shuffleables_1");
}

}  // namespace
