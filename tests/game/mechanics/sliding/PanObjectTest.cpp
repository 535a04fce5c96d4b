#include "engine/maths/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/snow_globe/SnowController.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "tests/game/input/Table.h"

namespace {

struct Globe : Table {
  PanObjectBase& globe = *Thing("Globe").Get<PanObjectBase>();
  const float round = globe.PanTileSize().x;  // units that bring it back to where it was

  Globe() : Table("mechanics/sliding") {}

  void Turn(float part) {
    const Vec2 from{-round * part / 2, 0.5f};
    Point(from);
    Press();
    Point(from + Vec2{round * part, 1});
    Player::Release();
  }
  int FallingFlakes() {
    int falling = 0;
    for (int i = 1; i <= 9; ++i) falling += At("Flake " + std::to_string(i)).y != 0;
    return falling;
  }
};

TEST_F(Globe, GoesRoundInItsPlaceAndTakesAlongWhatLiesInIt) {
  const float home = At("Bird").x;
  for (auto [part, offset, way] : {Vec3(0.25f, 0, 0.25f), {0.3f, 0.7f, 0.55f}, {-0.55f, 0.25f, 0}, {1, 0.25f, 0}}) {
    Turn(part);
    EXPECT_NEAR(globe.panOffset.x, offset, 0.01f) << part;
    EXPECT_NEAR(At("Bird").x, home + way * round, 0.01f) << part;
    EXPECT_TRUE(Same(globe.renderer->offset, globe.panOffset));
    EXPECT_EQ(globe.panOffset.y, 0) << "its axis is locked";
  }
  EXPECT_EQ(At("Globe"), Vec2());
}

TEST_F(Globe, FollowsAHandThatLetsGoInTheSameFrame) {
  Point({0, 0.5f});
  Press();
  hand.MoveMouse(OnScreen({0.1f * round, 0.5f}));
  hand.ReleaseMouse();
  Frames(2);
  EXPECT_NEAR(globe.panOffset.x, 0.15f, 0.01f);
}

TEST_F(Globe, FindsTheShorterWayByItself) {
  globe.PanToOffset({0.95f, 0});
  globe.AutoPanToOffset({0, 0});
  Wait(0.5f);
  EXPECT_GT(globe.panOffset.x, 0.96f);
  Wait(0.6f);
  EXPECT_NEAR(globe.panOffset.x - Round(globe.panOffset.x), 0, 1e-3f);

  Thing("Bird").SetLocalPosition({0.2f * round, 1});
  globe.AutoPanToChildObject(Thing("Bird"), {});
  Wait(1.1f);
  EXPECT_EQ(At("Bird"), Vec2(0, 1));
  EXPECT_NEAR(globe.panOffset.x, 0.2f, 1e-3f) << "what the bird flies over has come along";
}

TEST_F(Globe, SnowsOnceItsSceneChangesUnderTheHand) {
  TheWhim = Random(7);
  Turn(-0.3f);
  EXPECT_EQ(FallingFlakes(), 0) << "the same scene";
  Turn(-0.3f);
  EXPECT_GT(FallingFlakes(), 0);
  EXPECT_LT(FallingFlakes(), 9);
}

TEST_F(Globe, DoesntWaitForTheHandOnceItIsSwitchedOff) {
  Point({0, 0.5f});
  Press();
  EXPECT_TRUE(globe.isBeingGrabbed);
  globe.object().SetActive(false);
  Player::Release();
  globe.object().SetActive(true);
  Frames(2);
  EXPECT_FALSE(globe.isBeingGrabbed);
}

}  // namespace
