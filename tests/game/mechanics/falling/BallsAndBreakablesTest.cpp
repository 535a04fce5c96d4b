#include "engine/physics/CircleCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/falling/BouncingBallObject.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "tests/game/objects/Tray.h"

namespace {

// A floor whose top is at -3, and a shelf on the right, at 1.
struct Floor : Tray {
  BoxCollider& floor = Box("Floor", {0, -4}, {30, 2}, "Surface", *tray);
  BoxCollider& shelf = Box("Shelf", {5, 0.5f}, {6, 1}, "Surface", *tray);
};

struct Ball : Floor {
  BouncingBallObject& ball = MakeBall();

  BouncingBallObject& MakeBall() {
    SceneObject& object = *NewObject("Ball", tray);
    object.SetLocalPosition({-4, -2.5f});
    object.SetLayer(LayerName("Object"));
    object.Add<CircleCollider>()->SetRadius(0.5f);
    auto& body = *object.Add<Rigidbody>();
    body.SetBodyType(BodyType::Kinematic);
    body.SetUseFullKinematicContacts(true);
    auto& made = *object.Add<BouncingBallObject>();
    made.numberOfBounces = 3;
    made.gravityConstant = 20;
    return made;
  }
  // How high it rises after each time that it has touched the ground, until it rests.
  std::vector<float> Bounces(float ground) {
    std::vector<float> heights;
    bool rises = false;
    for (float last = At("Ball").y; ball.IsBouncing() && heights.size() < 20; last = At("Ball").y) {
      Frames(1);
      EXPECT_GE(At("Ball").y, ground + 0.499f) << "it never sinks in";
      if (At("Ball").y > last && !std::exchange(rises, true)) heights.push_back(0);
      if (At("Ball").y < last) rises = false;
      if (!heights.empty()) heights.back() = std::max(heights.back(), At("Ball").y - ground - 0.5f);
    }
    return heights;
  }
};

TEST_F(Ball, BouncesLowerEachTimeOnWhateverLiesBelowIt) {
  Begin();
  for (Vec2 from : {Vec2{-2, 2}, Vec2{5, 4}}) {
    const float ground = from.x > 0 ? 1 : -3;
    Take("Ball");
    Carry(from);
    Release();
    const std::vector<float> heights = Bounces(ground);
    ASSERT_EQ(heights.size(), 2) << "the third time it stays";
    EXPECT_LE(heights[0], from.y - ground - 0.49f) << "never above where it was let go";
    EXPECT_LT(heights[1], heights[0]);
    EXPECT_NEAR(At("Ball").y, ground + 0.5f, 0.01f);
  }
}

TEST_F(Ball, IsMovedByItselfAloneWhateverItsDropType) {
  Begin();
  auto heightLater = [&](DragObjectBase::DropType type) {
    Take("Ball");
    Carry({-2, 2});
    ball.SetDropType(type);
    Release();
    Wait(0.3f);
    return At("Ball").y;
  };
  const float alone = heightLater(DragObjectBase::DropType::None);
  for (auto type : {DragObjectBase::DropType::Bounce, DragObjectBase::DropType::Fall})
    EXPECT_NEAR(heightLater(type), alone, 0.15f) << "but for a step of physics";
}

TEST_F(Ball, LandsLikeOtherThingsFromLowDown) {
  ball.triggerBounceYThreshhold = 0;
  Begin();
  Put("Ball", {-2, -0.5f});
  EXPECT_FALSE(ball.IsBouncing());
  Wait(1);
  EXPECT_NEAR(At("Ball").y, -2.5f, 0.03f);
}

TEST_F(Ball, IsCaughtInTheAir) {
  Begin();
  Take("Ball");
  Carry({-2, 3});
  Release();
  Wait(0.3f);
  Take("Ball");
  EXPECT_FALSE(ball.IsBouncing());
  Carry({0, 2});
  EXPECT_NEAR(At("Ball").y, 2, 0.2f);
}

TEST_F(Ball, FallsByItselfAsTheLevelBegins) {
  ball.bounceOnStart = true;
  ball.startHeight = 3;
  Begin();
  EXPECT_GT(At("Ball").y, 2);
  EXPECT_EQ(Bounces(-3).size(), 2);
}

struct Plate : Floor {
  Ref<SceneObject> shards = NewObject("Shards", tray);
  BreakableObject& plate = MakePlate();

  BreakableObject& MakePlate() {
    SceneObject& object = Box("Plate", {-4, -2.5f}, {1, 1}, "Object", *tray).object();
    object.Add<SpriteRenderer>();
    object.Add<Rigidbody>();
    auto& made = *object.Add<BreakableObject>();
    made.dropType = DragObject::DropType::Physics;
    made.dropThreshold = 0.6f;
    made.crackedSprites.resize(2);
    made.brokenObjects = shards;
    made.assignBrokenObjPositionToBase = true;
    for (const char* shard : {"Shard 1", "Shard 2"}) {
      SceneObject& piece = Box(shard, {0, 8}, {0.4f, 0.4f}, "Object", *shards).object();
      piece.Add<Rigidbody>();
      piece.Add<DragObject>();
    }
    return made;
  }
  void Fall(float height) {
    Put("Plate", {0, -2.5f + height});
    Wait(1.5f);
  }
};

TEST_F(Plate, CracksWhenItFallsFarAndLeavesItsPiecesAtTheLastCrack) {
  Begin();
  EXPECT_FALSE(shards->Children()[0]->IsActive());
  Fall(0.7f);
  EXPECT_EQ(plate.breakIndex, 2) << "softly";
  Fall(4);
  EXPECT_EQ(plate.CurrentBreakState(), BreakableObject::BreakState::Cracked);
  EXPECT_FALSE(plate.Placed());
  Fall(4);
  EXPECT_TRUE(plate.IsBroken() && plate.Placed());
  EXPECT_FALSE(plate.renderer->IsEnabled() || plate.Interactable());
  for (SceneObject* shard : shards->Children()) {
    EXPECT_TRUE(shard->IsActive());
    EXPECT_LT(Length(shard->Position().xy() - At("Plate")), 1.5f);
  }
  plate.SetPlaced(false);
  EXPECT_TRUE(plate.Placed()) << "for good";
}

TEST_F(Plate, CanGoByHowFastItLands) {
  plate.velocityType = BreakableObject::VelocityType::RigidbodyMagnitude;
  plate.dropThreshold = 6;
  Begin();
  Fall(1);
  EXPECT_EQ(plate.breakIndex, 2);
  Fall(4);
  EXPECT_EQ(plate.breakIndex, 1);
}

TEST_F(Plate, CracksWheneverItIsTaken) {
  plate.SetIsBreakable(true, "Grab");
  plate.SetIsBreakable(true, "Grub");
  Begin();
  Put("Plate", {-3, -2.5f});
  EXPECT_EQ(plate.breakIndex, 1);
  Take("Plate");
  EXPECT_TRUE(plate.IsBroken());
  Carry({2, 2});
  Release();
  Wait(0.5f);
  EXPECT_FALSE(plate.isBeingHeld);
  EXPECT_EQ(Held(), "nothing");
}

}  // namespace
