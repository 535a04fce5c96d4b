// Loose balls tumble into a basket and stay there.
#include "game/mechanics/storage/Basket.h"
#include "tests/game/mechanics/storage/Pantry.h"

namespace {

struct Baskets : Pantry {
  Basket* basket = nullptr;
  std::vector<DragObjectBase*> balls;

  // Its inside is 3 wide, around x = 3, with a rim on the left and a floor below.
  Baskets() {
    auto& opening = Shape("Basket", {3, 0}, {4, 1}, "Default");
    opening.SetTrigger(true);
    basket = opening.object().Add<Basket>();
    auto zone = [&](const char* name, Vec2 at, Vec2 size) {
      auto& area = Shape(name, at, size, "Ignore Raycast");
      area.SetTrigger(true);
      return &area;
    };
    basket->basketRim = &Shape("Rim", {1.4f, -1.5f}, {0.2f, 3}, "Surface");
    basket->basketFloor = zone("Inside", {3, -1.9f}, {3, 2.2f});
    basket->basketOuterEdge = zone("Edge", {3, 0}, {10, 10});
    basket->basketPushTarget = zone("Middle", {3, -1}, {0.2f, 0.2f});
    basket->pushSpeed = 3;
    for (const char* name : {"First", "Second"}) {
      SceneObject& object = Shape(name, {-3.0f - balls.size(), -2.6f}, {0.8f, 0.8f}, "Object").object();
      object.Add<Rigidbody>()->SetConstraints(FreezeRotation);
      auto& ball = *object.Add<DragObjectBase>();
      ball.dropType = DragObjectBase::DropType::Physics;
      ball.pickupTiltRandom = false;
      balls.push_back(&ball);
      basket->basketObjects.push_back(&ball);
    }
  }
};

TEST_F(Baskets, DrawInWhatIsLetGoOverTheRim) {
  Begin();
  Put(*balls[0], {1.3f, 0.4f});
  Wait(1);
  EXPECT_GT(At(*balls[0]).x, 1.85f) << "it lies in the basket";
  balls[0]->rigidbody->SetVelocity({-8, 0});
  Wait(1);
  EXPECT_GT(At(*balls[0]).x, 1.85f) << "and the rim holds it";
  Put(*balls[1], {1.3f, -2.6f});
  EXPECT_LT(At(*balls[1]).x, 1.35f) << "what lies before the basket stays there";
}

TEST_F(Baskets, MayTakeOneAfterTheOther) {
  basket->delayNextTrigger = true;
  basket->delayLength = 1.5f;
  Begin();
  Put(*balls[0], {1.7f, 0.4f});
  Put(*balls[1], {1.2f, 0.4f});
  Wait(1);
  EXPECT_GT(At(*balls[0]).x, 1.85f);
  EXPECT_NEAR(At(*balls[1]).x, 1.2f, 0.05f) << "nothing draws it in yet";
  Wait(1);
  Put(*balls[1], {1.2f, 0.4f});
  Wait(1);
  EXPECT_GT(At(*balls[1]).x, 1.85f);
}

}  // namespace
