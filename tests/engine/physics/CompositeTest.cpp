#include "engine/physics/CompositeCollider.h"
#include "tests/engine/physics/PhysicsScene.h"

TEST_F(PhysicsScene, ACompositeStandsForItsParts) {
  SceneObject& table = *NewObject("Table", &level);
  table.SetPosition({10, 5});
  CompositeCollider& whole = *table.Add<CompositeCollider>();
  auto addPart = [&](Vec2 at, Vec2 size) {
    BoxCollider* part = NewObject("Part", &table)->Add<BoxCollider>();
    part->object().SetLocalPosition(Vec3(at));
    part->SetSize(size);
    part->SetUsedByComposite(true);
    return part;
  };
  BoxCollider &top = *addPart({0, 1}, {4, 0.2f}), &leg = *addPart({-1.8f, 0}, {0.2f, 2});
  BoxCollider& cup = *NewObject("Cup", &table)->Add<BoxCollider>();  // not marked
  EXPECT_EQ(whole.Parts(), (std::vector<Collider*>{&top, &leg}));
  EXPECT_EQ(physics.CollidersAt({11, 6}), std::vector<Collider*>{&whole});
  EXPECT_EQ(physics.CollidersAt({10, 5}), std::vector<Collider*>{&cup});
  EXPECT_NEAR(top.WorldBounds().Size().x, 4, 1e-4f);

  leg.object().SetLocalPosition({1.8f, 0});
  EXPECT_EQ(physics.CollidersAt({11.8f, 5}), std::vector<Collider*>{&whole});
  DestroyNow(&leg);
  EXPECT_TRUE(physics.CollidersAt({11.8f, 5}).empty());

  Thing jar = NewThing("Jar", {9, 7});
  Run(60);
  EXPECT_NEAR(jar.body.Position().y, 6.6f, 0.02f);
  EXPECT_EQ(jar.ear.last.other, &whole);
}
