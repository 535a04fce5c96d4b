#include "engine/animation/Animator.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/Pluckables.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/mechanics/peeling/Removables.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

// Leaves grow to the right of their position.
struct Plant : Tray {
  Pluckables& leaves = *tray->Add<Pluckables>();

  Plant() { DestroyNow(puzzle); }

  PluckObject& Leaf(const char* name, Vec2 at, bool isDry) {
    BoxCollider& outline = Box(name, at, {1.6f, 1}, "Object", *tray);
    outline.SetOffset({0.8f, 0});
    SceneObject& picture = *NewObject("Picture", &outline.object());
    auto& leaf = *outline.object().Add<PluckObject>();
    leaf.renderer = picture.Add<SpriteRenderer>();
    leaf.isValidPluckable = isDry;
    leaf.pullOnPluck = true;
    leaf.pickupAngles = {};
    leaf.pickupGrowScale = 0;
    leaf.dropType = DragObjectBase::DropType::Fall;
    leaf.dropSpeed = 0.2f;
    leaf.allowOffscreen = true;
    leaves.AddPluckObject(leaf);
    return leaf;
  }
  void TakeLeaf(const char* name) {
    PressAt(OnScreen(At(name) + Vec2{0.8f, 0}));
    ASSERT_EQ(Held(), name);
  }
  void Pluck(const char* name) {
    TakeLeaf(name);
    Carry(At(name) + Vec2{0.8f, 2});
    Release();
    Frames(30);
  }
};

TEST_F(Plant, ALeafHoldsFastUntilTheHandHasLeftIt) {
  PluckObject& leaf = Leaf("Dry", {-3, 0}, true);
  leaf.object().Add<Rigidbody>();
  Begin();
  EXPECT_FALSE(leaf.Placed());
  const Vec2 grown = At("Dry");
  TakeLeaf("Dry");
  Carry(grown + Vec2{1.2f, 0.4f});
  Wait(0.2f);
  EXPECT_EQ(At("Dry"), grown);
  EXPECT_NEAR(leaf.renderer->object().LocalRotation(), 11, 1) << "but it turns towards the hand";
  Release();
  Wait(0.7f);
  EXPECT_NEAR(SignedAngle(leaf.renderer->object().LocalRotation()), 0, 0.1f) << "and springs back";
  EXPECT_EQ(At("Dry"), grown) << "it doesn't fall";
  EXPECT_FALSE(leaf.Placed());

  TakeLeaf("Dry");
  Carry(grown + Vec2{0.8f, 1});
  EXPECT_TRUE(leaf.plucked);
  Carry(grown + Vec2{2.8f, 2});
  Wait(0.15f);
  EXPECT_LT(Length(At("Dry") - grown - Vec2{2, 2}), 0.05f) << "it lies in the hand as it was taken";
  Release();
  EXPECT_TRUE(leaves.IsSolved);
}

TEST_F(Plant, AWrongLeafBringsBackAllThatWasPlucked) {
  PluckObject &first = Leaf("First", {-5, 0}, true), &second = Leaf("Second", {-2, 0}, true);
  PluckObject& green = Leaf("Green", {1, 0}, false);
  Begin();
  EXPECT_TRUE(green.Placed());
  const Vec2 home = At("First");
  Pluck("First");
  EXPECT_TRUE(first.Placed());
  EXPECT_LT(At("First").y, -5) << "out of view";
  Pluck("Green");
  EXPECT_FALSE(first.plucked || green.plucked);
  EXPECT_FALSE(first.Placed());
  EXPECT_TRUE(green.Placed());
  EXPECT_EQ(At("First"), home);

  green.respawnOnIncorrect = false;
  Pluck("Green");
  EXPECT_TRUE(green.plucked);
  green.Respawn();
  Pluck("First");
  EXPECT_FALSE(leaves.IsSolved);
  Pluck("Second");
  EXPECT_TRUE(second.Placed());
  EXPECT_TRUE(leaves.IsSolved);
}

TEST_F(Plant, ALeafThatIsCaughtAsItFallsStillGrowsBackOnItsStalk) {
  PluckObject& leaf = Leaf("Green", {-2, 2}, false);
  leaf.dropSpeed = 2;
  Begin();
  const Vec2 home = At("Green");
  TakeLeaf("Green");
  Carry(home + Vec2{0.8f, 1});
  Release();
  Wait(0.5f);
  ASSERT_TRUE(leaf.isDropping);
  TakeLeaf("Green");
  Release();
  Wait(2.2f);
  EXPECT_FALSE(leaf.plucked);
  EXPECT_EQ(At("Green"), home);
}

TEST_F(Plant, CrumbsFlyOutAtTheEdge) {
  auto& crumbs = *tray->Add<Removables>();
  struct Case {
    const char* name;
    Vec2 start, to;
  };
  const Case cases[] = {
      {"Left", {-4, 0}, {-8.4f, 0}}, {"Along The Top", {0, 4}, {3, 4.4f}}, {"Low", {2, -2}, {2, -4.4f}}};
  for (const Case& c : cases) {
    auto& crumb = *Box(c.name, c.start, {0.6f, 0.6f}, "Object", *tray).object().Add<RemovableObject>();
    crumbs.removableObjects.push_back(&crumb);
  }
  Begin();
  for (const Case& c : cases) {
    EXPECT_FALSE(crumbs.IsSolved);
    Take(c.name);
    for (int i = 1; i <= 10; ++i) Carry(Lerp(c.start, c.to, i / 10.0f));
    EXPECT_TRUE(Thing(c.name).Get<RemovableObject>()->Placed()) << c.name;
    Wait(0.3f);
    EXPECT_FALSE(Thing(c.name).IsActive()) << c.name;
    const Vec2 at = At(c.name);
    EXPECT_TRUE(std::abs(at.x) > 8.9f || std::abs(at.y) > 5) << c.name << " ends at " << at.x << ", " << at.y;
    EXPECT_EQ(Held(), "nothing");
    Release();
  }
  EXPECT_TRUE(crumbs.IsSolved);
}

TEST_F(Plant, IsSolvedOnlyWhileAllIsAsItShouldBe) {
  Leaf("Green", {0, 0}, false);  // listed first
  PluckObject& dry = Leaf("Dry", {-4, 0}, true);
  Leaf("Bud", {3, 0}, false).respawnOnIncorrect = false;
  int solutions = 0;
  OnEvent<GameEvent_ObjectControllerSolved> onSolved([&](GameEventData&) { ++solutions; });
  Begin();
  Pluck("Dry");
  EXPECT_TRUE(leaves.IsSolved);
  Pluck("Green");
  EXPECT_FALSE(dry.plucked);
  EXPECT_FALSE(leaves.IsSolved) << "all has grown back";
  EXPECT_EQ(solutions, 1) << "nor was it in between";
  Pluck("Dry");
  EXPECT_TRUE(leaves.IsSolved);
  Pluck("Bud");
  EXPECT_FALSE(leaves.IsSolved);
}

TEST_F(Plant, GrowsBackWhereItWasAndBehindTheSameMask) {
  PluckObject &fallen = Leaf("Fallen", {-4, -3}, true), &green = Leaf("Green", {3, 0}, false);
  fallen.plucked = true;
  green.renderer->maskInteraction = Drawable::MaskInteraction::VisibleInside;
  for (const PluckObject* leaf : {&fallen, &green}) leaf->renderer->object().Add<Animator>();
  Begin();
  Pluck("Green");
  EXPECT_FALSE(fallen.plucked || green.plucked);
  EXPECT_EQ(At("Fallen"), Vec2(-4, -3));
  EXPECT_EQ(green.renderer->maskInteraction, Drawable::MaskInteraction::VisibleInside);
}

}  // namespace
