#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/AnimationOverride.h"
#include "game/behaviours/motion/IterateFrames.h"
#include "game/behaviours/motion/Rotate.h"
#include "game/behaviours/motion/ScalePulse.h"
#include "game/behaviours/motion/Shake.h"
#include "game/behaviours/motion/Translate.h"
#include "game/behaviours/motion/TranslatePingPong.h"
#include "game/events/GameEventManager.h"
#include "tests/game/input/Table.h"

namespace {

struct Motion : testing::Test {
  World world;
  Content content{CONTENT};

  // Added to an object that is already in the scene, it would begin before it is set up.
  template <class Behaviour, class SetUp> Behaviour& New(const char* name, SetUp setUp) {
    SceneObject& object = *NewObject(name);
    object.SetActive(false);
    auto& behaviour = *object.Add<Behaviour>();
    setUp(behaviour);
    object.SetActive(true);
    Run(0.05f);
    return behaviour;
  }
  void Run(float seconds) {
    for (long frames = std::lround(seconds * 60); frames > 0; --frames) world.Frame(1 / 60.0f);
  }
};

TEST_F(Motion, ClipsAreExchangedWhereTheyAreFoundAndTheOthersNamed) {
  LogCatcher log;
  auto& exchange = New<AnimationOverride>("Rattle", [](AnimationOverride& exchange) {
    exchange.object().Add<Animator>()->controller = GetAsset<AnimatorController>("rattle");
    exchange.animationsToLazyLoad = {{"apear", "Pressed"}, {"appear", "Pressed"}};
    EXPECT_TRUE(exchange.IsLoading());
  });
  EXPECT_TRUE(exchange.HasFinishedLoading());
  EXPECT_EQ(exchange.destinationAnimator->Clips()[0]->name, "appear");
  ASSERT_EQ(log.errors.size(), 1u);
  EXPECT_NE(log.errors[0].find(R"("apear")"), std::string::npos) << log.errors[0];
}

TEST_F(Motion, WhatIsTakenSwingsToBothSidesAndThenHangsStill) {
  auto& lamp = New<Shake>("Lamp", [](Shake& shake) { shake.shakeChildren = true, shake.pickupShakeIntensity = 5; });
  SceneObject& shade = *NewObject("Shade", &lamp.object());
  auto* other = NewObject("Other")->Add<LevelObject>();
  GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = other});
  EXPECT_FALSE(lamp.IsShaking());
  lamp.object().SetParent(&other->object());
  GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = other});

  auto watch = [&](const SceneObject& object, float seconds) {
    float least = 0, most = 0;
    for (; seconds > 0; seconds -= 1 / 60.0f) {
      Run(1 / 60.0f);
      least = std::min(least, SignedAngle(object.LocalRotation()));
      most = std::max(most, SignedAngle(object.LocalRotation()));
    }
    return Vec2{least, most};
  };
  EXPECT_EQ(watch(lamp.object(), 0.5f), Vec2(-5, 5));
  EXPECT_FALSE(lamp.IsShaking());
  EXPECT_EQ(lamp.object().LocalRotation(), 0);
  lamp.DoShake(0.1f, 5);
  EXPECT_EQ(watch(shade, 1.2f), Vec2(-10, 10));
  EXPECT_EQ(shade.LocalRotation(), 0);
}

TEST_F(Motion, AWobbleGoesOnUntilItIsStoppedAndComesBackToItsOwnAngle) {
  auto& flag = New<Shake>("Flag", [](Shake& shake) { shake.object().SetLocalRotation(30), shake.shakeAmount = 4; });
  flag.DoShakeRepeating(true);
  Run(1.03f);
  const float rotation = flag.object().LocalRotation();
  EXPECT_NE(rotation, 30);
  flag.DoShakeRepeating(true);
  EXPECT_EQ(flag.object().LocalRotation(), rotation);
  EXPECT_TRUE(flag.IsShaking());
  flag.DoShakeRepeating(false);
  Run(0.2f);
  EXPECT_FALSE(flag.IsShaking());
  EXPECT_NEAR(flag.object().LocalRotation(), 30, 1e-4f);
}

TEST_F(Motion, AFanTurnsOnAndAnArrowOnlyUntilItPointsTheRightWay) {
  auto turned = [&](bool isConstant, Vec3 towards) {
    auto& thing = New<Rotate>("Thing", [&](Rotate& rotate) {
      rotate.object().SetRotation(300);
      rotate.Constant = isConstant;
      rotate.RotateSpeed = 120;
      rotate.LookRotation = towards;
    });
    Run(0.95f);
    return std::round(thing.object().Rotation());
  };
  EXPECT_EQ(turned(true, {0, 0, 1}), 60);
  EXPECT_EQ(turned(true, {}), 300);
  EXPECT_EQ(turned(false, {0, 0, 1}), 0) << "upright";
  EXPECT_EQ(turned(false, {0, -1, 0}), 270) << "the shorter way";
}

TEST_F(Motion, WhatBreathesOrDriftsIsItselfAgainWhenSwitchedOff) {
  auto& cat = New<ScalePulse>("Cat", [](ScalePulse& pulse) {
    pulse.object().SetLocalScale({2, 2, 1});
    pulse.scaleMagnitude = {1.5f, 1.5f};
    pulse.loopPulse = true;
  });
  auto& cloud = New<TranslatePingPong>("Cloud", [](TranslatePingPong& way) {
    way.object().SetPosition({1, 0});
    way.translationDelta = {4, 0};
  });
  for (bool isPaused : {false, true}) {
    TheClock.scale = !isPaused;
    Run(1);
    EXPECT_NEAR(cat.object().LocalScale().x, isPaused ? 2 : 3, 0.1f);
    EXPECT_NEAR(cloud.object().Position().x, isPaused ? 1 : 5, 0.1f);
  }
  TheClock.scale = 1;
  Run(0.5f);
  cat.SetEnabled(false);
  cloud.SetEnabled(false);
  Run(0.5f);
  EXPECT_EQ(cat.object().LocalScale(), Vec3(2, 2, 1));
  EXPECT_EQ(cloud.object().Position(), Vec3(1, 0));
}

struct Scene : Table {
  SceneObject& level = *Level()->LevelTransform();

  static Asset<Sprite> Square(int pixels) {
    Pixels square(144, 144);
    for (int y = 0; y < pixels; ++y)
      for (int x = 0; x < pixels; ++x) square.At(x, y) = ~0u;
    return std::make_shared<Sprite>("square", std::move(square));
  }
};

TEST_F(Scene, ABirdEndsOnceItHasCrossedTheView) {
  auto fly = [&](Vec3 from, bool isKept) {
    SceneObject& bird = *NewObject("Bird", &level);
    bird.SetPosition(from);
    bird.Add<SpriteRenderer>()->sprite = Square(144);
    auto& flight = *bird.Add<Translate>();
    flight.direction = {2, 0};
    flight.speed = 10;
    flight.keepAlive = isKept;
    return Ref(&bird);
  };
  const Ref<SceneObject> bird = fly({-12, 0}, false), kept = fly({-12, 2}, true), astray = fly({12, 0}, false);
  Wait(1);
  ASSERT_TRUE(bird) << "it had yet to come into view";
  EXPECT_NEAR(bird->Position().x, -2, 0.2f);
  Wait(1.5f);
  EXPECT_FALSE(bird);
  EXPECT_TRUE(astray) << "it may still turn";
  Wait(3);
  EXPECT_FALSE(astray);
  EXPECT_TRUE(kept);
}

struct Washing : Scene {
  SpriteRenderer& sock = *NewObject("Sock", &level)->Add<SpriteRenderer>();
  PolygonCollider& outline = *sock.object().Add<PolygonCollider>();
  LevelObject& thing = *sock.object().Add<LevelObject>();
  Ref<IterateFrames> frames;

  void Begin(IterateFrames::IterateType when) {
    sock.object().SetActive(false);
    frames = sock.object().Add<IterateFrames>();
    frames->iterateType = when;
    frames->framesType = IterateFrames::IterateFrameType::Linear;
    frames->frameRate = 0.1f;
    frames->dragObject = &thing;
    frames->spriteRenderTarget = &sock;
    frames->spriteFrames = {Square(36), Square(72), Square(144)};
    frames->goToFrameOnPlaced = true;
    frames->placedTargetFrame = 7;
    sock.object().SetActive(true);
    Frames(2);
  }
  int Shown() {
    for (int i = 0; i < 3; ++i)
      if (sock.sprite == frames->spriteFrames[i]) return i;
    return -1;
  }
  std::string Watch(float seconds, Vec3 way) {
    std::string story;
    for (; seconds > 0; seconds -= 1 / 60.0f) {
      sock.object().SetPosition(sock.object().Position() + way);
      Frames();
      const std::string shown = std::to_string(Shown());
      if (!story.ends_with(shown)) story += shown;
    }
    return story;
  }
};

TEST_F(Washing, FlapsWhileItIsCarriedAndIsTouchedWhereItIsSeen) {
  Begin(IterateFrames::IterateType::OnMoveLocal);
  Watch(0.2f, {});
  const int first = Shown();
  EXPECT_EQ(Watch(0.5f, {}), std::to_string(first));
  EXPECT_NE(Watch(0.7f, {0.01f, 0}).find("0120"), std::string::npos);
  EXPECT_NEAR(outline.WorldBounds().Size().x, 0.25f * (1 << Shown()), 0.03f);

  thing.SetPlaced(true);
  EXPECT_EQ(Watch(0.5f, {0.01f, 0}), "2");
  thing.SetPlaced(false);
  EXPECT_GT(Watch(0.5f, {0.01f, 0}).size(), 3u);

  sock.object().SetActive(false);  // in the midst of a picture
  Frames();
  sock.object().SetActive(true);
  EXPECT_GT(Watch(0.5f, {0.01f, 0}).size(), 3u);
  Level()->SetInteractable(false);
  Wait(0.2f);
  EXPECT_EQ(Watch(0.5f, {0.01f, 0}).size(), 1u);
}

TEST_F(Washing, FlapsAsItIsToldOnceItIsTakenFromWhereItBegan) {
  thing.SetPlaced(true);
  Begin(IterateFrames::IterateType::OnMoveLocal);
  thing.SetPlaced(false);
  EXPECT_EQ(Watch(0.5f, {}), std::to_string(Shown())) << "only while it moves";
}

TEST_F(Washing, ChangesOnceMoreWhenItIsLetGo) {
  Begin(IterateFrames::IterateType::OnMoveLocalOrDrop);
  Wait(0.5f);
  frames->frameRate = 0;
  const int before = Shown();
  EXPECT_EQ(Watch(0.3f, {0.01f, 0}), std::to_string(before)) << "never by itself";
  GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = &thing});
  EXPECT_EQ(Shown(), (before + 1) % 3);
}

TEST_F(Washing, NeverShowsTheSamePictureTwiceRunning) {
  Begin(IterateFrames::IterateType::Always);
  frames->framesType = IterateFrames::IterateFrameType::Random;
  int changes = 0, zeros = 0;
  for (int i = 0, last = -1; i < 40; ++i) {
    Wait(0.125f);
    changes += Shown() != last;
    last = Shown();
    zeros += last == 0;
  }
  EXPECT_GE(changes, 36);
  EXPECT_GT(zeros, 0);
}

}  // namespace
