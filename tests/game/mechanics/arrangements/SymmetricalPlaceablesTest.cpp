#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Extensions.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/mechanics/arrangements/ScatterGrid.h"
#include "game/mechanics/arrangements/SymmetricalPlaceables.h"
#include "tests/game/objects/Tray.h"

namespace {

// A page on which one thing belongs on the fold, and another opposite its twin.
struct Page : Tray {
  SceneObject& page = *NewObject("Page", tray);
  SymmetricalPlaceables& mirror = *page.Add<SymmetricalPlaceables>();
  PlaceableObject &ribbon = Add("Ribbon"), &leaf = Add("Leaf");
  Ref<PlaceableObject> twin;

  Page() {
    ribbon.Symmetrical = true;
    mirror.ObjectsContainer = &page;
    page.SetLayer("Ignore Raycast");
    Resize({12, 8});
  }
  void Resize(Vec2 size) {
    auto* area = page.Get<BoxCollider>();
    (area ? area : page.Add<BoxCollider>())->SetSize(size);
  }
  PlaceableObject& Add(const char* name) {
    SceneObject& object = Box(name, {}, {0.8f, 0.8f}, "Object", page).object();
    object.Add<SpriteRenderer>();
    auto& thing = *object.Add<PlaceableObject>();
    thing.pickupAngles.clear();
    thing.pickupGrowScale = 0;
    thing.SnapSpeed = 0.05f;
    mirror.PlaceableObjects.push_back(&thing);
    return thing;
  }
  void Open() {
    Begin();
    twin = leaf.Partner();
  }
  void Lay(PlaceableObject& thing, Vec2 at) { thing.object().SetPosition(Vec3(at)); }
  void Judge() { Put("Ribbon", At("Ribbon")); }
};

TEST_F(Page, IsRightWhenItIsMirrored) {
  struct Case {
    Vec2 ribbon, leaf, twin;
    bool isRibbonRight, isLeafRight;
  };
  Open();
  for (const Case& c :
       {Case{{0.09f, 3}, {1, 2}, {-1.05f, 2.05f}, true, true}, Case{{0.11f, 3}, {1, 2}, {-1, 2.11f}, false, false},
        Case{{0, 3}, {1, 2}, {1, 2}, true, false}, Case{{0, 3}, {0, 2}, {0, 2}, true, false},
        Case{{0, 2}, {0.5f, 2}, {-0.5f, 2}, false, false}, Case{{-0.05f, -3}, {-3, -1}, {3, -1}, true, true}}) {
    mirror.Reset();
    Lay(ribbon, c.ribbon), Lay(leaf, c.leaf), Lay(*twin, c.twin);
    Judge();
    EXPECT_EQ(ribbon.Placed(), c.isRibbonRight) << c.ribbon.x;
    EXPECT_EQ(leaf.Placed(), c.isLeafRight) << c.twin.x << ", " << c.twin.y;
    EXPECT_EQ(twin->Placed(), c.isLeafRight);
    EXPECT_EQ(mirror.IsSolved, c.isRibbonRight && c.isLeafRight);
  }
}

TEST_F(Page, PullsThingsToTheirExactPlaces) {
  leaf.SnapOnDrop = ribbon.SnapOnDrop = true;
  mirror.MaxPositionDist = 0.5f;
  Open();
  Lay(ribbon, {-5, -3}), Lay(leaf, {3, 2}), Lay(*twin, {0, -2});
  Put("Leaf - Partner", {-3.2f, 1.8f});
  EXPECT_EQ(At("Leaf"), At("Leaf - Partner") * Vec2(-1, 1)) << "what lay there meets what is put down";
  EXPECT_TRUE(leaf.Placed() && twin->Placed());
  Take("Leaf - Partner");
  EXPECT_FALSE(leaf.Placed() || twin->Placed());
  Drop();
  Put("Ribbon", {0.3f, -1});
  EXPECT_EQ(At("Ribbon").x, 0);
  EXPECT_TRUE(mirror.IsSolved);
}

TEST_F(Page, DoesNotPlaceWhatIsTakenAwayMeanwhile) {
  leaf.SnapOnDrop = true;
  leaf.SnapSpeed = 0.4f;
  mirror.MaxPositionDist = 0.5f;
  Open();
  Lay(ribbon, {-5, -3}), Lay(leaf, {3, 2}), Lay(*twin, {0, -2});
  Take("Leaf - Partner");
  Carry({-3.2f, 1.8f});
  Release();
  ASSERT_TRUE(leaf.IsSnapping());
  Take("Leaf - Partner");
  Frames(40);
  EXPECT_FALSE(leaf.Placed() || twin->Placed());
}

TEST_F(Page, DarkensWhatOverlapsUntilItIsSolved) {
  mirror.OverlapTintAmount = 0.5f;
  Open();
  Lay(ribbon, {0, 3}), Lay(leaf, {3, 2}), Lay(*twin, {0, -2});
  Take("Leaf - Partner");
  Carry({2.9f, 1.9f});
  EXPECT_EQ(leaf.renderer->color, (Color{0.5f, 0.5f, 0.5f}));
  EXPECT_EQ(twin->renderer->color, (Color{0.5f, 0.5f, 0.5f}));
  EXPECT_EQ(ribbon.renderer->color, Color());
  Carry({-3, 2});
  EXPECT_EQ(leaf.renderer->color, Color());
  Drop();
  EXPECT_TRUE(mirror.IsSolved);
  Put("Leaf", {0.1f, 2.9f});
  EXPECT_EQ(leaf.renderer->color, Color());
  EXPECT_TRUE(mirror.IsSolved) << "for good";
}

TEST_F(Page, MayLetThingsOverlap) {
  mirror.AllowOverlap = true;
  Open();
  Lay(ribbon, {0, -2}), Lay(leaf, {0.3f, 2}), Lay(*twin, {-0.3f, 2});
  for (int again = 0; again < 2; ++again) {
    Judge();
    EXPECT_TRUE(mirror.IsSolved);
    EXPECT_EQ(twin->renderer->sortingOrder, leaf.renderer->sortingOrder - 1);
  }
}

TEST_F(Page, CanRequireThatThingsLieInside) {
  Collider& inside = Slot("Inside", {}, *tray);
  static_cast<BoxCollider&>(inside).SetSize({4, 4});
  mirror.RequirePlacementInBounds = true;
  mirror.boundsCollider = &inside;
  Open();
  Lay(ribbon, {0, 1}), Lay(leaf, {3, 0}), Lay(*twin, {-3, 0});
  Judge();
  EXPECT_TRUE(ribbon.Placed());
  EXPECT_FALSE(leaf.Placed());
}

// ---- How it begins

TEST_F(Page, ScattersThingsWithoutOverlapsByAFixedOrderOfDraws) {
  for (const char* more : {"Fern", "Oak", "Clover"}) Add(more);
  TheRandom = Random(5);
  Random expected = TheRandom;
  tray->SetActive(true);
  Frames(1);
  const int count = 9;
  for (int i = 0; i < 2 * count; ++i) expected.Unit();
  for (int shuffle = 0; shuffle < 2; ++shuffle)  // once, and in the only round
    for (int left = count; left > 0; --left) expected.Int(0, left);
  EXPECT_EQ(TheRandom.Int(0, 1 << 30), expected.Int(0, 1 << 30));

  ASSERT_EQ(mirror.PlaceableObjects.size(), count);
  EXPECT_EQ(mirror.PlaceableObjects[5]->object().name, "Leaf - Partner");
  EXPECT_LT(mirror.PlaceableObjects[5]->object().LocalScale().x, 0) << "it is mirrored";
  for (PlaceableObject* thing : mirror.PlaceableObjects) {
    EXPECT_TRUE(page.Get<Collider>()->ShapeContains(thing->object().Position().xy()));
    for (PlaceableObject* other : mirror.PlaceableObjects)
      EXPECT_TRUE(other == thing || Physics::Separation(*thing->collider, *other->collider) > -0.11f);
  }
}

TEST(ScatterShapes, FindsRoomForAllWhateverTheSeed) {
  ScatterGrid square(8, 8);
  for (int cell = 0; cell < 64; ++cell) square.Take(cell % 8, cell / 8);
  for (int seed = 0; seed < 1000; ++seed) {
    Random random(seed);
    ScatterGrid taken(60, 40);
    for (const std::optional<Vec2Int> place : ScatterShapes(random, {60, 40}, std::vector(9, square))) {
      ASSERT_TRUE(place && place->x >= 0 && place->y >= 0 && place->x + 8 <= 60 && place->y + 8 <= 40) << seed;
      ASSERT_LE(taken.CountOverlap(square, place->x, place->y, 64), 1) << seed;
      taken.Take(square, place->x, place->y);
    }
  }
}

TEST_F(Page, GivesUpWhereThereIsNoRoom) {
  Open();
  for (Vec2 size : {Vec2{0.1f, 0.1f}, {0.5f, 0.5f}}) {
    Resize(size);
    mirror.Init({&ribbon}, false);
    EXPECT_EQ(ribbon.object().LocalPosition(), Vec3());
  }
}

TEST_F(Page, CanBeLaidOutAnew) {
  Open();
  const Ref<PlaceableObject> before = &leaf;
  PlaceableObject& fern = Add("Fern");
  mirror.PlaceableObjects.pop_back();
  mirror.Init({&fern}, true);
  Frames(2);
  EXPECT_FALSE(before || twin);
  ASSERT_EQ(mirror.PlaceableObjects.size(), 2u);
  Lay(fern, {2, 1}), Lay(*fern.Partner(), {-2, 1});
  Put("Fern", {2, 1});
  EXPECT_TRUE(mirror.IsSolved);
}

// ---- In company

struct PageBesideOthers : Tray {};

TEST_F(PageBesideOthers, LeavesTheirThings) {
  DragObject& other = Piece("Other", {4, -3}, {&Slot("Slot", {4, 2}, Group("Shelf"))});
  SceneObject& page = *NewObject("Page", tray);
  page.Add<BoxCollider>()->SetSize({5, 4});
  page.SetLayer("Ignore Raycast");
  auto& mirrored = *page.Add<SymmetricalPlaceables>();
  mirrored.ObjectsContainer = &page;
  auto& leaf = *Box("Leaf", {}, {0.8f, 0.8f}, "Object", page).object().Add<PlaceableObject>();
  leaf.Symmetrical = true;
  mirrored.PlaceableObjects = {&leaf};
  Begin();
  const auto& things = Level()->allLevelObjects();
  EXPECT_EQ(std::count(things.begin(), things.end(), &other), 1) << "else no key leads to it";
}

}  // namespace
