#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Vec2 OnThread(int place) {  // from the left, 0 to 6
  const float part = static_cast<float>(place) / 6;
  return {11.8f * part - 5.9f, 3 - 18 * part * (1 - part)};
}
Move String(const char* bead, int place) { return Put(bead, OnThread(place)); }

const LevelSolution s_byFullness{
    "Beads",
    "Shuffleables_0",
    {String("Waxing Thin", 0), String("Waxing Half", 2), String("Waxing Gibbous", 4), String("Full Moon", 6)}};
const LevelSolution s_byTheMonth{
    "Beads", "Shuffleables_1", {String("Waxing Thin", 0), String("Waning Half", 6), String("Waning Thin", 6)}};
const LevelSolution s_thereAndBack{
    "Beads", "Shuffleables_2", {String("Waxing Thin", 6), String("Waxing Half", 1), String("Waning Half", 5)}};

TEST(Beads, MayBeginWithAnyMoonOfTheMonth) {
  struct Case {
    std::vector<const char*> beads;
    const char* solution;
  };
  const char *thin = "Waxing Thin", *half = "Waxing Half", *gibbous = "Waxing Gibbous", *full = "Full Moon",
             *lessGibbous = "Waning Gibbous", *lessHalf = "Waning Half", *lessThin = "Waning Thin";
  for (const Case& c : {Case{{full, lessGibbous, lessHalf, lessThin, thin, half, gibbous}, "Shuffleables_1"},
                        Case{{lessHalf, lessGibbous, full, gibbous, half, thin, lessThin}, "Shuffleables_1"},
                        Case{{full, gibbous, lessGibbous, half, lessHalf, lessThin, thin}, "Shuffleables_0"},
                        Case{{full, thin, lessThin, lessHalf, half, gibbous, lessGibbous}, "Shuffleables_0"},
                        Case{{thin, half, lessGibbous, full, gibbous, lessHalf, lessThin}, "Shuffleables_2"},
                        Case{{half, lessThin, lessGibbous, full, gibbous, thin, lessHalf}, "Shuffleables_2"},
                        Case{{thin, half, gibbous, full, lessThin, lessHalf, lessGibbous}, "Shuffleables_2"},
                        Case{{thin, half, gibbous, lessThin, lessHalf, lessGibbous, full}, "Shuffleables_2"},
                        Case{{thin, half, gibbous, lessGibbous, lessHalf, lessThin, full}, "Shuffleables_2"},
                        Case{{half, thin, full, lessGibbous, gibbous, lessHalf, lessThin}, ""}}) {
    LevelPlayer player("Beads");
    for (int i = 0; i < 7 && player.Solution().empty(); ++i) String(c.beads[i], i)(player);
    EXPECT_EQ(player.Solution(), c.solution) << c.beads[0] << ", " << c.beads[1];
  }
}

TEST(Beads, TheCatThinksOfMoonsThatGrowWhereTheyOnlyLookNeat) {
  struct Case {
    std::vector<Move> moves;
    bool isNeat;
  };
  for (const Case& c : {Case{{String("Waxing Thin", 1), String("Waxing Gibbous", 2), String("Full Moon", 3)},
                             true},  // each side for itself
                        Case{{String("Waning Half", 1), String("Full Moon", 3)}, false}}) {
    LevelPlayer player("Beads");
    for (const Move& move : c.moves) move(player);
    const auto thinks = [&] { return player.Thing("Moons Grow").Child("Bubble")->LocalScale().x > 0.9f; };
    if (c.isNeat) player.Until("she thinks of it", thinks);
    player.Wait(1);
    EXPECT_EQ(player.Solution(), "");
    EXPECT_EQ(thinks(), c.isNeat);
  }
}

}  // namespace
