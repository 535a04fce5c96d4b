#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "tests/engine/Recorder.h"

namespace {

struct Frame : testing::Test {
  std::vector<float> times;  // outlives the world, whose last hooks still write to it
  World world;
  std::string& story = Recorder::story;

  Frame() {
    story.clear();
    world.input = [this] { story += " input"; };
    world.physics = [this] { story += " solver"; };
    world.animators = [this] { story += " animators"; };
    world.layout = [this] { story += " layout"; };
    world.drawing = [this] { story += " drawing"; };
  }
  static Routine After(std::string name, Wait wait) {
    co_await wait;
    Recorder::story += " " + name;
  }
};

TEST_F(Frame, HasThisOrder) {
  NewRecorder("R");
  After("before-starts", BeforeStarts());
  After("after-starts", AfterStarts());
  After("after-step", NextPhysicsStep());
  After("routine", Seconds(0.01f));
  After("frame-end", EndOfFrame());
  TheTweens.Call(0, {nobody, [this] { story += " call"; }});
  story.clear();
  world.Frame(1 / 30.0f);
  EXPECT_EQ(story,
            " input before-starts R.Started after-starts R.PhysicsStep solver after-step R.PhysicsStep solver R.Update "
            "routine call animators R.LateUpdate layout drawing frame-end");
}

TEST_F(Frame, TheNextFrameIsNotThisOne) {
  Recorder* r = NewRecorder("R");
  r->then = [](const std::string& hook) {
    if (hook == "Update") After("later", NextFrame());
  };
  world.Frame(0);
  EXPECT_EQ(story.find("later"), std::string::npos);
  world.Frame(0);
  EXPECT_NE(story.find("later"), std::string::npos);
}

TEST_F(Frame, WithoutGameTimeAllButThePhysicsStepsRuns) {
  Recorder* r = NewRecorder("R");
  r->then = [this](const std::string&) { times.push_back(TheClock.frame); };
  TheClock.scale = 0;
  story.clear();
  world.Frame(0.04f);
  EXPECT_EQ(story, " input R.Started R.Update animators R.LateUpdate layout drawing");
  EXPECT_EQ(times, (std::vector<float>{0, 0, 0}));
}

TEST_F(Frame, InAPhysicsStepTheFrameTimeIsTheStep) {
  Recorder* r = NewRecorder("R");
  r->then = [this](const std::string&) { times.push_back(TheClock.frame); };
  world.Frame(0.034f);
  float step = Clock::kStep, frame = 2 * step;
  EXPECT_EQ(times, (std::vector<float>{frame, step, step, frame, frame}));  // Started, two steps, Update, LateUpdate
}

TEST_F(Frame, StepsAndFramesDoNotDriftApart) {
  for (float seconds : {0.0145f, 0.0189f, 0.0166f, 0.0151f, 0.0199f}) {
    story.clear();
    world.Frame(seconds);
    EXPECT_EQ(story, " input solver animators layout drawing") << seconds;
  }
  story.clear();
  world.Frame(0.04f);  // too slow for two steps: the rest is kept
  world.Frame(0.025f);
  EXPECT_EQ(story, " input solver solver animators layout drawing input solver animators layout drawing");
}

}  // namespace
