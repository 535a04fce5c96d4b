#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/piles/ObjectStack.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Stacks : Tray {
  DragObject &a = Block("A", -2, 1), &b = Block("B", 0, 0.5f), &c = Block("C", 2, 2);

  DragObject& Block(const char* name, float x, float height) {
    DragObject& block = Piece(name, {x, -3});
    static_cast<BoxCollider&>(*block.object().Get<Collider>()).SetSize({1, height});
    block.object().Add<SpriteRenderer>();
    block.object().Add<Rigidbody>()->SetGravityScale(0);
    return block;
  }
  static bool Rides(const DragObject& block) {
    const bool isPassive = block.object().Layer() == ObjectStack::PASSIVE_STACK_LAYER_NAME;
    EXPECT_EQ(isPassive, block.disableTargetDetection);
    return isPassive;
  }
};

TEST_F(Stacks, LetAllRideOnTheBase) {
  Begin();
  ObjectStack stack({&a, &b});
  EXPECT_EQ(stack.Name(), "A");
  EXPECT_TRUE(!Rides(a) && Rides(b) && b.allowOffscreen);
  stack.Add(&c, 2);
  EXPECT_TRUE(stack.Size() == 2 && !Rides(c)) << "there is no such entry";
  stack.Add(&c, -1, false);
  EXPECT_TRUE(stack.Size() == 3 && !Rides(c));
  stack.Add(&c);
  EXPECT_TRUE(stack.Size() == 3 && Rides(c)) << "it was there already";

  stack.PositionStackObjects();
  EXPECT_TRUE(a.rigidbody && !b.rigidbody && !c.rigidbody);
  stack.RemoveRange(1, 2);
  EXPECT_TRUE(stack.Size() == 1 && b.rigidbody && c.rigidbody);
  EXPECT_FALSE(b.disableTargetDetection || b.allowOffscreen);
}

TEST_F(Stacks, CanHaveFreePlaces) {
  Begin();
  ObjectStack stack({nullptr, nullptr, nullptr});
  EXPECT_EQ(stack.Name(), "Empty");
  EXPECT_EQ(stack.TopObject(), nullptr);
  stack.Add(&b, 1);
  EXPECT_TRUE(stack.Size() == 3 && stack.TopObject() == &b && Rides(b));
  stack.Add(&c, 2);
  stack.PositionStackObjects();
  stack.SetStackObjectsSort();
  EXPECT_GT(c.renderer->sortingOrder, b.renderer->sortingOrder);
  stack.Add(nullptr, 2);
  EXPECT_TRUE(stack.Size() == 3 && stack.TopObject() == &b);
  stack.Remove(&c);
  EXPECT_FALSE(c.disableTargetDetection) << "although its place was free already";
}

TEST_F(Stacks, StandOnEachOther) {
  static_cast<BoxCollider&>(*c.object().Get<Collider>()).SetOffset({0.3f, 0.7f});
  Begin();
  ObjectStack stack({&a, &b, &c});
  b.object().SetRotation(20);
  stack.PositionStackObjects(0.1f);
  EXPECT_TRUE(a.rigidbody->FreezesRotation());
  auto stands = [&] {
    const Rect lowest = a.collider->WorldBounds().Flat(), middle = b.collider->WorldBounds().Flat(),
               top = c.collider->WorldBounds().Flat();
    return std::abs(middle.min.y - lowest.max.y - 0.1f) < 1e-3f && std::abs(top.min.y - middle.max.y - 0.1f) < 1e-3f &&
           std::abs(middle.Centre().x - lowest.Centre().x) < 1e-3f &&
           std::abs(top.Centre().x - middle.Centre().x) < 1e-3f;
  };
  EXPECT_TRUE(stands());
  a.object().SetPosition({1, -2});
  stack.PositionStackObjects(0.1f, 0.1f);
  EXPECT_FALSE(stands()) << "they take their time";
  for (int i = 0; i < 30; ++i) stack.PositionStackObjects(0.1f, 0.1f), Frames(1);
  EXPECT_TRUE(stands());
}

TEST_F(Stacks, AreDrawnInTheirOrder) {
  Begin();
  a.renderer->sortingOrder = 7;
  ObjectStack stack({&a, &b, &c});
  stack.SetStackObjectsSort();
  EXPECT_TRUE(a.renderer->sortingOrder == 7 && b.renderer->sortingOrder == 9 && c.renderer->sortingOrder == 11);
  stack.SetStackObjectsSort(true);
  EXPECT_TRUE(a.renderer->sortingOrder == 13 && b.renderer->sortingOrder == 11 && c.renderer->sortingOrder == 9);
}

TEST_F(Stacks, TakeOthersOnTop) {
  Collider& slot = Slot("Slot", {3, 0}, Group("Slots"));
  b.targets->push_back(&slot);
  Begin();
  Put("B", {3, 0});
  ASSERT_TRUE(b.Placed());
  a.object().SetRotation(10);
  ObjectStack lower({&a}), upper({&b, &c});
  lower.ReceiveStack(upper);
  EXPECT_TRUE(upper.IsEmpty());
  EXPECT_TRUE(lower.Size() == 3 && lower[1] == &b && lower.TopObject() == &c);
  EXPECT_TRUE(Rides(b) && !b.Placed() && !b.InsideTarget());
  Frames(30);
  EXPECT_NEAR(ShorterTurn(a.object().Rotation(), 0), 0, 1e-3f) << "it stands straight again";
}

}  // namespace
