#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/content/Content.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "tests/TestContent.h"
#include "tests/TestFolder.h"
#include "tests/engine/example/Hatch.h"

namespace {

class MusicBox : public Component {
 public:
  float light = 0;
  std::string tune;
  Color color;
  Vec2 size;
  OpenSide side = OpenSide::Up;
  SETTINGS(Component, light, tune, color, size, side)
  OPERATIONS(Component, Play, Stop, Rest, Quit, Break, Vanish)

  void Play(std::string what) { tune = what; }
  void Stop() { tune = ""; }
  void Rest() { object().Get<Animator>()->Play("Resting"); }
  void Quit() {
    object().Get<Animator>()->controller = nullptr;
    object().Get<Animator>()->Rebind();
  }
  void Break() { DestroyNow(object().Get<Animator>()); }
  void Vanish() { DestroyNow(&object()); }
};
REGISTER_COMPONENT(MusicBox)

TEST(Example, AMusicBoxOpensPlaysAndCloses) {
  World world;
  LogCatcher log;
  Content content(TEST_CONTENT);
  SceneObject& box = *content.LoadScene("music_box");
  SceneObject& dancer = *box.Child("Dancer");
  auto frames = [&](int count) {
    while (count--) world.Frame(0.1f);
  };
  frames(1);
  EXPECT_FALSE(dancer.IsActive());

  box.Get<Animator>()->SetTrigger("Open");
  frames(3);
  EXPECT_TRUE(dancer.IsActive());
  EXPECT_NEAR(box.Child("Lid")->Rotation(), 100, 1e-3);
  EXPECT_EQ(box.Get<MusicBox>()->tune, "");
  frames(2);
  EXPECT_EQ(box.Get<MusicBox>()->tune, "waltz");
  frames(10);
  EXPECT_EQ(box.Get<Animator>()->CurrentState().name, "Playing");
  EXPECT_NEAR(dancer.Rotation(), 180, 1e-3);
  EXPECT_EQ(dancer.LocalPosition(), Vec3(0, 1));

  box.Get<Animator>()->SetTrigger("Close");
  frames(3);
  EXPECT_EQ(box.Get<Animator>()->CurrentState().name, "Closed");
  EXPECT_FALSE(dancer.IsActive());
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

static std::string s_entries;
class TellEntry : public StateBehaviour {
 public:
  float startAt = 0;
  RECORD(startAt)
  void Entered(Animator& animator, float seconds) const override {
    s_entries += animator.CurrentState().name + std::to_string(static_cast<int>(seconds)) + " ";
    if (startAt) animator.Play(animator.CurrentState().name, startAt);
  }
};
REGISTER_STATE_BEHAVIOUR(TellEntry)

struct Animating : testing::Test {
  World world;
  LogCatcher log;
  TestFolder folder;
  Content content{folder.path};
  SceneObject& box = *NewObject("Box");
  SceneObject& lid = *NewObject("Lid", &box);
  MusicBox& music = *box.Add<MusicBox>();
  Animator& animator = *box.Add<Animator>();

  void Use(std::string json) {
    folder.Write("animations/test.json", json);
    animator.controller = nullptr;
    animator.Rebind();  // lets go of the file as it was
    animator.controller = GetAsset<AnimatorController>("test");
  }
  void UseStates(std::string json) {
    Use("{ \"parameters\": { \"On\": false, \"Index\": 0, \"Speed\": 1 }, \"states\": " + json + " }");
  }
  void Frames(int count) {
    while (count--) world.Frame(0.1f);
  }
  std::string State() { return animator.CurrentState().name; }
};

TEST_F(Animating, AClipChangesWhatItsKeysName) {
  box.Add<SpriteRenderer>();
  struct Case {
    const char* keys;
    std::function<float()> value;
    float halfway, end;
  };
  for (const Case& c : {
           Case{R"("at": [[0, [0, 0]], [1, [2, 4]]])", [&] { return box.Position().y; }, 2, 4},
           {R"("Lid/at.z": [[0, 0], [1, 3]])", [&] { return lid.Position().z; }, 1.5f, 3},
           {R"("rotation": [[0, 0], [1, 270]])", [&] { return box.Rotation(); }, 135, 270},
           {R"("scale.x": [[0, 1], [1, 3, "InQuad"]])", [&] { return box.Scale().x; }, 1.5f, 3},
           {R"("MusicBox.light": [[0.3, 2], [0.7, 6], [1, 0]])", [&] { return music.light; }, 4, 0},
           {R"("MusicBox.color.a": [[0, 1], [1, 0]])", [&] { return music.color.a; }, 0.5f, 0},
           {R"("MusicBox.color": [[0, "#000000"], [1, "#ffffff"]])", [&] { return music.color.g; }, 0.5f, 1},
           {R"("MusicBox.size": [4, 5])", [&] { return music.size.y; }, 5, 5},
           {R"("MusicBox.tune": [[0, "a"], [0.6, "bcd"]])", [&] { return float(music.tune.size()); }, 1, 3},
           {R"("SpriteRenderer.sprite": [[0, "match"], [0.6, "star"]])",
            [&] { return float(box.Get<SpriteRenderer>()->sprite->name == "star"); }, 0, 1},
           {R"("MusicBox.side": [[0, "Left"], [0.5, "Right"]])", [&] { return float(music.side); }, 3, 3},
           {R"("Lid/active": [[0, true], [1, false]])", [&] { return float(lid.IsActive()); }, 1, 0},
           {R"("MusicBox.enabled": [[0, false], [1, true]])", [&] { return float(music.IsEnabled()); }, 0, 1},
       }) {
    SCOPED_TRACE(c.keys);
    Use("{ \"keys\": {" + std::string(c.keys) + "} }");
    Frames(5);
    EXPECT_NEAR(c.value(), c.halfway, 1e-4);
    Frames(6);
    EXPECT_NEAR(c.value(), c.end, 1e-4);
  }
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

TEST_F(Animating, CollidersBodiesAndElementsFollowTheirSettings) {
  Physics physics;
  box.Add<BoxCollider>();
  lid.Add<Rigidbody>()->SetGravityScale(0);
  lid.Add<RectTransform>();
  RectTransform& label = *NewObject("Label", &lid)->Add<RectTransform>();
  label.SetAnchors({{1, 0.5f}, {1, 0.5f}});
  Slider& slider = *NewObject("Volume", &lid)->Add<Slider>();
  slider.handle = NewObject("Thumb", &slider.object())->Add<RectTransform>();
  Use(R"({ "keys": {
    "BoxCollider.size": [[0, [1, 1]], [0.5, [9, 1]]],
    "Lid/Rigidbody.gravityScale": [[0, 0], [0.5, 1]],
    "Lid/Volume/Slider.value": [[0, 0], [0.5, 1]],
    "Lid/RectTransform.sizeDelta.x": [[0, 0], [0.5, 6]] } })");
  Frames(10);
  EXPECT_EQ(physics.CollidersAt({4, 0}).size(), 1u);
  EXPECT_LT(lid.Position().y, -0.5f);
  EXPECT_NEAR(label.object().LocalPosition().x, 3, 1e-4);
  EXPECT_EQ(slider.handle->GetAnchors().max.x, 1);
}

TEST_F(Animating, KeysCountFromWhereOthersHavePutTheThing) {
  auto expectPose = [&](Vec3 place, float angle, Vec3 scale) {
    EXPECT_LT(Length(box.LocalPosition() - place), 1e-4f) << box.LocalPosition().x << ", " << box.LocalPosition().y;
    EXPECT_NEAR(box.LocalRotation(), angle, 1e-3f);
    EXPECT_LT(Length(box.LocalScale() - scale), 1e-4f) << box.LocalScale().x << ", " << box.LocalScale().y;
  };
  box.SetLocalPosition({5, 1});
  box.SetLocalRotation(30);
  box.SetLocalScale({2, 2, 1});
  UseStates(R"({ "Still": {}, "Hop": { "clip": { "keys": {
    "at": [[0, [0, 0]], [0.2, [1, 2]]], "rotation": [[0, 0], [0.2, -40]], "scale.y": [[0, 1], [0.2, 0.5]] } } } })");
  animator.SetTrigger("Hop");
  Frames(3);
  expectPose({6, 3}, 350, {2, 1, 1});
  animator.SetTrigger("Hop");  // from its rest, not from where it has got to
  Frames(3);
  expectPose({6, 3}, 350, {2, 1, 1});

  box.SetLocalPosition({-7, 0});
  animator.SetTrigger("Hop");
  Frames(3);
  expectPose({-6, 2}, 350, {2, 1, 1});

  TheTweens.MoveLocal(box, {3, 0}, 0.15f);  // ends while the clip plays
  animator.SetTrigger("Hop");
  Frames(4);
  expectPose({4, 2}, 350, {2, 1, 1});
  animator.Rebind();
  expectPose({3, 0}, 30, {2, 2, 1});
}

TEST_F(Animating, TwoAnimatorsOfOneThingDontPushItAway) {
  lid.SetLocalPosition({4, 0});
  Use(R"({ "keys": { "Lid/at.x": [[0, 1], [0.5, 1], [0.6, 0]] } })");
  folder.Write("animations/own.json", R"({ "keys": { "at.x": [[0, 2], [0.5, 2], [0.6, 0]] } })");
  lid.Add<Animator>()->controller = GetAsset<AnimatorController>("own");
  Frames(3);
  EXPECT_NEAR(lid.LocalPosition().x, 6, 1e-4);  // the later one is seen
  Frames(5);
  EXPECT_NEAR(lid.LocalPosition().x, 4, 1e-4);
}

TEST_F(Animating, WhatHasComeToItsEndLeavesTheObjectToOthers) {
  Use(R"({ "keys": { "at.x": [[0, 0], [0.2, 2]] } })");
  Frames(3);
  box.SetLocalPosition({7, 7});
  Frames(1);
  EXPECT_EQ(box.LocalPosition(), Vec3(7, 7));
}

TEST_F(Animating, StatesFollowTheirRules) {
  using Steps =
      std::vector<std::pair<std::function<void()>, const char*>>;  // what is done, and the state a frame later
  auto trigger = [&](const char* name) { return [&, name] { animator.SetTrigger(name); }; };
  auto set = [&](const char* name, float value) { return [&, name, value] { animator.SetFloat(name, value); }; };
  auto nothing = [] {};
  struct Case {
    const char* what;
    const char* states;
    Steps steps;
  };
  for (
      const Case& c : {
          Case{"a trigger leads to the state of its name; unknown names are ignored",
               R"({ "A": {}, "B": {} })",
               {{nothing, "A"},
                {trigger("C"), "A"},
                {trigger("B"), "B"},
                {set("Nothing", 1), "B"},
                {trigger("A"), "A"}}},
          {"a trigger waits until it can lead somewhere",
           R"({ "A": {}, "B": {}, "C": { "from": "B", "on": "Go" } })",
           {{trigger("Go"), "A"}, {trigger("B"), "C"}, {trigger("B"), "B"}, {nothing, "B"}}},
          {"parameters",
           R"({ "A": { "when": { "On": false } }, "B": { "when": { "On": true, "Index": "<2" } }, "C": { "when": { "On": true, "Index": 2 } } })",
           {{[&] { animator.SetBool("On", true); }, "B"},
            {[&] { animator.SetInteger("Index", 2); }, "C"},
            {set("Index", 2.5f), "C"},
            {[&] { animator.SetBool("On", false); }, "A"}}},
          {"a trigger and a parameter",
           R"({ "A": {}, "B": { "on": "Go", "when": { "Index": ">1" } } })",
           {{trigger("Go"), "A"}, {set("Index", 2), "B"}}},
          {"one state after the other",
           R"({ "A": { "clip": { "seconds": 0.15 }, "then": "B" }, "B": { "clip": { "seconds": 0.1 }, "then": "C" }, "C": {} })",
           {{nothing, "A"}, {nothing, "B"}, {nothing, "C"}}},
          {"a parameter alone does not cut short what goes on by itself",
           R"({ "A": {}, "B": { "clip": { "seconds": 0.15 }, "then": "A" }, "C": { "when": { "On": true } } })",
           {{trigger("B"), "B"}, {[&] { animator.SetBool("On", true); }, "C"}}},
          {"states in a circle without length",
           R"({ "A": { "then": "B" }, "B": { "then": "A" }, "C": {} })",
           {{trigger("C"), "C"}}},
      }) {
    SCOPED_TRACE(c.what);
    UseStates(c.states);
    for (auto& [act, state] : c.steps) {
      act();
      Frames(1);
      EXPECT_EQ(State(), state);
    }
  }
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

TEST_F(Animating, AdvancingByNothingMakesATriggerCountAtOnce) {
  UseStates(R"({ "Closed": {}, "Open": { "clip": { "keys": { "at.x": [[0, 3], [0.8, 5]] } } } })");
  animator.SetTrigger("Open");
  animator.Advance(0);
  EXPECT_EQ(State(), "Open");
  EXPECT_EQ(animator.CurrentState().clip->name, "Open");
  EXPECT_FLOAT_EQ(animator.CurrentState().seconds, 0.8f);
  EXPECT_EQ(box.LocalPosition(), Vec3(3, 0));
}

TEST_F(Animating, ThePlayheadRunsAsFastAsItIsTold) {
  UseStates(R"({ "Run": { "speed": "Speed", "clip": { "ease": "Linear", "keys": { "at.x": [[0, 0], [1, 10]] } } },
                 "Back": { "speed": -1, "clip": { "ease": "Linear", "keys": { "at.x": [[0, 0], [1, 10]] } } },
                 "Scrub": { "time": "Index", "clip": { "ease": "Linear", "keys": { "at.x": [[0, 0], [1, 10]] } } } })");
  auto x = [&] { return box.LocalPosition().x; };
  Frames(2);
  EXPECT_NEAR(x(), 2, 1e-4);
  animator.SetFloat("Speed", 2);
  Frames(2);
  EXPECT_NEAR(x(), 6, 1e-4);
  animator.speed = 0;
  Frames(2);
  EXPECT_NEAR(x(), 6, 1e-4);
  for (float part : {0.1f, 0.7f}) {  // a still animator shows where it is placed
    animator.CrossFade("Run", 0, part);
    Frames(1);
    EXPECT_NEAR(x(), 10 * part, 1e-4);
  }
  animator.speed = 1;
  animator.Play("Back");
  Frames(3);
  EXPECT_NEAR(x(), 7, 1e-4);
  animator.Play("Scrub");
  animator.SetFloat("Index", 0.25f);
  Frames(2);
  EXPECT_NEAR(x(), 2.5f, 1e-4);
  EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.25f);
}

TEST_F(Animating, ABlendLeadsFromThePoseBefore) {
  UseStates(
      R"({ "A": { "clip": { "keys": { "at.x": 8 } } }, "B": { "blend": 0.4, "clip": { "keys": { "at.x": 4 } } } })");
  Frames(1);
  animator.SetTrigger("B");
  for (float x : {7, 6, 5, 4, 4}) {
    Frames(1);
    EXPECT_NEAR(box.LocalPosition().x, x, 1e-4);
  }
  UseStates(
      R"({ "A": { "clip": { "keys": { "rotation": -20 } } }, "B": { "blend": 0.2, "clip": { "keys": { "rotation": 20 } } } })");
  Frames(1);
  animator.SetTrigger("B");
  Frames(1);
  EXPECT_NEAR(SignedAngle(box.LocalRotation()), 0, 1e-3);  // the shorter way round
}

TEST_F(Animating, EventsCallOperationsWhenThePlayheadPassesThem) {
  Asset<AnimationClip> clip;
  auto events = [&](double from, double to, bool withStart = false) {
    std::string names;
    for (const AnimationClip::Event* event : clip->EventsBetween(from, to, withStart)) names += event->operation;
    return names;
  };
  for (bool loops : {false, true}) {
    clip = nullptr;
    Use(std::string("{ \"loop\": ") + (loops ? "true" : "false") + R"(, "events": [[0, "a"], [0.5, "b"], [1, "c"]] })");
    clip = animator.controller->states[0].clip;
    EXPECT_EQ(events(0, 0.5, true), "ab");
    EXPECT_EQ(events(0, 0.5), "b");
    EXPECT_EQ(events(0.5, 1), loops ? "ca" : "c");
    EXPECT_EQ(events(1, 2.6), loops ? "bcab" : "");
    EXPECT_EQ(events(1, 0, true), loops ? "acba" : "cba");
    EXPECT_EQ(events(0.7, 0.7), "");
  }

  clip = nullptr;
  Use(R"({ "events": [[0, "Play", "waltz"], [0.3, "Stop"], [0.3, "Stpo"]] })");
  Frames(1);
  EXPECT_EQ(music.tune, "waltz");
  Frames(4);
  EXPECT_EQ(music.tune, "");
  EXPECT_EQ(
      log.errors,
      std::vector<std::string>{
          R"(animations/test.json:1: test > events[2]: Animator "Box": no operation "Stpo"; did you mean "Stop"?)"});
}

TEST_F(Animating, AnEventMayLeadToAStateWithoutAClipOrToNone) {
  UseStates(R"({ "A": { "clip": { "events": [[0.1, "Rest"], [0.1, "Stpo"]] } }, "Resting": {} })");
  Frames(2);
  EXPECT_EQ(State(), "Resting");
  EXPECT_EQ(log.errors.size(), 1u);
  UseStates(R"({ "A": { "then": "A", "clip": { "events": [[0.1, "Quit"]] } } })");
  Frames(2);
  EXPECT_EQ(State(), "");
}

TEST_F(Animating, AnEventMayDestroyTheAnimatorOrItsObject) {
  for (const char* end : {"Break", "Vanish"}) {
    SceneObject& copy = *Instantiate(box);
    Ref<Animator> copied = copy.Get<Animator>();
    Use("{ \"loop\": true, \"keys\": { \"at.x\": 1 }, \"events\": [[0.1, \"" + std::string(end) +
        "\"], [0.1, \"Stop\"]] }");
    copied->controller = animator.controller;
    animator.controller = nullptr;
    Frames(2);
    EXPECT_FALSE(copied);
  }
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

// Remembers the animator's state while it is switched off.
class Keeper : public Component {
 public:
  AnimatorState kept;

 protected:
  void Enabled() override { object().Get<Animator>()->Play(kept.name, kept.normalizedTime); }
  void Disabled() override { kept = object().Get<Animator>()->CurrentState(); }
};
REGISTER_COMPONENT(Keeper)

TEST_F(Animating, SwitchingItsObjectOffAndOnStartsItAnew) {
  const char* states = R"({ "A": {}, "B": { "clip": { "keys": { "at.x": [[0, 1], [1, 5]], "Lid/active": false } } } })";
  UseStates(states);
  auto leaveAndReturn = [&] {
    animator.SetTrigger("B");
    animator.SetBool("On", true);
    Frames(3);
    EXPECT_FALSE(lid.IsActive());
    box.SetActive(false);
    Frames(1);
    box.SetActive(true);
  };
  leaveAndReturn();
  EXPECT_EQ(State(), "A");
  EXPECT_EQ(animator.GetFloat("On"), 0);
  EXPECT_EQ(box.LocalPosition(), Vec3());  // the pose that it found at first
  EXPECT_TRUE(lid.IsActive());

  box.SetActive(false);
  animator.SetTrigger("B");  // counts from the new start
  box.SetActive(true);
  Frames(1);
  EXPECT_EQ(State(), "B");

  animator.SetEnabled(false);
  float x = box.LocalPosition().x;
  Frames(1);
  EXPECT_EQ(box.LocalPosition().x, x);
  animator.SetEnabled(true);
  EXPECT_EQ(State(), "B");

  animator.keepsState = true;
  leaveAndReturn();
  EXPECT_EQ(State(), "B");
  EXPECT_EQ(animator.GetFloat("On"), 1);
  animator.Rebind();
  EXPECT_EQ(State(), "A");
  EXPECT_EQ(box.LocalPosition(), Vec3());

  animator.keepsState = false;
  box.Add<Keeper>();
  leaveAndReturn();
  EXPECT_EQ(State(), "B");
  EXPECT_NEAR(animator.CurrentState().normalizedTime, 0.3f, 1e-4);
}

TEST_F(Animating, InAPauseOnlyThoseInRealTimeGoOn) {
  Use(R"({ "ease": "Linear", "keys": { "at.x": [[0, 0], [1, 10]] } })");
  TheClock.scale = 0;
  Frames(2);
  EXPECT_EQ(box.LocalPosition().x, 0);
  animator.realTime = true;
  Frames(2);
  EXPECT_NEAR(box.LocalPosition().x, 2, 1e-4);
}

TEST_F(Animating, BehavioursHearOfEachEntryOfTheirState) {
  s_entries = "";
  UseStates(R"({ "A": { "behaviours": { "TellEntry": {} } },
                 "B": { "clip": { "seconds": 2 }, "behaviours": { "TellEntry": { "startAt": 0.5 } } } })");
  Frames(2);
  EXPECT_EQ(s_entries, "A0 ");
  animator.SetTrigger("B");
  Frames(1);
  EXPECT_NEAR(animator.CurrentState().normalizedTime, 0.55f, 1e-4);
  animator.Play("B", 0.2f);  // only moves the playhead
  Frames(1);
  EXPECT_EQ(s_entries, "A0 B2 ");
  animator.SetTrigger("B");
  Frames(1);
  EXPECT_EQ(s_entries, "A0 B2 B2 ");
}

TEST_F(Animating, ClipsAreReplacedByTheirName) {
  UseStates(R"({ "A": { "clip": { "seconds": 1 } }, "B": { "clip": { "seconds": 1 } } })");
  auto longer = std::make_shared<AnimationClip>();
  longer->name = "Longer";
  longer->seconds = 4;
  Frames(5);
  EXPECT_TRUE(animator.ReplaceClip("A", longer));
  EXPECT_FALSE(animator.ReplaceClip("C", longer));
  EXPECT_NEAR(animator.CurrentState().normalizedTime, 0.5f, 1e-4);
  EXPECT_EQ(animator.CurrentState().seconds, 4);
  EXPECT_EQ(animator.Clips()[0]->name, "Longer");
  EXPECT_EQ(animator.Clips()[1]->name, "B");
}

TEST_F(Animating, MistakesAreNamedAndTheRestIsPlayed) {
  struct Case {
    const char* json;
    const char* error;
  };
  for (const Case& c : {
           Case{R"({ "keys": { "rotatoin": 1 } })",
                R"(test: no component or value "rotatoin"; did you mean "rotation"?)"},
           {R"({ "keys": { "MusicBox.lihgt": 1 } })", R"(test: no setting "lihgt"; did you mean "light"?)"},
           {R"({ "keys": { "MusicBox.light.x": 1 } })", R"(test > MusicBox.light.x: it has no part "x")"},
           {R"({ "keys": { "at": [[0, "left"]] } })", R"(test > at[0]: expected [x, y], got "left")"},
           {R"({ "keys": { "at.x": [[1, 2], [0, 3]] } })", R"(test > at.x[1]: the time has to rise)"},
           {R"({ "keys": { "at.x": [[1, 2, "OutBakc"]] } })",
            R"(test > at.x[0]: no choice "OutBakc"; did you mean "OutBack"?)"},
           {R"({ "events": [["Stop"]] })",
            R"(test > events[0]: expected [time, operation] or [time, operation, argument], got ["Stop"])"},
           {R"({ "evnets": [] })", R"(test: no key "evnets"; did you mean "events"?)"},
           {R"({ "states": { "Open": { "then": "Opne" } } })",
            R"(test > Open > then: no state "Opne"; did you mean "Open"?)"},
           {R"({ "states": { "A": { "clip": "tset" } } })", R"(test > A > clip: no clip "tset"; did you mean "test"?)"},
           {R"({ "parameters": { "Speed": 1 }, "states": { "A": { "speed": "Sped" } } })",
            R"(test > A > speed: no parameter "Sped"; did you mean "Speed"?)"},
           {R"({ "parameters": { "Speed": 1 }, "states": { "A": { "when": { "Speed": "=2" } } } })",
            R"(test > A > when > Speed: expected a value, ">2" or "<2", got "=2")"},
           {R"({ "states": { "A": { "behaviours": { "TelEntry": {} } } } })",
            R"(test > A > behaviours: no behaviour "TelEntry"; did you mean "TellEntry"?)"},
           {R"({ "states": [] })", R"(test > states: expected { "Idle": { ... } }, got [])"},
           {R"([])", R"(test: expected { "states": { ... } }, got [])"},
           {R"({ "keys": )", R"(Syntax error: value, object or array expected.)"},
       }) {
    SCOPED_TRACE(c.json);
    log.errors.clear();
    Use(c.json);
    Frames(2);
    EXPECT_EQ(log.errors, std::vector<std::string>{"animations/test.json:1: " + std::string(c.error)});
  }
  log.errors.clear();
  Use(R"({ "keys": { "Lud/at.x": 1, "Lid/at.x": 2 } })");
  Frames(2);
  EXPECT_EQ(log.errors, std::vector<std::string>{
                            R"(animations/test.json:1: test > Lud/at.x: there is no such thing at Animator "Box")"});
  EXPECT_EQ(lid.LocalPosition().x, 2);
}

TEST_F(Animating, AMissingFileStandsStillAndIsReportedOnce) {
  folder.Write("animations/bell.json", "{}");
  for (int twice : {0, 1}) EXPECT_EQ(GetAsset<AnimationClip>("blel")->seconds, 0) << twice;
  EXPECT_EQ(log.errors, std::vector<std::string>{"no clip \"blel\"; did you mean \"bell\"?"});
}

}  // namespace
