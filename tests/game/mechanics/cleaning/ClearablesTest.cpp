#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/cleaning/ClearableObject.h"
#include "game/mechanics/cleaning/Clearables.h"
#include "game/mechanics/cleaning/ClearingObject.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

// Two marks, a cloth, and a book that lies on the second one.
struct Marks : Tray {
  Clearables& wiping = *tray->Add<Clearables>();

  template <class Kind> Kind& Thing(const char* name, Vec2 at, Vec2 size, LayerName layer, int order) {
    SceneObject& thing = Box(name, at, size, layer, *tray).object();
    thing.Add<SpriteRenderer>()->sortingOrder = order;
    thing.Add<CollisionGridObject>();
    return *thing.Add<Kind>();
  }
  void SetUp() override {
    DestroyNow(&*puzzle);
    wiping.ClearableObjects = {&Thing<ClearableObject>("First", {-3, 1}, {2, 2}, "Ignore Raycast", 5),
                               &Thing<ClearableObject>("Second", {3, 1}, {2, 2}, "Ignore Raycast", 5)};
    Thing<ClearingObject>("Cloth", {0, -3}, {3, 3}, "Object", 20).pickupTiltRandom = false;
    Thing<ClearableObstruction>("Book", {3, 1}, {1.5f, 1.5f}, "Object", 10).pickupTiltRandom = false;
  }
  bool IsThere(int mark) { return wiping.ClearableObjects[mark]->object().IsActive(); }
};

TEST_F(Marks, AreWipedAwayWhereTheClothCoversThemAndNothingElseDoes) {
  Begin();
  int placed = 0;
  OnEvent<GameEvent_ObjectPlaced> listener([&](GameEventData&) { ++placed; });
  Take("Cloth");
  for (float x = -5; x <= -4.6f; x += 0.1f) Carry({x, 1});
  EXPECT_TRUE(IsThere(0)) << "half of it isn't enough";
  Carry({-3, 1});
  EXPECT_FALSE(IsThere(0));
  EXPECT_EQ(placed, 1);
  Carry({3, 1});
  EXPECT_TRUE(IsThere(1)) << "below the book";
  Carry({0, -3});
  Drop();
  Put("Book", {6, -3});
  EXPECT_TRUE(IsThere(1));
  Put("Cloth", {3, 1});
  EXPECT_FALSE(IsThere(1));
  EXPECT_TRUE(wiping.IsSolved);
}

TEST_F(Marks, MayBecomeMore) {
  DestroyNow(tray->Child("Book"));
  wiping.MinNumClearables = 3;
  Begin();
  Take("Cloth");
  Carry({-3, 1}), Carry({3, 1});
  EXPECT_FALSE(IsThere(0) || IsThere(1) || wiping.IsSolved) << "there have to be three";
  LevelObject& mark = *wiping.ClearableObjects[0];
  Carry({0, -3});
  mark.SetPlaced(false);
  mark.object().SetActive(true);
  wiping.AddClearableObject(mark);
  Carry({-3, 1});
  EXPECT_TRUE(wiping.IsSolved);
}

TEST_F(Marks, AreCoveredByTheSquaresWhoseMiddleLiesUnderAThing) {
  Begin();
  const auto& mark = *tray->Child("First")->Get<CollisionGridObject>();
  const auto& book = *tray->Child("Book")->Get<CollisionGridObject>();
  EXPECT_EQ(mark.LiveCells().size(), 16u);
  for (auto [x, part] : {std::pair{3.0f, 0.0f}, {-1.9f, 0.1875f}, {-2.9f, 0.5625f}}) {
    tray->Child("Book")->SetPosition({x, 1.25f, 0});
    EXPECT_NEAR(mark.EvaluateOverlaps({&book}), part, 0.001f) << x;
  }
}

}  // namespace
