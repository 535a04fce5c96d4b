#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/piles/StackablesZ.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/game/objects/Tray.h"

namespace {

using Type = StackablesZ::StackType;
using When = StackablesZ::StackEvent;

// Four sheets and a frame to lay them into.
struct Sheets : Tray {
  Ref<StackablesZ> frames;
  Ref<SceneObject> frame;

  void Begin(Type type, When when, std::initializer_list<const char*> orders,
             const std::function<void()>& change = {}) {
    Clear();
    frames = &Use<StackablesZ>();
    frames->stackType = type;
    frames->stackEvent = when;
    frame = &Slot("Frame", {0, 0}, Group("Frames")).object();
    for (const char* name : {"A", "B", "C", "D"}) {
      DragObject& sheet = Piece(name, {2.0f * static_cast<float>(*name - 'A') - 3, -3}, {frame->Get<Collider>()});
      sheet.object().Add<SpriteRenderer>();
      sheet.object().Add<Rigidbody>()->SetGravityScale(0);
    }
    for (const char* order : orders) {
      SceneObject& solution = *NewObject(order, tray);
      auto& objectsOrder = *solution.Add<ObjectsOrder>();
      for (const char* name = order; *name; ++name)
        objectsOrder.objectsOrder.push_back(*name == '-' ? nullptr : &Thing(std::string(1, *name)));
      frames->solutions.push_back(&solution);
    }
    if (change) change();
    Tray::Begin();
  }
  DragObject& Sheet(const char* name) { return *Thing(name).Get<DragObject>(); }
  std::string Pile(int number = 0) const {
    std::string names;
    for (DragObjectBase* sheet : frames->Piles()[number].StackObjects) names += sheet ? sheet->object().name : "-";
    return names;
  }
  void Lay(const char* names) {
    for (const char* name = names; *name; ++name) Put(std::string(1, *name).c_str(), At("Frame"));
  }
};

TEST_F(Sheets, GrowInTheOrderOfASolution) {
  for (When when : {When::Hover, When::Drop}) {
    Begin(Type::Order, when, {"ABCD", "ACBD"}, [&] {
      frame->SetPosition({2, 1, 0});
      for (DragObject* sheet : frames->dragObjects)
        if (when == When::Hover) sheet->snapEvent = DragObject::SnapType::Hover;
    });
    Lay("B");
    EXPECT_EQ(Pile(), "") << "it doesn't begin with that";
    Lay("ACD");
    EXPECT_EQ(Pile(), "AC");
    EXPECT_TRUE(Sheet("C").Placed());
    Lay("BD");
    EXPECT_EQ(Pile(), "ACBD");
    EXPECT_EQ(At("D"), At("Frame"));
    EXPECT_TRUE(!Sheet("A").TakesInput() && Sheet("D").TakesInput());
    EXPECT_TRUE(frames->IsSolved);
    EXPECT_EQ(frames->SolutionId, 1);
  }
}

TEST_F(Sheets, HaveTheirOwnTier) {
  Begin(Type::Tier, When::Drop, {"ABD", "ACD"});
  Lay("DB");
  EXPECT_EQ(Pile(), "-BD");
  EXPECT_GT(Sheet("D").renderer->sortingOrder, Sheet("B").renderer->sortingOrder);
  Lay("C");
  EXPECT_EQ(Pile(), "-BD") << "that place is taken";
  Put("C", {4, -2});
  Put("D", {4, 0});
  EXPECT_EQ(Pile(), "-B-");
  Put("B", {4, 2});
  Lay("CA");
  EXPECT_EQ(Pile(), "AC-");
}

TEST_F(Sheets, CoverEachOther) {
  Begin(Type::Freeform, When::Drop, {"ABCD"});
  Lay("ACB");
  EXPECT_EQ(Pile(), "ACB");
  EXPECT_TRUE(!Sheet("A").TakesInput() && !Sheet("C").TakesInput() && Sheet("B").TakesInput());
  EXPECT_FALSE(Sheet("B").Placed());
  EXPECT_FALSE(Sheet("B").rigidbody);
  Put("B", {4, 0});
  EXPECT_TRUE(Sheet("B").rigidbody);
  EXPECT_EQ(Sheet("B").object().Layer(), LayerName("Object"));
  Put("C", {4, 2});
  Lay("BC");
  EXPECT_FALSE(frames->IsSolved);
  Lay("D");
  EXPECT_TRUE(frames->IsSolved);
  Put("D", {4, 0});
  EXPECT_FALSE(frames->IsSolved);
}

TEST_F(Sheets, CanGrowBehindTheFirst) {
  Begin(Type::Freeform, When::Drop, {"ABCD"}, [this] { frames->stackDirection = StackablesZ::StackDirection::Behind; });
  Lay("A");
  const int order = Sheet("A").renderer->sortingOrder;
  Lay("BC");
  const int a = Sheet("A").renderer->sortingOrder, b = Sheet("B").renderer->sortingOrder,
            c = Sheet("C").renderer->sortingOrder;
  EXPECT_TRUE(a > b && b > c) << a << ", " << b << ", " << c;
  EXPECT_LE(a, order + 6) << "it doesn't rise with each look";
  EXPECT_TRUE(Sheet("A").TakesInput() && !Sheet("C").TakesInput());
}

TEST_F(Sheets, GoFromAPileOnlyToANearerOne) {
  for (float z : {-1.0f, 1.0f}) {
    Begin(Type::Freeform, When::Hover, {"A"}, [&] {
      Collider& other = Slot("Other", {0.6f, 0}, *frame->Parent());
      other.object().SetLocalPosition({0.6f, 0, z});
      Sheet("A").targets->push_back(&other);
    });
    Take("A");
    Carry({0, 0});
    EXPECT_EQ(Pile(), "A");
    Carry({0.3f, 0});  // over both
    EXPECT_EQ(Pile(0), z < 0 ? "" : "A");
    EXPECT_EQ(Pile(1), z < 0 ? "A" : "");
    Drop();
  }
}

TEST_F(Sheets, KeepTheirSizeHoweverOftenThePileSwells) {
  Begin(Type::Freeform, When::Drop, {"ABCD"}, [this] {
    frames->liftScaleAmount = 1.2f;
    for (DragObject* sheet : frames->dragObjects) sheet->pickupGrowScale = 0;
  });
  Lay("AB");
  EXPECT_NE(Sheet("A").object().Scale().x, 1);
  Put("B", {4, 0});  // while it is still swollen
  Lay("CD");
  Frames(90);
  for (const char* name : {"A", "B", "C", "D"}) EXPECT_NEAR(Sheet(name).object().Scale().x, 1, 1e-4f) << name;
}

}  // namespace
