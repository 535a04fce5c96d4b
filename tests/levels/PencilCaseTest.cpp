#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Pencils = std::array<const char*, 4>;
using Erasers = std::array<const char*, 3>;

constexpr Pencils kLonger{"Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil"},
    kShorter{"Plum Pencil", "Lagoon Pencil", "Honey Pencil", "Tomato Pencil"},
    kLowerCat{"Lagoon Pencil", "Tomato Pencil", "Plum Pencil", "Honey Pencil"};
constexpr Erasers kLarger{"Small Eraser", "Middle Eraser", "Large Eraser"},
    kSmaller{"Large Eraser", "Middle Eraser", "Small Eraser"},
    kUpperCat{"Large Eraser", "Small Eraser", "Middle Eraser"};

Move InPlace(const char* pencil, int place) { return Put(pencil, {1.3f * place - 1.95f, -1.5f}); }

std::vector<Move> InOrder(const Pencils& pencils, const Erasers& erasers) {
  std::vector<Move> moves;
  for (int i = 0; i < 4; ++i) moves.push_back(InPlace(pencils[i], i));
  for (int i = 0; i < 3; ++i) moves.push_back(Put(erasers[i], {1.8f * i - 1.8f, 2.4f}));
  return moves;
}

const LevelSolution s_bySize{"Pencil Case", "Draggables_0", InOrder(kLonger, kLarger)};
const LevelSolution s_cat{"Pencil Case", "Draggables_1", InOrder(kLowerCat, kUpperCat)};

TEST(PencilCase, EachRowMayGrowEitherWayButHalfACatIsNone) {
  struct Case {
    Pencils pencils;
    Erasers erasers;
    const char* solution;
  };
  for (const Case& c :
       {Case{kLonger, kSmaller, "Draggables_0"}, Case{kShorter, kLarger, "Draggables_0"},
        Case{kShorter, kSmaller, "Draggables_0"}, Case{kLowerCat, kLarger, ""}, Case{kLonger, kUpperCat, ""}}) {
    LevelPlayer player("Pencil Case");
    for (const Move& move : InOrder(c.pencils, c.erasers)) move(player);
    EXPECT_EQ(player.Solution(), c.solution) << c.pencils[0] << ", " << c.erasers[0];
    const bool liesWell = std::all_of(c.erasers.begin(), c.erasers.end(),
                                      [&](const char* eraser) { return !player.Loose(eraser).isMisfit; });
    EXPECT_EQ(liesWell, *c.solution != 0) << "what is wrong can be seen";
  }
}

TEST(PencilCase, SortedErasersCanStillJoinTheCat) {
  LevelPlayer player("Pencil Case");
  for (int i = 0; i < 4; ++i) InPlace(kLowerCat[i], i)(player);
  player.Put("Middle Eraser", {0, 2.4f});
  player.Put("Large Eraser", {-1.8f, 2.4f});
  player.Put("Middle Eraser", {1.8f, 2.4f});
  player.Put("Small Eraser", {0, 2.4f});
  EXPECT_EQ(player.Solution(), "Draggables_1");
  EXPECT_NEAR(player.At("Plum Pencil").y + 2.4f, 1.12f, 0.001f) << "their lines meet";
  EXPECT_NEAR(player.At("Large Eraser").y - 1.25f, 1.18f, 0.001f);
}

TEST(PencilCase, PencilsAndErasersDontTakeEachOthersPlaces) {
  LevelPlayer player("Pencil Case");
  for (int i = 0; i < 3; ++i) InPlace(kLonger[i], i)(player);
  for (int i = 0; i < 3; ++i) player.Put(kLarger[i], {1.8f * i - 1.8f, 2.4f});
  for (auto [thing, place] : {std::pair{kLonger[1], Vec2{1.8f, 2.4f}}, {kLarger[2], {0.65f, -1.5f}}}) {
    const Vec2 lay = player.At(thing), other = player.At(thing == kLonger[1] ? kLarger[2] : kLonger[2]);
    player.Try(thing, place);
    player.Wait(0.6f);
    EXPECT_LT(Length(player.At(thing) - lay), 0.05f) << thing << " is back";
    EXPECT_LT(Length(player.At(thing == kLonger[1] ? kLarger[2] : kLonger[2]) - other), 0.05f) << "and the other stays";
  }
}

TEST(PencilCase, AcceptsWhatIsSortedHoweverItCameToLieThere) {
  LevelPlayer player("Pencil Case");
  for (const Move& move : InOrder(kShorter, kUpperCat)) move(player);
  for (const char* eraser : kUpperCat) player.Put(eraser, {player.At(eraser).x * 0.8f + 6.5f, 0.5f});
  player.Put("Large Eraser", {-1.8f, 2.4f});
  player.Put("Middle Eraser", {0, 2.4f});
  player.Put("Small Eraser", {1.8f, 2.4f});
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

}  // namespace
