#include "engine/physics/Physics.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/piles/DraggablesStacked.h"
#include "game/mechanics/piles/DraggablesStackedCollisionManager.h"
#include "game/objects/ObjectSets.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

constexpr float kHeight = 0.4f;

struct Piles : Tray {
  Ref<DraggablesStacked> stacked;

  Piles() { Begin({}); }

  // Plates beside each other, and a place for the lowest of a pile.
  void Begin(const std::function<void()>& change, int count = 3) {
    Clear();
    stacked = &Use<DraggablesStacked>();
    Collider& slot = Slot("Slot", {0, 2}, Group("Shelf"));
    for (int i = 0; i < count; ++i) {
      DragObject& plate = Piece(Name(i).c_str(), {i - 4.5f, -3}, {&slot});
      static_cast<BoxCollider&>(*plate.object().Get<Collider>()).SetSize({0.8f, kHeight});
      plate.pickupGrowScale = 0;
    }
    if (change) change();
    Tray::Begin();
  }
  static std::string Name(int i) { return std::string(1, static_cast<char>('A' + i)); }
  DragObject& Plate(int i) { return *(*stacked->dragObjects)[i]; }

  std::string Order(const ObjectStack& pile) const {
    std::string names;
    for (DragObjectBase* plate : pile.StackObjects) names += plate->object().name;
    return names;
  }
  std::vector<std::string> Orders() const {
    std::vector<std::string> orders;
    for (const DraggablesStacked::Pile& pile : stacked->Piles()) orders.push_back(Order(*pile));
    return orders;
  }
  void ExpectInLine(const ObjectStack& pile) {
    const Vec2 base = At(pile[0]->object().name);
    for (int i = 0; i < pile.Size(); ++i) {
      const Vec2 place = At(pile[i]->object().name);
      EXPECT_NEAR(place.x, base.x, 1e-3f) << i;
      EXPECT_NEAR(place.y, base.y + kHeight * static_cast<float>(i), 2e-3f) << i;
    }
  }
};

using Names = std::vector<std::string>;

TEST_F(Piles, OfTenAreCarriedSplitAndSetDownInOnePiece) {
  Begin({}, 10);
  std::vector<int> counts;
  OnEvent<GameEvent_ControllerCountChanged> onChange([&](GameEventData& data) { counts.push_back(data.Count); });
  for (int i = 1; i < 10; ++i) Put(Name(i).c_str(), At("A"));
  ASSERT_EQ(Orders(), Names({"ABCDEFGHIJ"}));
  EXPECT_EQ(counts, (std::vector<int>{2, 3, 4, 5, 6, 7, 8, 9, 10}));
  ExpectInLine(*stacked->Piles()[0]);

  Take("A");
  for (int i = 1; i <= 20; ++i) {
    hand.MoveMouse(OnScreen({-4.5f + 0.3f * static_cast<float>(i), -3 + 0.1f * static_cast<float>(i)}));
    Frames(1);
    ExpectInLine(*stacked->Piles()[0]);
  }
  Drop();
  Take("E");
  Carry({4, -2});
  EXPECT_EQ(Orders(), Names({"ABCD", "EFGHIJ"}));
  ExpectInLine(*stacked->Piles()[1]);
  Drop();
  for (const auto& pile : stacked->Piles()) ExpectInLine(*pile);
  Put("E", At("B"));
  EXPECT_EQ(Orders(), Names({"ABCDEFGHIJ"}));
  Put("J", {4, 0});
  EXPECT_EQ(Orders(), Names({"ABCDEFGHI"})) << "the top one comes alone";
  EXPECT_EQ(Plate(9).object().Layer(), LayerName("Object"));
  EXPECT_EQ(counts.size(), 10u) << "splitting isn't told";
}

TEST_F(Piles, OfTwoAreNoneOnceOneIsTaken) {
  Put("B", At("A"));
  EXPECT_EQ(Orders(), Names({"AB"}));
  Put("B", {3, 0});
  EXPECT_EQ(Orders(), Names());
  EXPECT_FALSE(Plate(1).disableTargetDetection || Plate(1).allowOffscreen);
}

TEST_F(Piles, GrowByWhatTouchesThem) {
  using Type = DraggablesStacked::StackDetectionType;
  struct Case {
    const char* what;
    std::function<void()> change;
    Vec2 to;  // from the middle of a pile of two's lowest
    bool joins;
  };
  for (const Case& c : std::vector<Case>{
           {"at its edge", {}, {0.7f, 0}, true},
           {"beside it", {}, {0.9f, 0}, false},
           {"far from its middle", [this] { stacked->MaxDeltaX = 0.3f; }, {0.7f, 0}, false},
           {"near its middle", [this] { stacked->MaxDeltaX = 0.3f; }, {0.5f, 0}, true},
           {"at the top one", [this] { stacked->stackDetectionType = Type::IntersectTopObject; }, {0.5f, 0.3f}, true},
           {"below it", [this] { stacked->stackDetectionType = Type::IntersectTopObject; }, {0.5f, -0.1f}, false},
           {"on it", [this] { stacked->stackDetectionType = Type::BottomTouchesTopSurface; }, {0.5f, 0.72f}, true},
           {"in it", [this] { stacked->stackDetectionType = Type::BottomTouchesTopSurface; }, {0.5f, 0.6f}, false},
           {"at rest", [this] { stacked->StackDetectionDampening = 0.01f; }, {0, 0}, false},
       }) {
    Begin(c.change);
    Put("B", At("A"));
    if (stacked->Piles().empty()) {  // by this rule it takes a better aim
      Put("B", At("A") + Vec2{0, kHeight});
    }
    Put("C", At("A") + c.to);
    EXPECT_EQ(stacked->ObjectIsStacked(Plate(2)), c.joins) << c.what;
  }
}

TEST_F(Piles, DontGrowOfWhatSettlesAtTheStart) {
  Begin([this] {
    Plate(1).object().SetPosition(Plate(0).object().Position());
    Plate(1).activeTargets = {Thing("Slot").Get<Collider>()};  // so it drops at once
  });
  EXPECT_EQ(Orders(), Names());
  Put("B", At("A"));
  EXPECT_EQ(Orders(), Names({"AB"}));
}

TEST_F(Piles, AreLandedOn) {
  Begin([this] {
    Box("Floor", {0, -4}, {20, 1.6f}, "Surface", *tray);
    for (DragObject* plate : stacked->dragObjects) plate->dropType = DragObject::DropType::Bounce;
  });
  Put("B", {-4.5f, 0});
  Frames(60);
  EXPECT_EQ(Orders(), Names({"AB"}));
  ExpectInLine(*stacked->Piles()[0]);
}

TEST_F(Piles, AreRightInSeveralWays) {
  auto order = [this](bool acceptReverse) {
    stacked->StackOrder = tray->Add<ObjectsOrder>();
    stacked->StackOrder->objectsOrder = {&Plate(0).object(), &Plate(1).object(), &Plate(2).object()};
    stacked->StackOrder->acceptReverse = acceptReverse;
  };
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* pile;
    bool isSolved;
  };
  for (const Case& c : std::vector<Case>{
           {"all in one", {}, "BAC", true},
           {"not all", {}, "AB", false},
           {"in order", [&] { order(false); }, "ABC", true},
           {"upside down", [&] { order(false); }, "CBA", false},
           {"either way", [&] { order(true); }, "CBA", true},
           {"a set and a single one",
            [this] {
              stacked->objectSets = tray->Add<ObjectSets>();
              stacked->objectSets->sets = {{{&Plate(0), &Plate(1)}}};
              DestroyNow(&Plate(2).object());
            },
            "BA", true},
       }) {
    Begin(c.change);
    const std::string pile = c.pile;
    for (std::size_t i = 1; i < pile.size(); ++i) Put(pile.substr(i, 1).c_str(), At(pile.substr(0, 1)));
    EXPECT_FALSE(stacked->IsSolved) << "it isn't in its place";
    Put(pile.substr(0, 1).c_str(), {0, 2});
    EXPECT_EQ(stacked->IsSolved, c.isSolved) << c.what;
    EXPECT_EQ(Plate(pile[1] - 'A').Placed(), c.isSolved) << c.what;
    Take(pile.substr(1, 1).c_str());
    EXPECT_FALSE(stacked->IsSolved) << c.what;
    Release();
  }
}

TEST_F(Piles, LetTheThingsOfOthersThrough) {
  Ref<DraggablesStacked> other;
  Begin([&] {
    other = tray->Add<DraggablesStacked>();
    tray->Add<DraggablesStackedCollisionManager>()->StackControllers = {stacked, other};
    DragObject& cup = Piece("Cup", {3, 0});
    stacked->dragObjects->pop_back();
    other->dragObjects->push_back(&cup);
  });
  const Collider &cup = *Thing("Cup").Get<Collider>(), &lowest = *Plate(0).collider;
  Put("B", At("A"));
  Put("Cup", At("A"));
  EXPECT_TRUE(Physics::Get().IsIgnored(cup, lowest));
  Put("Cup", {3, 0});
  EXPECT_FALSE(Physics::Get().IsIgnored(cup, lowest));
}

struct LoosePlates : Tray {};

TEST_F(LoosePlates, LandOnWhatTheyTouch) {
  auto& plates = Use<DraggablesStacked>();
  Group("Shelf");
  for (auto [name, x] : {std::pair{"A", -5.0f}, {"B", -3.0f}, {"C", -1.0f}}) {
    Piece(name, {x, -3}).pickupGrowScale = 0;
    Thing(name).Get<BoxCollider>()->SetSize({0.8f, 0.4f});
  }
  Begin();
  Put("A", {0, 1});
  Put("B", {0.35f, -2.5f});  // on a lower shelf
  Put("C", {0.3f, 1.3f});
  ASSERT_EQ(plates.Piles().size(), 1u);
  EXPECT_TRUE(plates.Piles()[0]->Contains(Thing("A").Get<DragObject>()));
}

}  // namespace
