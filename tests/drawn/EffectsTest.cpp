#include "engine/core/Clock.h"
#include "engine/render/Particles.h"
#include "engine/render/Trail.h"
#include "tests/drawn/DrawnScene.h"

struct Effects : DrawnScene {
  void Wait(int frames) {
    for (int i = 0; i < frames; ++i) world.Frame(1 / 60.0f);
  }
  Particles& NewParticles() {
    auto& particles = *NewObject("Sparks")->Add<Particles>();
    particles.pictures = {MakeSquare()};
    particles.color = Gradient({{0, kRed}});
    return particles;
  }
};

TEST_F(Effects, ATrailLeadsBackAsFarAsItsObjectCameInItsTime) {
  SceneObject* level = NewObject("Level");
  Trail& trail = *NewObject("Comet", level)->Add<Trail>();
  trail.within = level;
  trail.startWidth = trail.endWidth = 0.4f;
  trail.color = kRed;
  trail.object().SetLocalScale({0.1f, 0.1f});
  for (int frame = 0; frame <= 60; ++frame) {
    trail.object().SetLocalPosition({static_cast<float>(frame) / 10 - 3, 0});
    Wait(1);
  }
  Pixels seen = Draw();  // half a second, less this frame, at 6 units a second
  for (float x : {0.2f, 1.5f, 2.9f}) EXPECT_EQ(At(seen, {x, 0.1f}), kRed) << x;
  for (Vec2 outside : {Vec2{-0.3f, 0}, {3.3f, 0}, {1.5f, 0.3f}}) EXPECT_EQ(At(seen, outside), kBlack);
  TheClock.scale = 0;
  level->SetLocalPosition({0, 2});
  Wait(60);
  EXPECT_EQ(Seen({0.2f, 2}), kRed) << "time stands still";
  level->SetLocalPosition({});
  TheClock.scale = 1;
  Wait(15);
  seen = Draw();
  EXPECT_EQ(At(seen, {1, 0}), kBlack) << "it catches up";
  EXPECT_EQ(At(seen, {2, 0}), kRed);
  Wait(15);
  EXPECT_EQ(Seen({3, 0}), kBlack);
}

TEST_F(Effects, ParticlesFlyChangeAndGo) {
  Particles& sparks = NewParticles();
  sparks.speed = {4, 4}, sparks.directions = {90, 90}, sparks.pull = {8, 0};
  sparks.size = Curve::Line(1, 0.5f);
  sparks.color = Gradient({{0.4f, kRed}, {0.6f, kBlue}});
  sparks.object().SetLocalPosition({0, -2});
  EXPECT_TRUE(sparks.Call("Burst", 1));
  Wait(14);
  Pixels seen = Draw();  // after a quarter of its second
  EXPECT_EQ(At(seen, {0.25f, -1}), kRed);
  EXPECT_EQ(At(seen, {0.6f, -1}), kRed);
  EXPECT_EQ(At(seen, {0.25f, -1.55f}), kBlack);
  Wait(29);
  seen = Draw();
  EXPECT_EQ(At(seen, {2.3f, 1}), kBlue) << "ever faster to the right";
  EXPECT_EQ(At(seen, {2.3f, 1.4f}), kBlack) << "smaller now";
  Wait(16);
  EXPECT_EQ(sparks.Count(), 0u);
}

TEST_F(Effects, ParticlesComeEvenlyWhileTheirObjectIsThere) {
  Particles& sparks = NewParticles();
  sparks.perSecond = 30, sparks.seconds = {0.5f, 0.5f}, sparks.area = {4, 0};
  Wait(120);
  EXPECT_NEAR(sparks.Count(), 15, 1);
  EXPECT_NEAR(sparks.WorldBounds().Flat().Size().x, 4, 1.5f);
  EXPECT_LE(sparks.WorldBounds().Flat().Size().x, 5);
  TheClock.scale = 0;
  const std::size_t count = sparks.Count();
  Wait(60);
  EXPECT_EQ(sparks.Count(), count);
  TheClock.scale = 1;
  sparks.object().SetActive(false);
  sparks.object().SetActive(true);
  EXPECT_EQ(sparks.Count(), 0u);
}

TEST_F(Effects, ParticlesGoAlongWithTheirObjectOrFlyOnWithinAnother) {
  SceneObject* level = NewObject("Level");
  for (bool flyOn : {false, true}) {
    Particles& sparks = NewParticles();
    sparks.object().SetParent(level, Keep::Local);
    if (flyOn) sparks.within = level;
    sparks.object().SetLocalScale({2, 2});
    sparks.Burst(1);
    sparks.object().SetLocalPosition({4, 0});
    level->SetLocalPosition({0, -2});
    const Pixels seen = Draw();
    EXPECT_EQ(At(seen, {0.9f, -1.1f}), flyOn ? kRed : kBlack);
    EXPECT_EQ(At(seen, {4.9f, -1.1f}), flyOn ? kBlack : kRed);
    level->SetLocalPosition({});
    DestroyNow(&sparks.object());
  }
}

TEST_F(Effects, ParticlesLieInOneLayerOfTheirGroup) {
  SceneObject* group = NewObject("Group");
  group->Add<SortingGroup>();
  Particles& sparks = NewParticles();
  sparks.object().SetParent(group, Keep::World);
  sparks.Burst(3);
  SpriteRenderer& lid = Square({}, kGreen, 1, group);
  EXPECT_EQ(Seen({}), kGreen);
  sparks.sortingOrder = 2;
  EXPECT_EQ(Seen({}), kRed);
  Square({}, kBlue, 1);
  EXPECT_EQ(Seen({}), kBlue);
  lid.object().SetActive(false);
  group->Get<SortingGroup>()->sortingOrder = 2;
  EXPECT_EQ(Seen({}), kRed);
  sparks.maskInteraction = Drawable::MaskInteraction::VisibleInside;
  EXPECT_EQ(Seen({}), kBlue) << "there is no mask";
}
