#include "game/mechanics/grids/ObjectSetsGrid.h"
#include "game/objects/SolutionSets.h"
#include "tests/game/mechanics/grids/GridTray.h"

namespace {

using Line = ObjectSetsGrid::GridLineType;

struct GridSolutions : GridTray<> {
  ObjectSetsGrid& Solution(const char* name, std::initializer_list<const char*> sets) {
    auto& solution = *NewObject(name, &field)->Add<ObjectSetsGrid>();
    for (const char* members : sets) solution.sets.push_back({SetOf(members)});
    return solution;
  }

  std::vector<Ref<LevelObject>> SetOf(std::string_view members) {  // "A_B": with an empty entry
    std::vector<Ref<LevelObject>> set;
    for (char member : members)
      set.push_back(member == '_' ? nullptr : Thing(std::string(1, member)).Get<LevelObject>());
    return set;
  }
};

TEST_F(GridSolutions, CompareLinesByTheirRules) {
  struct Case {
    std::vector<const char*> sets;
    void (*choose)(ObjectSetsGrid&);
    const char *accepted, *refused;
  };
  using Rules = ObjectSetsGrid&;
  for (const char* name : {"A", "B", "C", "D"}) Block(name, -1);
  for (const Case& c : std::vector<Case>{
           {{"ABC"}, [](Rules) {}, "ABC CAB _ABC_", "AB A_BC ABD AABC"},
           {{"ABC"}, [](Rules r) { r.matchOrder = true; }, "ABC ABC_", "CBA BAC"},
           {{"ABC"}, [](Rules r) { r.matchOrder = r.matchReverse = true; }, "ABC CBA", "BAC"},
           {{"ABC", "D"}, [](Rules r) { r.allowOptional = true; }, "AB C D", "AD"},
           {{"A_B"}, [](Rules r) { r.matchOrder = true; }, "A_B A_B_", "AB B_A"},
           {{"_AB"}, [](Rules r) { r.evaluateEmpty = r.matchOrder = true; }, "_AB", "AB AB_"},
           {{"AB", "C"}, [](Rules r) { r.matchSetsOrder = true; }, "ABC BAC AC C", "CAB ACB ABD"},
           {{"AB", "C"}, [](Rules r) { r.matchSetsOrder = r.matchReverse = true; }, "CAB ABC", "ACB"},
           {{"_", "AB", "C"}, [](Rules r) { r.matchSetsOrder = r.evaluateEmpty = true; }, "_AC __B AB", "A_C AC_"},
           {{"_", "ABC"},
            [](Rules r) {
              r.evaluateEmpty = r.forceEqualSpacing = r.matchSetsOrder = r.matchReverse = true;
              r.sets = {{{r.sets[1].objects[0], r.sets[1].objects[1], r.sets[1].objects[2], nullptr}}};
            },
            "A_B_C _A_B_ ABC ____A",
            "A_B__ AB_C_ AB___"}}) {
    ObjectSetsGrid& rules = Solution("Rules", {});
    for (const char* members : c.sets) rules.sets.push_back({SetOf(members)});
    c.choose(rules);
    for (bool isAccepted : {true, false}) {
      std::istringstream lines(isAccepted ? c.accepted : c.refused);
      for (std::string line; lines >> line;) {
        const auto entries = SetOf(line);
        EXPECT_EQ(rules.GridLineMatches({entries.begin(), entries.end()}), isAccepted) << c.sets[0] << ": " << line;
      }
    }
  }
}

TEST_F(GridSolutions, NameTheFirstThatAllBlocksFit) {
  for (auto [name, cell] : {std::pair("A", 6), {"B", 7}, {"C", -1}}) Block(name, cell);
  ObjectSetsGrid &column = Solution("Column", {"ABC"}), &row = Solution("Row", {"ABC"}),
                 &ordered = Solution("Ordered", {"ABC"});
  column.matchLineType = Line::Column;
  row.matchLineType = ordered.matchLineType = Line::Row;
  ordered.matchOrder = true;
  grids.solutions = {&column, &row, &ordered};
  Begin();
  EXPECT_FALSE(grids.gridObjects[0]->Placed());
  Take("C");
  Carry({1.1f, 1});
  Frames(10);
  EXPECT_TRUE(grids.gridObjects[0]->Placed()) << "while the last is still in the hand";
  EXPECT_FALSE(grids.IsSolved);
  Drop();
  EXPECT_TRUE(grids.IsSolved);
  EXPECT_EQ(grids.SolutionId, 1);
  EXPECT_FALSE(Thing("A").Get<Collider>()->IsEnabled()) << "it is over";
}

TEST_F(GridSolutions, MayBeMadeUpOfSeveral) {
  for (auto [name, cell] : {std::pair("A", 0), {"B", 1}, {"C", 4}, {"D", -1}}) Block(name, cell);
  Solution("Rows", {"AB", "CD"}).matchLineType = Line::Row;
  Solution("Columns", {"AC", "BD"}).matchLineType = Line::Column;
  auto& sets = *field.Add<SolutionSets>();
  sets.sets = {{{field.Child("Rows"), field.Child("Columns")}, true}, {{field.Child("Columns")}}};
  grids.solutionSets = &sets;
  Begin();
  EXPECT_FALSE(grids.gridObjects[0]->Placed()) << "its row is right, its column not yet";
  Put("C", {-1, 0});
  Put("D", {0, 0});
  EXPECT_TRUE(grids.IsSolved);
  EXPECT_EQ(grids.SolutionId, 0);
}

TEST_F(GridSolutions, LeaveOthersFree) {
  for (auto [name, cell] : {std::pair("A", 0), {"B", 8}, {"C", -1}}) Block(name, cell);
  grids.solutions = {&Solution("Pair", {"AB"})};
  Begin();
  Put("C", {0, 0});
  EXPECT_TRUE(grids.gridObjects[2]->Placed() && !grids.IsSolved);
  Put("B", {0, -1});
  EXPECT_TRUE(grids.IsSolved);
}

TEST_F(GridSolutions, AreNotNeeded) {
  for (auto [name, cell] : {std::pair("A", 0), {"B", -1}}) Block(name, cell);
  Begin();
  EXPECT_FALSE(grids.IsSolved);
  Put("B", {1, 1});
  EXPECT_TRUE(grids.IsSolved);
  EXPECT_EQ(grids.SolutionId, 0);
}

}  // namespace
