#include "engine/core/Layers.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "tests/engine/physics/PhysicsScene.h"

using Colliders = std::vector<Collider*>;

TEST_F(PhysicsScene, QueriesSeeWhatChangedALineBefore) {
  SceneObject& shelf = *NewObject("Shelf", &level);
  PolygonCollider& hook = *NewObject("Hook", &shelf)->Add<PolygonCollider>();  // an L with a hole
  hook.object().SetLocalPosition({1, 0});
  hook.SetPaths(
      {{{0, 0}, {4, 0}, {4, 4}, {3, 4}, {3, 1}, {0, 1}}, {{3.2f, 0.2f}, {3.8f, 0.2f}, {3.8f, 0.8f}, {3.2f, 0.8f}}});
  auto Holds = [&](std::initializer_list<Vec2> inside, std::initializer_list<Vec2> outside) {
    for (Vec2 point : inside)
      if (!hook.Contains(point) || physics.CollidersAt(point) != Colliders{&hook}) return false;
    for (Vec2 point : outside)
      if (hook.Contains(point) || !physics.CollidersAt(point).empty()) return false;
    return true;
  };
  EXPECT_TRUE(Holds({{2, 0.5f}, {4.9f, 0.5f}, {1, 0.5f}}, {{2, 2}, {4.5f, 0.5f}}));

  shelf.SetPosition({10, 5});  // only the parent moves, and is mirrored
  shelf.SetLocalScale({-1, 1, 1});
  EXPECT_TRUE(Holds({{8, 5.5f}}, {{8, 7}, {2, 0.5f}}));
  EXPECT_TRUE(Same(hook.WorldBounds().Flat(), Rect{{5, 5}, {9, 9}}));

  hook.object().SetActive(false);
  EXPECT_TRUE(Holds({}, {{8, 5.5f}}));
  EXPECT_TRUE(hook.ShapeContains({8, 5.5f}));
  shelf.SetLocalScale({0, 0, 1});
  EXPECT_EQ(hook.WorldBounds().Size(), Vec3());
}

TEST_F(PhysicsScene, ShapesKnowTheirPlaceBeforeTheyEverLived) {
  SceneObject& drawer = *NewObject("Drawer", &world.Shelf());
  drawer.SetPosition({2, 1});
  drawer.Add<Rigidbody>();
  BoxCollider& box = *NewObject("Knob", &drawer)->Add<BoxCollider>();
  box.SetOffset({1, 0});
  EXPECT_TRUE(Same(box.WorldBounds().Flat(), Rect{{2.5f, 0.5f}, {3.5f, 1.5f}}));
  EXPECT_TRUE(box.ShapeContains({3, 1}) && !box.Contains({3, 1}));
  EXPECT_EQ(box.Body(), drawer.Get<Rigidbody>());
  EXPECT_EQ(box.ClosestPoint({9, 1}), (Vec2{3.5f, 1}));
  EXPECT_TRUE(physics.CollidersAt({3, 1}).empty());
}

TEST_F(PhysicsScene, EachShapeHasItsOutline) {
  struct Case {
    Collider* shape;
    Vec2 inside, outside;
  };
  CircleCollider* circle = New<CircleCollider>("Circle", {10, 5});
  circle->SetRadius(1);
  CapsuleCollider* capsule = New<CapsuleCollider>("Capsule", {20, 5});
  capsule->SetSize({4, 2});
  EdgeCollider* edge = New<EdgeCollider>("Edge", {30, 5});
  for (Case c : {Case{circle, {10.7f, 5.7f}, {10.8f, 5.8f}},
                 {capsule, {21.7f, 5.7f}, {21.8f, 5.8f}},
                 {NewBox("Box", {0, 5}), {0.49f, 5.49f}, {0.51f, 5}}}) {
    EXPECT_TRUE(c.shape->Contains(c.inside)) << c.shape->Title();
    EXPECT_FALSE(c.shape->Contains(c.outside)) << c.shape->Title();
    EXPECT_EQ(physics.CollidersAt(c.inside), Colliders{c.shape});
  }
  EXPECT_FALSE(edge->Contains({30, 5}));
  EXPECT_EQ(physics.Ray({30, 9}, {0, -1}, 10).size(), 1u);
}

TEST_F(PhysicsScene, APolygonWithoutPathsTakesTheSpritesOutline) {
  Pixels pixels(144, 144);
  for (int y = 0; y < 144; ++y)
    for (int x = 0; x < 36; ++x) pixels.At(x, y) = 0xffffffff;
  PolygonCollider& shape = *New<PolygonCollider>("Post", {10, 0});
  EXPECT_EQ(shape.WorldBounds().Size(), Vec3());
  SpriteRenderer& picture = *shape.object().Add<SpriteRenderer>();
  picture.sprite = std::make_shared<Sprite>("post", pixels);
  EXPECT_TRUE(shape.Contains({9.6f, 0}) && !shape.Contains({9.8f, 0}));
  picture.flipX = true;
  shape.SetPaths({});
  EXPECT_TRUE(shape.Contains({10.4f, 0}) && !shape.Contains({9.6f, 0}));
}

TEST_F(PhysicsScene, ABoxWithoutASizeTakesThatOfItsFirstPicture) {
  SceneObject& cup = *NewObject("Cup", &world.Shelf());
  cup.Add<BoxCollider>();
  const auto picture = std::make_shared<Sprite>("cup", Pixels(288, 144));
  picture->pivot = {0.5f, 0};
  cup.Add<SpriteRenderer>()->sprite = picture;
  const auto isBox = [](const SceneObject& object, Vec2 min, Vec2 max) {
    const Rect box = object.Get<BoxCollider>()->WorldBounds().Flat();
    return box.min == min && box.max == max;
  };
  EXPECT_TRUE(isBox(cup, {-0.88f, 0.12f}, {0.88f, 0.88f}));

  SceneObject& taken = *Instantiate(cup, &level);
  taken.Get<SpriteRenderer>()->sprite = std::make_shared<Sprite>("hand", Pixels(144, 144));
  EXPECT_TRUE(isBox(taken, {-0.88f, 0.12f}, {0.88f, 0.88f}));
  taken.Get<BoxCollider>()->SetSize({1, 1});
  EXPECT_TRUE(isBox(taken, {-0.5f, 0}, {0.5f, 1}));
}

TEST_F(PhysicsScene, RaysHitAllNearestFirstAndWhereTheyStartAtDistance0) {
  Collider *low = NewBox("Low", {0, 2}), *high = NewBox("High", {0, 5}), *hidden = NewBox("Hidden", {0, 3.5f});
  hidden->object().SetLayer("Ignore Raycast");
  low->SetTrigger(true);
  std::vector<RayHit> hits = physics.Ray({0, 2}, {0, 1});
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_EQ(hits[0].collider, low);
  EXPECT_EQ(hits[0].distance, 0);
  EXPECT_EQ(hits[1].collider, high);
  EXPECT_NEAR(hits[1].distance, 2.5f, 1e-3f);
  EXPECT_EQ(hits[1].normal, (Vec2{0, -1}));
  EXPECT_EQ(physics.Ray({0, 2}, {}).size(), 1u);
  EXPECT_EQ(physics.Ray({0, 2}, {0, 1}, 2, LayerMask::All()).size(), 2u);
  EXPECT_TRUE(physics.Ray({0, 2}, {0, 1}, 2, LayerMask::All(), low)[0].collider == hidden);
}

TEST_F(PhysicsScene, AShapeThatIsOffStillLooksAround) {
  BoxCollider *jar = NewBox("Jar", {0, 3}), *cup = NewBox("Cup", {0.7f, 3});
  jar->object().Add<Rigidbody>()->SetSimulated(false);
  EXPECT_NEAR(Physics::Separation(*jar, *cup), -0.3f, 1e-3f);
  EXPECT_EQ(physics.Overlapping(*jar), Colliders{cup});
  EXPECT_TRUE(physics.Overlapping(*cup).empty());
  EXPECT_TRUE(physics.CollidersAt({0, 3}).empty());
  std::vector<RayHit> below = physics.Sweep(*cup, {0, -1});
  ASSERT_EQ(below.size(), 1u);
  EXPECT_NEAR(below[0].distance, 2.5f, 1e-3f);
  DestroyAtFrameEnd(&cup->object());
  EXPECT_TRUE(physics.CollidersAt({0.7f, 3}).empty());
}
