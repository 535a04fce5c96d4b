// Rows in which the order counts.
#include "game/events/GameEventManager.h"
#include "game/mechanics/arrangements/DraggablesOrdered.h"
#include "game/objects/ObjectsOrder.h"
#include "game/objects/SolutionSets.h"
#include "tests/game/objects/Tray.h"

namespace {

using Sort = DraggablesOrdered::TargetSortType;

// Two rows of three places, and a piece for each.
struct OrderedRows : Tray {
  Ref<DraggablesOrdered> rows;
  static constexpr Vec2 kUpper[]{{-3, 2}, {0, 2}, {3, 2}}, kLower[]{{-3, 0}, {0, 0}, {3, 0}};

  void Lay() {
    Clear();
    rows = &Use<DraggablesOrdered>();
    rows->solutionSets = tray->Add<SolutionSets>();
    rows->solutionSets->sets = {{{}, true}};
    AddRow("Upper", kUpper, {"a", "b", "c"});
    AddRow("Lower", kLower, {"d", "e", "f"});
  }

  void AddRow(const char* name, const Vec2 (&places)[3], std::vector<const char*> pieces) {
    SceneObject& group = Group(name);
    std::vector<Ref<Collider>> targets;
    for (Vec2 place : places) targets.push_back(&Slot("Place", place, group));
    SceneObject& solution = *NewObject((name + std::string(" Order")).c_str(), tray);
    auto& order = *solution.Add<ObjectsOrder>();
    order.acceptReverse = true;
    for (const char* piece : pieces) {
      DragObject& dragObj = Piece(piece, {2.0f * (piece[0] - 'a') - 5, -3});
      dragObj.targets = targets;
      order.objectsOrder.push_back(&dragObj.object());
    }
    rows->solutions.push_back(&solution);
    rows->solutionSets->sets[0].solutions.push_back(&solution);
  }

  void LevelArrives() {
    GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = Level()});
    Frames(20);
  }
};

TEST_F(OrderedRows, AreInOrderEitherWayButAlikeWhenTheyMustBe) {
  struct Case {
    const char *upper, *lower;
    bool mustMatch, isSolved;
  };
  for (const Case& c : {Case{"abc", "def", true, true}, Case{"cba", "fed", true, true}, Case{"abc", "fed", false, true},
                        Case{"abc", "fed", true, false}, Case{"acb", "def", false, false}}) {
    Lay();
    rows->orderStatesMustMatch = c.mustMatch;
    Begin();
    for (int i = 0; i < 3; ++i) {
      Put(std::string(1, c.upper[i]).c_str(), kUpper[i]);
      EXPECT_FALSE(rows->IsSolved);
      Put(std::string(1, c.lower[i]).c_str(), kLower[i]);
    }
    EXPECT_EQ(rows->IsSolved, c.isSolved) << c.upper << ", " << c.lower;
  }
}

TEST_F(OrderedRows, PlaceWhatFitsAnOrderAsFarAsItIsKnown) {
  Lay();
  Begin();
  Put("a", kUpper[0]);
  Put("c", kUpper[1]);
  EXPECT_FALSE(rows->dragObjects[0]->Placed() || rows->dragObjects[2]->Placed()) << "b belongs between them";
  Put("c", kUpper[2]);
  EXPECT_TRUE(rows->dragObjects[0]->Placed() && rows->dragObjects[2]->Placed());
  Take("a");
  rows->CheckObjectsPlacement(*rows->dragObjects[2], false);
  Frames(10);
  EXPECT_FALSE(rows->dragObjects[0]->Placed()) << "not as long as it is held";
  Release();
}

TEST_F(OrderedRows, IgnoreASolutionWithoutAnOrder) {
  Lay();
  rows->solutions.push_back(NewObject("Chaos", tray));
  Begin();
  EXPECT_EQ(log.errors, std::vector<std::string>{"Chaos is missing an ObjectOrder component and will be ignored."});
  log.errors.clear();
}

TEST_F(OrderedRows, MakeRoomForWhatIsOnThem) {
  struct Case {
    Sort sort;
    Vec2 first, second, third;  // where they are with a wide piece on the first
  };
  for (const Case& c : {Case{Sort::XAxis, {-2, 2}, {1, 2}, {3, 2}}, Case{Sort::Index, {-3, 2}, {0, 2}, {3, 2}}}) {
    Lay();
    rows->sortType = c.sort;
    rows->elasticTargetSpacing = true;
    rows->elasticSpeed = 0.1f;
    static_cast<BoxCollider&>(*Thing("a").Get<Collider>()).SetSize({3, 0.8f});
    Begin();
    LevelArrives();
    const std::vector<Collider*> upper = rows->GetTargetsInGroup(Thing("Upper"));
    Put("b", {5, -1});
    for (int i = 0; i < 3; ++i) EXPECT_LT(Length(upper[i]->object().Position() - Vec3(kUpper[i])), 1e-4f) << "empty";
    Put("a", kUpper[0]);
    const Vec2 places[]{c.first, c.second, c.third};
    for (int i = 0; i < 3; ++i) EXPECT_LT(Length(upper[i]->object().Position() - Vec3(places[i])), 1e-4f);
    EXPECT_LT(Length(At("a") - c.first), 1e-3f);
    Put("b", places[2]);
    EXPECT_LT(Length(At("b") - Vec2{c.sort == Sort::XAxis ? 3.1f : 3, 2}), 1e-3f) << "at the row's end";
  }
}

TEST_F(OrderedRows, MakeRoomUpwardsToo) {
  Lay();
  rows->sortType = Sort::YAxis;
  rows->elasticTargetSpacing = true;
  std::vector<Collider*> column = rows->GetTargetsInGroup(Thing("Upper"));
  for (int i = 0; i < 3; ++i) column[i]->object().SetPosition(Vec3(0.1f * i, 1.5f * i - 1));
  static_cast<BoxCollider&>(*Thing("a").Get<Collider>()).SetSize({0.8f, 1.6f});
  Begin();
  LevelArrives();
  Put("a", {0, -1});
  EXPECT_LT(Length(column[0]->object().Position() - Vec3(0, -0.7f)), 1e-4f);
  EXPECT_LT(Length(column[1]->object().Position() - Vec3(0.1f, 0.8f)), 1e-4f);
  EXPECT_LT(Length(column[2]->object().Position() - Vec3(0.2f, 2)), 1e-4f);
}

struct SwappingRow : Tray {};

TEST_F(SwappingRow, ChangesPlaces) {
  auto& row = Use<DraggablesOrdered>();
  SceneObject &group = Group("Row"), &solution = *NewObject("Order", tray);
  Collider &left = Slot("Left", {-2, 1}, group), &right = Slot("Right", {2, 1}, group);
  for (auto [name, x] : {std::pair{"a", -4.0f}, {"b", 4.0f}}) Piece(name, {x, -3}, {&left, &right});
  solution.Add<ObjectsOrder>()->objectsOrder = {&Thing("a"), &Thing("b")};
  row.solutions = {&solution};
  Begin();
  Put("a", {2, 1});
  Put("b", {-2, 1});
  Put("a", {-2, 1});
  EXPECT_EQ(At("b"), Vec2(2, 1));
  EXPECT_TRUE(row.IsSolved);
}

}  // namespace
