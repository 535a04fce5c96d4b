#include "game/mechanics/piles/StackablesY.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Columns : Tray {
  Ref<StackablesY> stacks;

  void Begin(const std::function<void()>& change = {}) {
    stacks = tray->Add<StackablesY>();
    stacks->targetGroups = puzzle->targetGroups;
    stacks->dragObjects = puzzle->dragObjects;
    DestroyNow(puzzle);
    if (change) change();
    Tray::Begin();
  }
  std::string Placed() const {
    std::string names;
    for (DragObject* dragObj : stacks->dragObjects)
      if (dragObj->Placed()) names += dragObj->object().name;
    return names;
  }
};

// Three layers, two units wide, that can only slide. Each has its place at x = 0.
struct Layers : Columns {
  SceneObject& cake = Group("Cake");

  void Lay(std::initializer_list<float> xs) {
    float y = 0;
    for (float x : xs) {
      Collider& place = Slot("Place", {0, y}, cake);
      static_cast<BoxCollider&>(place).SetSize({0.4f, 1});
      const std::string name(1, static_cast<char>('A' + y));
      DragObject& layer = Piece(name.c_str(), {x, y}, {&place});
      static_cast<BoxCollider&>(*layer.object().Get<Collider>()).SetSize({2, 1});
      layer.lockAxis = DragAxis::X;
      layer.activeSolutions = {&cake};
      layer.pickupGrowScale = 0;
      y += 1;
    }
    Begin([this] {
      BoxCollider& room = Box("Room", {0, 0}, {16, 9}, "Ignore Raycast", *tray);
      room.SetTrigger(true);
      stacks->dragBounds = &room;
    });
  }
};

TEST_F(Layers, CarryWhatLiesAboveThemAndCountFromBelow) {
  Lay({0.6f, 0.8f, 0});
  Put("C", {0.01f, 2});
  EXPECT_EQ(Placed(), "") << "it is straight, but not what it lies on";
  Put("B", {0, 1});
  EXPECT_NEAR(At("C").x, -0.8f, 0.02f) << "it rode along";
  EXPECT_EQ(Placed(), "");
  Put("A", {0, 0});
  EXPECT_NEAR(At("B").x, -0.6f, 0.02f);
  EXPECT_EQ(Placed(), "A");
  Put("B", {0, 1});
  EXPECT_EQ(Placed(), "AB");
  EXPECT_FALSE(stacks->IsSolved);
  Put("C", {0, 2});
  EXPECT_TRUE(stacks->IsSolved);
  Put("A", {1.5f, 0});
  EXPECT_EQ(Placed(), "") << "all have left their places with it";
  EXPECT_FALSE(stacks->IsSolved);
}

TEST_F(Layers, StayOnWhatIsBelowThem) {
  Lay({0, 0.5f, 0.5f});
  constexpr float most = 0.75f;  // of half their width
  for (const char* layer : {"B", "C", "B"}) {
    const Vec2 from = At(layer), below = {At(layer[0] == 'B' ? "A" : "B").x, 0};
    Take(layer);
    Carry({8, from.y});
    EXPECT_NEAR(At(layer).x, below.x + most, 0.01f) << layer;
    Carry({-8, from.y});
    EXPECT_NEAR(At(layer).x, below.x - most, 0.01f) << layer;
    EXPECT_EQ(At(layer).y, from.y);
    Drop();
  }
  Take("A");
  Carry({8, 0});
  EXPECT_NEAR(At("A").x, 7, 0.01f) << "it lies on the table";
  Drop();
}

// Two columns of two places, and four pieces that belong anywhere.
struct Towers : Columns {
  SceneObject &left = Group("Left"), &right = Group("Right");

  Towers() {
    std::vector<Collider*> places;
    for (SceneObject* tower : {&left, &right})
      for (float y : {1.0f, 0.0f})  // the upper one stands first
        places.push_back(&Slot(y > 0 ? "Upper" : "Lower", {tower == &left ? -2.0f : 2.0f, y}, *tower));
    for (const char* name : {"A", "B", "C", "D"}) {
      DragObject& piece = Piece(name, {2.0f * static_cast<float>(name[0] - 'A') - 3, -3});
      piece.targets = std::vector<Ref<Collider>>(places.begin(), places.end());
    }
  }
  void Begin(const std::function<void()>& change = {}) {
    Columns::Begin([&] {
      stacks->objectsRemainInStack = false;
      if (change) change();
    });
  }
  void PutOn(const char* piece, const char* tower, int place) {
    const SceneObject& spot = *(tower == left.name ? left : right).Children()[place];
    Put(piece, spot.Position().xy());
  }
};

TEST_F(Towers, AreBuiltFromTheBottomUp) {
  Begin();
  PutOn("A", "Left", 1);
  EXPECT_FALSE(stacks->GetObjectStack(*(*stacks->dragObjects)[0])) << "there is nothing below yet";
  PutOn("A", "Left", 0);
  PutOn("B", "Left", 1);
  PutOn("C", "Right", 0);
  EXPECT_EQ(Placed(), "ABC");
  PutOn("D", "Right", 1);
  EXPECT_TRUE(stacks->IsSolved);
  EXPECT_TRUE(stacks->GetTopTargets().empty());
  Put("D", {4, -3});
  EXPECT_FALSE(stacks->IsSolved);
  EXPECT_EQ(stacks->GetTopTargets(), (std::vector{right.Children()[1]->Get<Collider>()}));
}

TEST_F(Towers, AttractWhatIsLetGoAndKeepWhatIsCovered) {
  Begin([this] {
    stacks->deactivateStackObjects = true;
    for (DragObject* piece : stacks->dragObjects) piece->snapToEmptyOnDrop = true;
  });
  auto piece = [this](const char* name) { return Thing(name).Get<DragObject>(); };
  Put("A", {-4, -2});
  Put("B", {-4, -2});
  EXPECT_EQ(At("A"), Vec2(-2, 0));
  EXPECT_EQ(At("B"), Vec2(-2, 1));
  EXPECT_TRUE(!piece("A")->TakesInput() && piece("B")->TakesInput());
  Put("C", {-4, -2});
  EXPECT_EQ(At("C"), Vec2(2, 0)) << "the nearer tower is full";
  Put("D", {-4, -2});
  EXPECT_TRUE(stacks->IsSolved);
}

struct LooseTower : Tray {};

TEST_F(LooseTower, GoesWithItsLowest) {
  auto& stacks = *tray->Add<StackablesY>();
  stacks.objectsRemainInStack = false;
  SceneObject& tower = Group("Tower");
  Collider &lower = Slot("Lower", {-2, 0}, tower), &upper = Slot("Upper", {-2, 1}, tower);
  stacks.targetGroups = puzzle->targetGroups;
  for (auto [name, x] : {std::pair{"A", -5.0f}, {"B", -3.0f}, {"C", -1.0f}}) Piece(name, {x, -3}, {&lower, &upper});
  stacks.dragObjects = puzzle->dragObjects;
  DestroyNow(puzzle);
  Begin();
  Put("A", {-2, 0});
  Put("B", {-2, 1});
  Put("A", {4, -2});
  const DragObject &b = *Thing("B").Get<DragObject>(), &c = *Thing("C").Get<DragObject>();
  EXPECT_FALSE(b.Placed()) << "at " << At("B").x << ", " << At("B").y;
  Put("C", {-2, 0});
  EXPECT_TRUE(c.Placed()) << "the lowest place is free";
}

}  // namespace
