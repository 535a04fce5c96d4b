#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "tests/engine/Recorder.h"

namespace {

// Methods that wait, as game code writes them.
class Waiter : public Component {
 public:
  std::string story;
  bool isReady = false;
  Completion<int> loaded;

  Routine WaitOnce(Wait wait) {
    Leaving leaving{story};
    story += "began ";
    co_await wait;
    story += "went on ";
  }
  Routine WaitUntilReady() {
    co_await Until([this] { return isReady; });
    story += "ready ";
  }
  Routine TestAtOnce() {
    if (co_await Load(0)) story += "yes ";
  }
  Routine WaitForEmptyRef() {
    co_await Until([this] { return m_none->isReady; });
  }
  Task<> Borrow(Ref<Waiter> other) {
    int number = co_await other->loaded.Done();
    story += std::to_string(number);
  }
  Task<> WaitInATask() {
    co_await Until([this] { return isReady; });
  }
  Routine StopItself() {
    Leaving leaving{story};
    DestroyNow(&object());
    story += "still here ";
    co_await NextFrame();
    story += "never ";
  }
  Task<int> Load(int more) {
    int number = co_await loaded.Done();
    if (number < 0) throw std::runtime_error("no such file");
    co_return number + more;
  }
  Task<> Play() {
    story += "playing ";
    int number = co_await Load(1);
    story += std::to_string(number) + " ";
  }
  Routine Watch(Ref<Waiter> other) {
    Leaving leaving{story};
    co_await other->Load(0);
    story += "never ";
  }

 private:
  Ref<Waiter> m_none;
  struct Leaving {
    std::string& story;
    ~Leaving() { story += "left "; }
  };
};
REGISTER_COMPONENT(Waiter)

struct Waiting : testing::Test {
  World world;
  Waiter& w = *NewObject("W")->Add<Waiter>();
};

TEST_F(Waiting, EachWaitEndsWhenItsTimeHasCome) {
  struct Case {
    const char* what;
    Wait wait;
    float scale;
    int frames;
  };  // of 0.02 s
  for (const Case& c :
       {Case{"next frame", NextFrame(), 1, 1}, Case{"next frame while paused", NextFrame(), 0, 1},
        Case{"seconds", Seconds(0.05f), 1, 3}, Case{"seconds while paused", Seconds(0.05f), 0, 0},
        Case{"real seconds while paused", RealSeconds(0.05f), 0, 3}, Case{"physics step", NextPhysicsStep(), 1, 1},
        Case{"physics step while paused", NextPhysicsStep(), 0, 0}, Case{"end of frame", EndOfFrame(), 0, 1}}) {
    SCOPED_TRACE(c.what);
    TheClock.scale = c.scale;
    w.story.clear();
    Routine routine = w.WaitOnce(c.wait);
    EXPECT_EQ(w.story, "began ");
    int frames = 0;
    for (int i = 1; i <= 10 && !frames; ++i) {
      world.Frame(0.0201f);
      if (!routine.IsRunning()) frames = i;
    }
    EXPECT_EQ(frames, c.frames);
    EXPECT_EQ(w.story, frames ? "began went on left " : "began ");
    routine.Stop();
  }
}

TEST_F(Waiting, AConditionIsFirstAskedInTheSameFrame) {
  w.WaitUntilReady();
  world.Frame(0);
  EXPECT_EQ(w.story, "");
  w.isReady = true;
  world.Frame(0);
  EXPECT_EQ(w.story, "ready ");
}

TEST_F(Waiting, WhatTheCompilerGetsWrongFailsWithAReason) {
  LogCatcher log;
  w.TestAtOnce();
  w.loaded.Complete(1);
  std::string reason = "Waiter \"W\" in a routine: put the result of co_await into a variable before you test it";
  EXPECT_TRUE(w.story == "yes " || log.errors == std::vector{reason});
}

TEST_F(Waiting, AConditionThatFailsEndsItsRoutine) {
  LogCatcher log;
  w.WaitForEmptyRef();
  world.Frame(0);
  world.Frame(0);
  EXPECT_EQ(log.errors, std::vector<std::string>{"Waiter \"W\" in a routine: used an empty Ref<Waiter>"});
}

TEST_F(Waiting, ATaskDoesNotGoOnOnceItsObjectHasGone) {
  Waiter& other = *NewObject("Other")->Add<Waiter>();
  w.Borrow(&other);
  DestroyAtFrameEnd(&w.object());
  world.Frame(0);
  other.loaded.Complete(1);  // the sanitizer would see it
}

TEST_F(Waiting, AConditionIsNotAskedOnceItsObjectHasGone) {
  w.WaitInATask();
  DestroyAtFrameEnd(&w.object());
  world.Frame(0);
  world.Frame(0);  // the sanitizer would see it
}

TEST_F(Waiting, StoppingDestroysTheLocalsAtOnce) {
  Routine routine = w.WaitOnce(NextFrame());
  routine.Stop();
  EXPECT_EQ(w.story, "began left ");
  routine.Stop();
}

TEST_F(Waiting, ARoutineEndsWithTheObjectThatItDestroysItself) {
  w.StopItself();
  EXPECT_EQ(w.story, "still here ");  // its memory stays until the frame's end
  world.Frame(0);                     // the sanitizer would see it go on
}

TEST_F(Waiting, ATaskGoesOnInsideTheCallThatCompletesIt) {
  w.Play();
  EXPECT_EQ(w.story, "playing ");
  w.loaded.Complete(4);
  EXPECT_EQ(w.story, "playing 5 ");
  w.Play();  // done already: nothing to wait for
  EXPECT_EQ(w.story, "playing 5 playing 5 ");
}

TEST_F(Waiting, AFailureReachesTheWaiterOrTheLog) {
  LogCatcher log;
  w.Play();
  w.loaded.Complete(-1);
  EXPECT_EQ(log.errors, std::vector<std::string>{"in a task that nobody awaited: no such file"});
}

TEST_F(Waiting, WhoAwaitsAnObjectThatGoesIsLetGoSilently) {
  LogCatcher log;
  Waiter& other = *NewObject("Other")->Add<Waiter>();
  w.Watch(&other);
  DestroyAtFrameEnd(&other.object());
  world.Frame(0);
  EXPECT_EQ(w.story, "left ");
  EXPECT_TRUE(log.errors.empty());
}

}  // namespace
