// Which arrangements of pieces solve a puzzle.
#include "game/objects/ObjectSets.h"
#include "game/objects/SolutionSets.h"
#include "tests/game/objects/Tray.h"

namespace {

// Two rows of two slots, and a piece for the first and the second of each.
struct Rows : Tray {
  Ref<SceneObject> upper, lower;
  Ref<DragObject> first, second;

  void Lay() {
    Clear();
    upper = &Group("Upper"), lower = &Group("Lower");
    Collider *u1 = &Slot("u1", {-1, 2}, *upper), *u2 = &Slot("u2", {1, 2}, *upper);
    Collider *l1 = &Slot("l1", {-1, 0}, *lower), *l2 = &Slot("l2", {1, 0}, *lower);
    first = &Piece("First", {-1, -3}, {u1, l1});
    second = &Piece("Second", {1, -3}, {u2, l2});
  }
};

TEST_F(Rows, AreSolvedInManyWays) {
  struct Case {
    const char* what;
    std::function<void()> change;
    const char *toFirst, *toSecond;
    int solution;  // -1: none
  };
  auto sets = [this](std::vector<SolutionSets::SolutionSet> of) {
    puzzle->solutionSets = tray->Add<SolutionSets>();
    puzzle->solutionSets->sets = std::move(of);
  };
  auto combined = [=, this] { sets({{{lower}, false}, {{upper, lower}, true}}); };
  for (const Case& c : std::vector<Case>{
           {"the upper row", [] {}, "u1", "u2", 0},
           {"the lower row", [] {}, "l1", "l2", 1},
           {"one in each", [] {}, "u1", "l2", -1},
           {"the wrong way round", [] {}, "u2", "u1", -1},
           {"they may lie anywhere, but not in any order",
            [this] { first->snapToAllTargets = second->snapToAllTargets = true; }, "u2", "u1", -1},
           {"any place will do", [this] { puzzle->matchAnyTarget = true; }, "u2", "u1", 0},
           {"the rows count as the same", [=, this] { sets({{{}, false}, {{upper, lower}, false}}); }, "l1", "l2", 1},
           {"both rows together", combined, "u1", "l2", 1},
           {"only the lower row is a solution", [this] { puzzle->solutions = {lower}; }, "u1", "u2", -1},
           {"both rows together, but these two belong together",
            [=, this] {
              combined();
              puzzle->objectSets = tray->Add<ObjectSets>();
              puzzle->objectSets->sets = {{{first, second}}};
            },
            "u1", "l2", -1},
           {"the first rules out the lower row", [this] { puzzle->doDisableSolutions = true; }, "u1", "l2", -1},
           {"a third piece has vanished", [this] { DestroyNow(&Piece("Third", {3, -3}).object()); }, "u1", "u2", 0},
       }) {
    Lay();
    c.change();
    Begin();
    Put("First", At(c.toFirst));
    EXPECT_FALSE(puzzle->IsSolved) << c.what;
    Put("Second", At(c.toSecond));
    EXPECT_EQ(puzzle->IsSolved ? puzzle->SolutionId : -1, c.solution) << c.what;
  }
}

TEST_F(Rows, RuleEachOtherOut) {
  Lay();
  puzzle->doDisableSolutions = true;
  Begin();
  Put("First", At("u1"));
  EXPECT_TRUE(upper->IsActive());
  EXPECT_FALSE(lower->IsActive());
  Put("Second", At("l2"));
  EXPECT_FALSE(second->InsideTarget());
  Put("First", {4, -3});
  EXPECT_TRUE(lower->IsActive()) << "all is open again";
  Put("Second", {3, -3});
  Put("Second", At("l2"));
  EXPECT_TRUE(second->Placed());
  EXPECT_FALSE(upper->IsActive());
}

TEST_F(Rows, AreStraightenedWhenTheyAreSolved) {
  Lay();
  puzzle->snapObjectsOnSolved = true;
  first->snapEvent = second->snapEvent = DragObject::SnapType::None;
  Begin();
  Put("First", At("u1") + Vec2{0.2f, 0});
  EXPECT_NE(At("First"), At("u1"));
  Put("Second", At("u2") + Vec2{0.2f, 0});
  EXPECT_EQ(At("First"), At("u1"));
  EXPECT_EQ(At("Second"), At("u2"));
}

}  // namespace
