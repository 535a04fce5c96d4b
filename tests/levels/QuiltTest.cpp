#include "engine/ui/Canvas.h"
#include "game/answers/Answers.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/levels/quilt/LiesLoose.h"
#include "game/mechanics/grids/GridPuzzle.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// By rows from below.
Move Into(const char* patch, int column, int row) { return Put(patch, {2.6f * column - 4.5f, 2.6f * row - 2.6f}); }

const LevelSolution s_plaid{
    "Quilt",
    "GridPuzzle_0",
    {Into("Tomato Lagoon", 1, 0), Into("Fern Plum", 2, 2), Into("Honey Denim", 0, 1), Into("Honey Lagoon", 1, 1)}};

struct Quilt : testing::Test, LevelPlayer {
  Quilt() : LevelPlayer("Quilt") {}

  int Torn() {
    int shown = 0;
    for (SceneObject* child : Thing("Field").Children())
      shown += child->name == "Torn Seam(Clone)" && child->IsActive() && child->LocalScale().y > 0;
    return shown;
  }

  // Lays all patches out, the last one by hand.
  void Lay(std::initializer_list<const char*> patches) {
    std::vector<GridObject*> laid;
    for (const char* patch : patches) laid.push_back(Thing(patch).Get<GridObject>());
    for (GridObject* patch : laid) patch->ReleaseFromCells();
    Grid& grid = *laid[0]->grid;
    for (std::size_t i = 0; i < laid.size(); ++i) laid[i]->PositionObjectInCell(grid.cells[i], true);
    Frames(2);
    Into(*(patches.end() - 1), 2, 2)(*this);
  }
};

TEST_F(Quilt, CastsNoShadowOnWhatIsSewnToIt) {
  const auto shade = [&] { return Thing("Tomato Denim").Get<SpriteShadow>()->shadowOpacity; };
  EXPECT_GT(shade(), 0.1f);
  Into("Tomato Lagoon", 1, 0)(*this);
  Wait(1.5f);
  EXPECT_LT(shade(), 0.01f);
}

TEST_F(Quilt, AcceptsRowsAndColumnsInAnyOrder) {
  Lay({"Honey Plum", "Honey Denim", "Honey Lagoon", "Tomato Plum", "Tomato Denim", "Tomato Lagoon", "Fern Plum",
       "Fern Denim", "Fern Lagoon"});
  EXPECT_EQ(Solution(), "GridPuzzle_0");
}

TEST_F(Quilt, RefusesBandsThatBreakGoingDown) {
  Lay({"Honey Plum", "Honey Denim", "Honey Lagoon", "Tomato Plum", "Tomato Lagoon", "Tomato Denim", "Fern Plum",
       "Fern Denim", "Fern Lagoon"});
  EXPECT_EQ(Solution(), "");
}

TEST_F(Quilt, IsSewnWhereverItsBandsRunOn) {
  auto seams = [&] {
    int shown = 0;
    for (SceneObject* child : Thing("Field").Children()) shown += child->name == "Seam(Clone)" && child->IsActive();
    return shown;
  };
  EXPECT_EQ(seams(), 0);
  Into("Tomato Lagoon", 1, 0)(*this);
  Wait(0.5f);
  const int sewn = seams();
  EXPECT_GE(sewn, 2) << "on both sides of it the red band runs on";
  Point(At("Tomato Lagoon"));
  Press();
  Frames(5);
  EXPECT_LE(seams(), sewn - 2) << "nothing holds it";
}

TEST_F(Quilt, ThreadSnapsWhereOnlyTheSameColourMeets) {
  Wait(1);
  EXPECT_EQ(Torn(), 0) << "nobody has tried anything";
  Into("Fern Plum", 1, 1)(*this);
  Wait(2);
  Into("Tomato Plum", 0, 1)(*this);  // beside the plum band of its neighbour, which goes down
  Wait(0.5f);
  EXPECT_EQ(Torn(), 2) << "and over the red one, which goes across";
}

TEST_F(Quilt, ThreadsSnapAgainAndAgainBetweenRowsThatDoNotGoOn) {
  Lay({"Honey Plum", "Honey Denim", "Honey Lagoon", "Tomato Plum", "Tomato Lagoon", "Tomato Denim", "Fern Plum",
       "Fern Denim", "Fern Lagoon"});
  for (int time = 0; time < 2; ++time) {
    Until("they snap", [&] { return Torn() == 4; }, 6);
    Until("they are gone", [&] { return Torn() == 0; }, 6);
  }
  EXPECT_GT(Thing("Fern Plum").Get<LiesLoose>()->pulled.y, 0) << "the quilt gapes below the whole row";
}

TEST_F(Quilt, IsSewnAllOverBeforeTheCatLiesDownOnIt) {
  for (const Move& move : s_plaid.moves) move(*this);
  Wait(1);
  EXPECT_NE(Solution(), "");
  int shown = 0;
  for (SceneObject* child : Thing("Field").Children()) shown += child->name == "Seam(Clone)" && child->IsActive();
  EXPECT_EQ(shown, 12);
}

TEST_F(Quilt, MovesAsOneClothAndLiesThereAgain) {
  for (const Move& move : s_plaid.moves) move(*this);
  const CanvasGroup& patches = *Thing("Field").Get<CanvasGroup>();
  Until("a picture of them all moves", [&] { return patches.alpha == 0; }, 2);
  Until("they are seen again", [&] { return patches.alpha == 1; }, 1.2f);
}

TEST_F(Quilt, TheBasketGivesAroundTheCat) {
  Click(At("Basket") + Vec2{1.8f, 0});
  Wait(0.05f);
  EXPECT_TRUE(Thing("Basket").Get<Answers>()->IsMoving());
}

TEST_F(Quilt, TheCatSpinsWhenItsBlanketIsPulledAwayAndOnlyThen) {
  const auto spins = [&] { return std::abs(Thing("Cat").LocalRotation()) > 5; };
  Point(At("Fern Plum"));
  Press();
  Until("it spins", spins, 1);
  Release();
  Wait(2);
  Point(At("Fern Plum"));
  Press();
  Wait(0.3f);
  EXPECT_FALSE(spins());
}

TEST_F(Quilt, PatchesChangePlacesThoughOneIsFree) {
  const Vec2 left = At("Tomato Denim"), right = At("Honey Plum");
  Into("Tomato Denim", 2, 2)(*this);
  Wait(0.5f);
  EXPECT_EQ(At("Tomato Denim"), right);
  EXPECT_EQ(At("Honey Plum"), left);
}

TEST_F(Quilt, TakesAPatchBackWhereverItIsDropped) {
  for (Vec2 away : {Vec2{7, 3}, Vec2{-8, -4}}) {
    Try("Fern Plum", away);
    Wait(0.5f);
    EXPECT_EQ(At("Fern Plum"), Vec2(-1.9f, 0));
  }
}

}  // namespace
