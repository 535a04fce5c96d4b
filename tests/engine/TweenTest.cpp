#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "tests/engine/Recorder.h"

namespace {

struct Tweening : testing::Test {
  std::string story;
  World world;
  SceneObject& o = *NewObject("O");

  Callback<> Say(const char* word) {
    return {nobody, [this, word] { story += word; }};
  }
  void Frames(int count) {
    while (count--) world.Frame(0.1f);
  }
};

TEST_F(Tweening, MovesWhatItsNameSays) {
  SceneObject& parent = *NewObject("Parent");
  parent.SetPosition({10, 0, 5});
  o.SetParent(&parent, Keep::Local);
  struct Case {
    const char* what;
    std::function<void()> start;
    Vec3 place;
    float rotation;
  };
  for (const Case& c : {
           Case{"Move", [&] { TheTweens.Move(o, {1, 2, 3}, 0.2f); }, {1, 2, 3}, 0},
           Case{"MoveX", [&] { TheTweens.MoveX(o, 4, 0.2f); }, {4, 0, 5}, 0},
           Case{"MoveY", [&] { TheTweens.MoveY(o, 4, 0.2f); }, {10, 4, 5}, 0},
           Case{"MoveLocal", [&] { TheTweens.MoveLocal(o, {1, 2, 3}, 0.2f); }, {11, 2, 8}, 0},
           Case{"MoveLocalX", [&] { TheTweens.MoveLocalX(o, 4, 0.2f); }, {14, 0, 5}, 0},
           Case{"MoveLocalY", [&] { TheTweens.MoveLocalY(o, 4, 0.2f); }, {10, 4, 5}, 0},
           Case{"TurnTo", [&] { TheTweens.TurnTo(o, 350, 0.2f); }, {10, 0, 5}, 350},
           Case{"TurnBy", [&] { TheTweens.TurnBy(o, 370, 0.2f); }, {10, 0, 5}, 10},
       }) {
    SCOPED_TRACE(c.what);
    o.SetLocalPosition({});
    o.SetLocalRotation(0);
    c.start();
    Frames(3);
    EXPECT_EQ(o.Position(), c.place);
    EXPECT_FLOAT_EQ(o.Rotation(), c.rotation);
  }
}

TEST_F(Tweening, TurningToGoesTheShorterWayAndTurningByIsLiteral) {
  TweenId to = TheTweens.TurnTo(o, 350, 1);
  Frames(5);
  EXPECT_NEAR(o.LocalRotation(), 355, 1e-3);
  TheTweens.Cancel(to);
  o.SetLocalRotation(0);
  TheTweens.TurnBy(o, 350, 1);
  Frames(5);
  EXPECT_NEAR(o.LocalRotation(), 175, 1e-3);
}

TEST_F(Tweening, TurningCountsInTheWorldUnlessItIsLocal) {
  SceneObject& parent = *NewObject("Parent");
  parent.SetRotation(90);
  o.SetParent(&parent);
  TheTweens.TurnTo(o, 30, 0.2f);
  Frames(3);
  EXPECT_FLOAT_EQ(o.Rotation(), 30);
  TheTweens.TurnLocalTo(o, 30, 0.2f);
  Frames(3);
  EXPECT_FLOAT_EQ(o.Rotation(), 120);
}

TEST_F(Tweening, TheStartIsReadAfterTheDelay) {
  TheTweens.MoveLocalX(o, 10, 1, {.delay = 0.5f});
  Frames(3);
  o.SetLocalPosition({8, 0});
  Frames(7);
  EXPECT_NEAR(o.LocalPosition().x, 9, 1e-3);
}

TEST_F(Tweening, ZeroSecondsAppliesAtOnceAndCompletesInTheNextPass) {
  TheTweens.MoveLocalX(o, 5, 0, {.onComplete = Say("done ")});
  TheTweens.Value(0, 3, 0,
                  {.onStep = {nobody, [this](float value, float) { story += std::to_string(int(value)) + " "; }}});
  TheTweens.Call(0, Say("called "));
  EXPECT_EQ(o.LocalPosition().x, 5);
  EXPECT_EQ(story, "3 ");
  o.SetLocalPosition({6, 0});
  Frames(2);
  EXPECT_EQ(o.LocalPosition().x, 6);
  EXPECT_EQ(story, "3 done called ");
}

TEST_F(Tweening, IdsRiseAndAnswerForOneTweenOnly) {
  EXPECT_FALSE(TheTweens.IsRunning(0));
  TweenId first = TheTweens.MoveLocalX(o, 1, 0.1f), second = TheTweens.MoveLocalY(o, 1, 9);
  EXPECT_LT(first, second);
  Frames(2);
  EXPECT_FALSE(TheTweens.IsRunning(first));
  TheTweens.Cancel(first);
  EXPECT_TRUE(TheTweens.IsRunning(second));
}

TEST_F(Tweening, CancellingPausingAndDestroyingNeverComplete) {
  struct Case {
    const char* what;
    std::function<void(TweenId)> act;
    bool isRunning;
  };
  for (const Case& c : {Case{"cancel", [&](TweenId id) { TheTweens.Cancel(id); }, false},
                        Case{"cancel all on the object", [&](TweenId) { TheTweens.CancelAll(o); }, false},
                        Case{"pause", [&](TweenId id) { TheTweens.Pause(id); }, true},
                        Case{"game time stands still", [&](TweenId) { TheClock.scale = 0; }, true},
                        Case{"destroy the object", [&](TweenId) { DestroyNow(&o); }, false}}) {
    SCOPED_TRACE(c.what);
    TheClock.scale = 1;
    TweenId call = TheTweens.Call(0.2f, Say("called "), {.on = &o});
    Frames(1);
    c.act(call);
    Frames(3);
    EXPECT_EQ(story, "");
    EXPECT_EQ(TheTweens.IsRunning(call), c.isRunning);
    TheTweens.Cancel(call);
  }
}

TEST_F(Tweening, CutShortOnlyWhatComesBackIsBackAtOnce) {
  TheTweens.MoveLocalX(o, 10, 1);
  TheTweens.TurnBy(o, 20, 1, {.ease = Ease::Punch});
  Frames(2);
  EXPECT_GT(std::abs(o.LocalRotation()), 1);
  TheTweens.CancelAll(o);
  EXPECT_EQ(o.LocalRotation(), 0);
  EXPECT_GT(o.LocalPosition().x, 0);
}

TEST_F(Tweening, NeverCompletesWhenItsLastStepDestroysTheObject) {
  TweenOptions options{.onStep = {nobody, [&](float, float) { DestroyNow(&o); }}, .onComplete = Say("complete ")};
  TweenId id = TheTweens.MoveLocalX(o, 5, 0.1f, options);
  Frames(1);
  EXPECT_FALSE(TheTweens.IsRunning(id));
  EXPECT_EQ(story, "");
}

TEST_F(Tweening, GoesOnWhileTheObjectIsInactive) {
  TheTweens.MoveLocalX(o, 5, 0.2f);
  o.SetActive(false);
  Frames(3);
  EXPECT_EQ(o.LocalPosition().x, 5);
}

TEST_F(Tweening, CallbacksMayStartCancelAndDestroyAnything) {
  Recorder& owner = *o.Add<Recorder>();
  static TweenId id;
  id = TheTweens.MoveLocalX(o, 1, 0.1f, {.onComplete = {&owner, [this] {
                                                          story += TheTweens.IsRunning(id) ? "running " : "over ";
                                                          for (int i = 0; i < 100; ++i) TheTweens.Call(0, Say("."));
                                                          DestroyNow(&o);
                                                        }}});
  TheTweens.MoveLocalX(o, 2, 0.1f, {.onComplete = Say("never ")});
  TheTweens.Call(0.1f, {&owner, [this] { story += "never "; }});  // its owner has gone by then
  Frames(1);
  EXPECT_EQ(story, "over ");
  Frames(1);
  EXPECT_EQ(story, "over " + std::string(100, '.'));
}

TEST_F(Tweening, RepeatsUntilCancelledInItsOwnStep) {
  static TweenId id;
  static int steps;
  steps = 0;
  id = TheTweens.TurnBy(o, 90, 0.2f, {.repeats = true, .onStep = {nobody, [](float, float) {
                                                                    if (++steps == 7) TheTweens.Cancel(id);
                                                                  }}});
  Frames(10);
  EXPECT_EQ(steps, 7);
}

TEST(Eases, PassThroughTheirKnownPoints) {
  struct Case {
    Ease ease;
    float time, value;
  };
  for (const Case& c : {Case{Ease::Linear, 0.3f, 0.3f},
                        {Ease::InQuad, 0.5f, 0.25f},
                        {Ease::OutQuad, 0.5f, 0.75f},
                        {Ease::InOutCubic, 0.25f, 0.0625f},
                        {Ease::OutQuart, 0.5f, 0.9375f},
                        {Ease::InQuint, 0.5f, 0.03125f},
                        {Ease::OutSine, 0.5f, 0.70711f},
                        {Ease::InExpo, 0.5f, 0.03125f},
                        {Ease::OutCirc, 0.5f, 0.86603f},
                        {Ease::InBack, 0.5f, -0.08770f},
                        {Ease::OutBack, 0.5f, 1.08770f},
                        {Ease::InOutBack, 0.25f, -0.09968f},
                        {Ease::OutElastic, 0.5f, 1.01563f},
                        {Ease::OutBounce, 0.5f, 0.76563f},
                        {Ease::OutBounce, 1 / 2.75f, 1},
                        {Ease::Shake, 0.25f, 1},
                        {Ease::Shake, 0.75f, -1},
                        {Ease::Punch, 0.0696f, 1},
                        {Ease::Punch, 1, 0}})
    EXPECT_NEAR(Eased(c.ease, c.time), c.value, 1e-4) << static_cast<int>(c.ease) << " at " << c.time;

  for (int ease = 0; ease <= static_cast<int>(Ease::InOutBounce); ++ease) {
    EXPECT_EQ(Eased(Ease(ease), 0), 0) << ease;
    EXPECT_EQ(Eased(Ease(ease), 1), 1) << ease;
    EXPECT_NEAR(Eased(Ease(ease), 0.9999f), 1, 0.02) << ease;
  }
}

}  // namespace
