#include "engine/core/Log.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/bodies/ApplyHorizontalForceOnSurfaceCollision.h"
#include "game/behaviours/bodies/AutoEdgeCollider.h"
#include "game/behaviours/bodies/IgnoreColliders.h"
#include "game/behaviours/bodies/MatchLayer.h"
#include "game/behaviours/bodies/ObjectPhysicsCollisionsFilter.h"
#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"
#include "game/behaviours/bodies/PolygonColliderTransitionOptimizer.h"
#include "game/behaviours/bodies/RelativeRigidbody.h"
#include "game/behaviours/bodies/ResetPolygonCollider.h"
#include "game/behaviours/bodies/RigidbodyWake.h"
#include "game/behaviours/bodies/SyncLayer.h"
#include "game/behaviours/looks/MatchCollisionSort.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"
#include "tests/engine/physics/PhysicsScene.h"
#include "tests/game/input/Table.h"

TEST_F(PhysicsScene, ABodySleepsUntilItsLevelIsThere) {
  for (auto type : {RigidbodyWake::WakeType::Constraints, RigidbodyWake::WakeType::Simulation}) {
    Thing jar = NewThing("Jar", {0, 3});
    jar.object.Add<RigidbodyWake>()->wakeType = type;
    auto* dragged = jar.object.Add<DragObject>();
    Run(30);
    EXPECT_EQ(jar.object.Position().y, 3);
    GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>();
    dragged->ResetRigidbody();
    Run(90);
    EXPECT_NEAR(jar.object.Position().y, 0.5f, 0.02f) << "no reset puts it to sleep again";
    DestroyNow(&jar.object);
  }
}

TEST_F(PhysicsScene, WhatFollowsAnotherLiesOnItsLayerAndIsDrawnAsHigh) {
  Thing jar = NewThing("Jar", {0, 2}), lid = NewThing("Lid", {3, 2}), label = NewThing("Label", {6, 2});
  lid.object.Add<MatchLayer>()->objectToMatch = &jar.object;
  label.object.Add<SyncLayer>()->objectToSync = &jar.object;
  jar.object.Add<MatchCollisionSort>();
  auto &own = *jar.object.Add<SpriteRenderer>(), &ground = *floor.object().Add<SpriteRenderer>();
  ground.sortingOrder = 7;
  jar.object.SetLayer("Object");
  Run(60);
  EXPECT_EQ(lid.object.Layer(), LayerName("Object"));
  EXPECT_EQ(label.object.Layer(), LayerName("Object"));
  EXPECT_EQ(own.sortingOrder, 7) << "since it has fallen there";
  lid.object.Get<MatchLayer>()->doLayerSwap = false;
  jar.object.SetLayer("Surface");
  Run(1);
  EXPECT_EQ(lid.object.Layer(), LayerName("Object"));
  EXPECT_EQ(label.object.Layer(), LayerName("Surface"));
}

TEST_F(Table, PhysicsForgetsPiecesWhileTheirLevelSlides) {
  SceneObject& piece = *NewObject("Piece", Level()->LevelTransform());
  auto* optimizer = piece.Add<PolygonColliderTransitionOptimizer>();
  Frames();
  ASSERT_TRUE(optimizer->rigidbody);
  EXPECT_TRUE(optimizer->rigidbody->IsLive());
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOut>({.LevelInterface = Level()});
  EXPECT_FALSE(optimizer->rigidbody->IsLive());
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>();
  EXPECT_FALSE(optimizer->rigidbody->IsLive()) << "that was another level";
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = Level()});
  EXPECT_TRUE(optimizer->rigidbody->IsLive());
}

TEST_F(Table, APieceThatThawsInItsLevelIsThereThoughItBeganWithoutPhysics) {
  Level()->SetInteractable(false);
  SceneObject& object = *NewObject("Piece", Level()->LevelTransform());
  object.Add<Rigidbody>();
  object.Add<PolygonColliderTransitionOptimizer>();
  auto* piece = object.Add<DragObject>();
  Frames();
  EXPECT_FALSE(piece->rigidbody->IsSimulated());
  Level()->SetInteractable(true);
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = Level()});
  piece->FreezeRigidbody(true, false);
  piece->FreezeRigidbody(false, false);
  EXPECT_TRUE(piece->rigidbody->IsSimulated());
}

TEST_F(PhysicsScene, ARiderTurnsWithItsMountTheShortWayAndKeepsItsNewPlace) {
  SceneObject& mount = *NewObject("Mount", &level);
  mount.SetRotation(350);
  Thing rider = NewThing("Rider", {3, 5});
  rider.body.SetGravityScale(0);
  auto* follow = rider.object.Add<RelativeRigidbody>();
  follow->relativeTo = &mount;
  follow->rotation = true;
  Run(2);
  mount.SetPosition({0, 2});
  mount.SetRotation(10);
  for (int i = 0; i < 10; ++i) {
    Run(1);
    EXPECT_LT(std::abs(SignedAngle(rider.object.Rotation())), 21) << "not once around";
  }
  EXPECT_LT(Length(rider.object.Position().xy() - Vec2{3, 7}), 0.01f);
  EXPECT_NEAR(rider.object.Rotation(), 20, 0.1f);

  rider.object.SetLayer("IsBeingHeld");
  rider.object.SetPosition({-2, 6});
  Run(2);
  rider.object.SetLayer("Object");
  Run(1);
  mount.SetPosition({1, 2});
  Run(5);
  EXPECT_LT(Length(rider.object.Position().xy() - Vec2{-1, 6}), 0.01f);
}

TEST_F(PhysicsScene, WhatLiesFastOnAClothMovesWithItAndTheRestSlides) {
  Thing cloth = NewThing("Cloth", {0, 5}, {4, 4});
  Thing paw = NewThing("Paw", {10, 5}), coin = NewThing("Coin", {1, 5}, {0.2f, 0.2f}),
        far = NewThing("Far", {-8, 5}, {0.2f, 0.2f}), fast = NewThing("Fast", {1, 6}, {0.2f, 0.2f});
  fast.body.SetConstraints(FreezeAll);
  for (Thing* thing : {&cloth, &paw, &coin, &far, &fast}) {
    thing->body.SetGravityScale(0);
    thing->box.SetTrigger(true);
  }
  auto* surface = paw.object.Add<PhysicsSurfaceTopdown>();
  surface->surface = &cloth.box;
  surface->surfaceObjects = {&coin.object, &far.object, &fast.object};
  surface->forceMagnitude = 100;
  Run(2);
  EXPECT_EQ(coin.object.Parent(), &cloth.object);
  EXPECT_EQ(far.object.Parent(), &level);

  surface->PositionForceBody({2, 5});
  surface->SetState(true);
  paw.body.SetVelocity({3, 0});
  Run(30);
  EXPECT_GT(cloth.object.Position().x, 0.3f);
  EXPECT_NEAR(fast.object.Position().x - cloth.object.Position().x, 1, 0.01f);
  EXPECT_NEAR(coin.object.Position().x, 1, 0.01f);

  surface->ApplyForce(1);
  Run(2);
  EXPECT_GT(coin.body.Velocity().x, 0.5f);
  EXPECT_EQ(far.body.Velocity(), Vec2());
  coin.object.SetPosition({-8, 5});
  Run(1);
  EXPECT_EQ(coin.object.Parent(), &level);

  LogCatcher log;
  NewObject("Nothing")->Add<PhysicsSurfaceTopdown>();
  Run(2);
  EXPECT_EQ(log.warnings.size(), 1u);
}

TEST_F(PhysicsScene, AColliderIsFittedAnewToAnotherPicture) {
  auto pictureOf = [](int width) {
    Pixels pixels(144, 144);
    for (int y = 0; y < 144; ++y)
      for (int x = 0; x < width; ++x) pixels.At(x, y) = ~0u;
    return std::make_shared<Sprite>("block", std::move(pixels));
  };
  auto* leaf = New<SpriteRenderer>("Leaf", {0, 5});
  leaf->sprite = pictureOf(144);
  leaf->object().Add<PolygonCollider>();
  auto* thing = leaf->object().Add<LevelObject>();
  auto* reset = leaf->object().Add<ResetPolygonCollider>();
  reset->optimizeOnReset = reset->removeHoles = true;
  Run(1);
  EXPECT_NEAR(thing->collider->WorldBounds().Size().x, 1, 0.02f);
  leaf->sprite = pictureOf(72);
  reset->ResetPolyCollider();
  Run(2);
  EXPECT_NEAR(thing->collider->WorldBounds().Size().x, 0.5f, 0.02f);
  EXPECT_EQ(leaf->object().AllInChildren<Collider>().size(), 1u);

  leaf->object().Add<AutoEdgeCollider>();
  Run(1);
  ASSERT_TRUE(leaf->object().Get<EdgeCollider>());
  EXPECT_EQ(leaf->object().Get<EdgeCollider>()->Points().size(), 4u);
  EXPECT_FALSE(leaf->object().Get<PolygonCollider>());
}

TEST_F(PhysicsScene, SomeThingsPassThroughEachOther) {
  BoxCollider& shelf = *NewBox("Shelf", {0, 3}, {20, 0.2f});
  Thing ghost = NewThing("Ghost", {0, 5}), picky = NewThing("Picky", {4, 5}), ball = NewThing("Ball", {-4, 5});
  auto* ignore = NewObject("Ignore")->Add<IgnoreColliders>();
  ignore->collidersA = {&ghost.box, nullptr};
  ignore->collidersB = {&shelf};
  SceneObject& filter = *NewObject("Filter");
  filter.SetActive(false);
  auto* only = filter.Add<ObjectPhysicsCollisionsFilter>();
  only->PhysicsColliders = {&picky.box};
  only->ExclusiveCollisions = {&floor};
  filter.SetActive(true);
  Run(120);
  EXPECT_NEAR(ghost.object.Position().y, 0.5f, 0.02f);
  EXPECT_NEAR(picky.object.Position().y, 0.5f, 0.02f);
  EXPECT_NEAR(ball.object.Position().y, 3.6f, 0.02f);
}

TEST_F(PhysicsScene, AnEggRollsAsideWhenItLands) {
  Thing egg = NewThing("Egg", {0, 1});
  egg.object.Add<ApplyHorizontalForceOnSurfaceCollision>()->forceAmount = 300;
  Run(60);
  EXPECT_NEAR(egg.object.Position().x, 0, 1e-3f) << "that is no surface";
  floor.object().SetLayer("Surface");
  egg.object.SetPosition({0, 1});
  Run(60);
  EXPECT_GT(std::abs(egg.object.Position().x), 0.1f);
}
