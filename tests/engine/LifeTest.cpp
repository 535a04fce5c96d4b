#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/Tweens.h"
#include "tests/engine/Recorder.h"

namespace {

// A template: A has a child B, which has a child C; D is a second child of A.
struct Lives : testing::Test {
  World world;
  SceneObject& a = *NewObject("A", &world.Shelf());
  Recorder& inA = *a.Add<Recorder>();
  Recorder& inB = *NewRecorder("B", &a);
  Recorder& inC = *NewRecorder("C", &inB.object());
  Recorder& inD = *NewRecorder("D", &a);

  SceneObject* Copy() {
    SceneObject* copy = Instantiate(a);
    copy->name = "A";
    return copy;
  }
  std::string Story() { return Recorder::TakeStory(); }
  void SetUp() override { Story(); }
};

TEST_F(Lives, MakingRunsCreatedAndEnabledInsideTheCallAndStartedLater) {
  Copy();
  EXPECT_EQ(Story(), "A(Clone).Created A(Clone).Enabled B.Created B.Enabled C.Created C.Enabled D.Created D.Enabled");
  world.Frame(0);
  EXPECT_EQ(Story(),
            "A.Started B.Started C.Started D.Started A.Update B.Update C.Update D.Update "
            "A.LateUpdate B.LateUpdate C.LateUpdate D.LateUpdate");
}

TEST_F(Lives, WhatIsMadeDuringAFrameStartsInTheNext) {
  Recorder* r = NewRecorder("R");
  r->then = [](const std::string& hook) {
    if (hook == "Update") NewRecorder("New");
  };
  Story();
  world.Frame(0);
  EXPECT_EQ(Story(), "R.Started R.Update New.Created New.Enabled R.LateUpdate");
  r->then = [](const std::string&) {};
  world.Frame(0);
  EXPECT_EQ(Story(), "New.Started R.Update New.Update R.LateUpdate New.LateUpdate");
}

TEST_F(Lives, WhatAHookSwitchesOffIsNotEnabledAndStartsLater) {
  SceneObject* object = NewObject("R");
  object->SetActive(false);
  Recorder* r = object->Add<Recorder>();
  r->then = [object](const std::string& hook) {
    if (hook == "Created") object->SetActive(false);
  };
  object->SetActive(true);
  world.Frame(0);
  EXPECT_EQ(Story(), "R.Created");
  object->SetActive(true);
  EXPECT_EQ(Story(), "R.Enabled");
}

TEST_F(Lives, WhoRemovesItselfLeavesTheOthersTheirHooks) {
  SceneObject* object = NewObject("R");
  object->SetActive(false);
  Recorder* first = object->Add<Recorder>();
  first->then = [first](const std::string& hook) {
    if (hook == "Created") DestroyNow(first);
  };
  object->Add<Recorder>();
  object->Add<Recorder>();
  object->SetActive(true);
  EXPECT_EQ(Story(), "R.Created R.Destroyed R.Created R.Enabled R.Created R.Enabled");
}

TEST_F(Lives, WhatStartsInactiveWaitsForItsFirstActivation) {
  inB.object().SetActive(false);
  SceneObject* copy = Copy();
  EXPECT_EQ(Story(), "A(Clone).Created A(Clone).Enabled D.Created D.Enabled");
  Recorder* hidden = copy->Children()[0]->Get<Recorder>();
  hidden->weight = 3;
  copy->Children()[0]->SetActive(true);
  EXPECT_EQ(Story(), "B.Created B.Enabled C.Created C.Enabled");
  EXPECT_EQ(hidden->weight, 3);
}

TEST_F(Lives, TemplatesNeverGetAHookButCanBeSearchedAndChanged) {
  a.SetActive(false);
  a.SetActive(true);
  world.Frame(0.1f);
  EXPECT_EQ(Story(), "");
  EXPECT_EQ(a.GetInChildren<Recorder>(), &inA);
  EXPECT_EQ(a.AllInChildren<Recorder>().size(), 4u);
  EXPECT_EQ(world.Find<Recorder>(), nullptr);
}

TEST_F(Lives, CopiesTakeSettingsAndTurnInnerReferencesInwards) {
  Recorder* outside = NewRecorder("Outside");
  inA.weight = 7, inA.runTimeState = 7;
  inA.friendOf = &inC, inA.place = &inD.object(), inA.team = {{&inB, outside}};
  inB.friendOf = outside;

  SceneObject* original = &a;
  for (const char* what : {"a template", "a live object"}) {
    SCOPED_TRACE(what);
    SceneObject* copy = Instantiate(*original);
    Recorder& inCopy = *copy->Get<Recorder>();
    Recorder* b = copy->Children()[0]->Get<Recorder>();
    EXPECT_EQ(inCopy.weight, 7);
    EXPECT_EQ(inCopy.runTimeState, 0);
    EXPECT_EQ(inCopy.friendOf, b->object().Children()[0]->Get<Recorder>());
    EXPECT_EQ(inCopy.place, copy->Children()[1]);
    EXPECT_EQ(inCopy.team[0], b);
    EXPECT_EQ(inCopy.team[1], outside);
    EXPECT_FALSE(inCopy.team.IsSameListAs(original->Get<Recorder>()->team));
    EXPECT_EQ(b->friendOf, outside);
    inCopy.runTimeState = 9;
    original = copy;
  }
}

TEST_F(Lives, DestroyingDetachesAtOnceAndEndsWithTheFrame) {
  SceneObject* copy = Copy();
  Ref<Recorder> b = copy->Children()[0]->Get<Recorder>();
  world.Frame(0);
  Story();
  DestroyAtFrameEnd(&b->object());
  EXPECT_EQ(copy->Children().size(), 1u);
  EXPECT_EQ(world.FindObject("B"), nullptr);
  EXPECT_TRUE(b && b->IsRunning());
  world.Frame(0);
  EXPECT_EQ(Story(),
            "A.Update B.Update C.Update D.Update A.LateUpdate B.LateUpdate C.LateUpdate D.LateUpdate "
            "B.Disabled C.Disabled B.Destroyed C.Destroyed");
  EXPECT_FALSE(b);
}

TEST_F(Lives, DestroyNowIsOverWhenItReturns) {
  SceneObject* copy = Copy();
  Story();
  Ref<Recorder> old = copy->Get<Recorder>();
  DestroyNow(old);
  EXPECT_FALSE(old);
  EXPECT_EQ(copy->Get<Recorder>(), nullptr);
  copy->Add<Recorder>();
  EXPECT_EQ(Story(), "A.Disabled A.Destroyed A.Created A.Enabled");
}

TEST_F(Lives, AComponentAskedToGoIsNoLongerFound) {
  SceneObject* copy = Copy();
  Ref<Recorder> old = copy->Get<Recorder>();
  DestroyAtFrameEnd(old);
  EXPECT_EQ(copy->Get<Recorder>(), nullptr);
  EXPECT_TRUE(old);
  world.Frame(0);
  EXPECT_FALSE(old);
}

TEST_F(Lives, AClassStatesItsStartOrder) {
  NewRecorder("Late");
  NewObject("Early")->Add<EarlyRecorder>();
  Story();
  world.Frame(0);
  EXPECT_EQ(Story().substr(0, 26), "Early.Started Late.Started");
}

TEST_F(Lives, SwitchingOffRunsDisabledAtOnceAndOnlyAnInactiveObjectEndsRoutines) {
  struct Case {
    const char* what;
    void (*switchOff)(Recorder&);
    bool routineGoesOn;
  };
  for (const Case& c : {Case{"component", [](Recorder& r) { r.SetEnabled(false); }, true},
                        Case{"object", [](Recorder& r) { r.object().SetActive(false); }, false},
                        Case{"off and on",
                             [](Recorder& r) {
                               r.object().SetActive(false);
                               r.object().SetActive(true);
                             },
                             false}}) {
    SCOPED_TRACE(c.what);
    Recorder& r = *NewRecorder("R");
    Routine routine = r.Rest(0.05f);
    TweenId tween = TheTweens.MoveLocal(r.object(), {1, 0}, 0.05f);
    Story();
    c.switchOff(r);
    EXPECT_EQ(Story().substr(0, 10), "R.Disabled");
    EXPECT_EQ(routine.IsRunning(), c.routineGoesOn);
    EXPECT_TRUE(TheTweens.IsRunning(tween));
    world.Frame(0.1f);
    EXPECT_EQ(r.object().LocalPosition(), Vec3(1, 0));
  }
}

// Whatever a hook does to its own object, its parent or its siblings, the rest of the frame survives it.
TEST_F(Lives, AnyHookMayEndAnything) {
  struct Deed {
    const char* what;
    void (*act)(Recorder&);
  };
  const Deed deeds[] = {
      {"destroy own object now", [](Recorder& r) { DestroyNow(&r.object()); }},
      {"destroy own object", [](Recorder& r) { DestroyAtFrameEnd(&r.object()); }},
      {"destroy itself now", [](Recorder& r) { DestroyNow(&r); }},
      {"destroy itself", [](Recorder& r) { DestroyAtFrameEnd(&r); }},
      {"destroy the parent now", [](Recorder& r) { DestroyNow(r.object().Parent()); }},
      {"switch the parent off",
       [](Recorder& r) {
         if (r.object().Parent()) r.object().Parent()->SetActive(false);
       }},
      {"leave the parent", [](Recorder& r) { r.object().SetParent(nullptr); }},
      {"make another", [](Recorder& r) { NewRecorder("New", r.object().Parent()); }},
      {"use an empty reference", [](Recorder& r) { r.friendOf->weight = 1; }},
      {"need what isn't there", [](Recorder& r) { r.object().Need<EarlyRecorder>().weight = 1; }},
  };
  LogCatcher log;
  for (const Deed& deed : deeds)
    for (std::string hook :
         {"Created", "Enabled", "Started", "PhysicsStep", "Update", "LateUpdate", "Disabled", "Destroyed"}) {
      SCOPED_TRACE(deed.what + (" in " + hook));
      SceneObject* parent = NewObject("Parent");
      parent->SetActive(false);
      for (const char* name : {"First", "Second", "Third"}) {
        Recorder* recorder = NewRecorder(name, parent);
        if (name == std::string("Second"))
          recorder->then = [=, done = false](const std::string& now) mutable {
            if (now == hook && !std::exchange(done, true)) deed.act(*recorder);
          };
      }
      parent->SetActive(true);
      for (int i = 0; i < 3; ++i) world.Frame(0.02f);
      if (SceneObject* second = world.FindObject("Second")) DestroyNow(second->Get<Recorder>());
      for (int i = 0; i < 2; ++i) {  // twice: whoever leaves a parent that is being switched off stays alive
        for (SceneObject* object : std::vector(world.Scene().Children())) DestroyAtFrameEnd(object);
        world.Frame(0.02f);
      }
      EXPECT_TRUE(world.Scene().Children().empty());
    }
  EXPECT_EQ(log.errors.size(), 16u);
  EXPECT_EQ(log.errors[4], "Recorder \"Second\" in Update: used an empty Ref<Recorder>");
  EXPECT_EQ(log.errors[12], "Recorder \"Second\" in Update: Parent/Second lacks its EarlyRecorder");
}

TEST_F(Lives, WhatGoesWithItsSceneMayAskForItsOwnEnd) {
  Recorder* recorder = NewRecorder("A");
  recorder->then = [=](const std::string& now) {
    if (now == "Disabled") DestroyAtFrameEnd(recorder);
  };
  world.ChangeScene("Next", [] {});
  for (int i = 0; i < 2; ++i) world.Frame(0.02f);
  EXPECT_TRUE(world.Scene().Children().empty());
}

TEST_F(Lives, WhatLastsUntilDisabledBeginsWithEnabled) {
  Recorder* r = NewRecorder("R");
  EXPECT_THROW(r->UntilDisabled([] {}), std::logic_error);
  int ends = 0;
  r->then = [&](const std::string& hook) {
    if (hook == "Enabled") r->UntilDisabled([&] { ++ends; });
  };
  for (int i = 1; i <= 2; ++i) {
    r->SetEnabled(false);
    r->SetEnabled(true);
    EXPECT_EQ(ends, i - 1);
  }
  DestroyNow(&r->object());
  EXPECT_EQ(ends, 2);
}

}  // namespace
