#include <gtest/gtest.h>

#include <filesystem>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Texts.h"
#include "engine/core/BoundEvent.h"
#include "engine/core/Ease.h"
#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/maths/Curve.h"
#include "engine/maths/DateTime.h"
#include "engine/maths/Gradient.h"
#include "engine/maths/Path.h"
#include "tests/TestContent.h"
#include "tests/TestFolder.h"
#include "tests/engine/example/Hatch.h"
#include "tests/engine/example/Latch.h"

namespace {

TEST(Example, APlayerOpensTheUpperHatchAndTheLowerOneRattles) {
  World world;
  LogCatcher log;
  Content content(TEST_CONTENT);
  content.LoadScene("cupboard");
  ASSERT_EQ(log.errors, std::vector<std::string>{});
  world.Frame(0);
  SceneObject* top = world.FindObject("Top");
  SceneObject* bottom = world.FindObject("Bottom");
  top->GetInChildren<Latch>()->Call("Pull");
  bottom->GetInChildren<Latch>()->Call("Pull");
  float mostTurned = 0;
  for (int i = 0; i < 60; ++i) {
    world.Frame(1 / 60.0f);
    mostTurned = std::max(mostTurned, SignedAngle(bottom->GetInChildren<Latch>()->object().Rotation()));
  }
  EXPECT_EQ(top->LocalPosition(), Vec3(0, 1 - 1.5f));
  EXPECT_EQ(bottom->LocalPosition(), Vec3());
  EXPECT_GT(mostTurned, 5);
}

// A component with one setting of each kind.
class Permit {
 public:
  virtual ~Permit() = default;
  virtual bool May() const = 0;
};
class Settings : public Permit, public Component {
 public:
  bool May() const override { return flag; }
  INNER_ENUM(Mode, None, Slow = 4, Fast)
  struct Group {
    int weight = 1;
    std::vector<Ref<SceneObject>> members;
    std::vector<Group> inner;
    RECORD(weight, members, inner)
  };
  bool flag = false;
  int count = 0;
  float size = 0;
  std::string text;
  Vec2 flat;
  Vec3 place;
  Color color;
  Mode mode = Mode::None;
  Ease ease = Ease::Linear;
  std::vector<bool> flags;
  SharedList<int> shared;
  Ref<Latch> latch;
  std::vector<Ref<Latch>> latches;
  Ref<Permit> permit;
  Template lamp;
  std::vector<Group> groups;
  Curve curve;
  Gradient gradient;
  Path path;
  DateTime day;
  LayerMask layers;
  LayerName layer;
  BoundEvent<float> event;
  SETTINGS(Component, curve, gradient, path, day, layers, layer, event, flag, count, size, text, flat, place, color,
           mode, ease, flags, shared, latch, latches, permit, lamp, groups)
};
REGISTER_COMPONENT(Settings)

struct Contents : testing::Test {
  World world;
  TestFolder folder;
  Content content{folder.path};
  LogCatcher log;
  Contents() {
    folder.Write(
        "lamp.json",
        R"({ "name": "Lamp", "Settings": { "count": 3, "latch": "Switch" }, "children": [ { "name": "Switch", "Latch": {} } ] })");
  }
  SceneObject* Load(std::string json) {
    folder.Write("scene.json", json);
    return content.LoadScene("scene");
  }
};

TEST_F(Contents, EveryKindOfSettingIsRead) {
  SceneObject* scene = Load(R"({ "name": "A", "Settings": {
    "flag": true, "count": 2, "size": 1.5, "text": "hi", "flat": [1, 2], "place": [1, 2, 3], "color": [1, 0.5, 0],
    "mode": "Fast", "ease": "OutBack", "flags": [true, false], "shared": [4, 5], "latch": "B", "permit": "A", "lamp": "lamp",
    "groups": [ { "members": ["A", "B"], "inner": [ { "weight": 7 } ] } ],
    "gradient": [[0, "tomato"], [1, [1, 1, 1, 0]]], "path": [[1, 2], [4, 6]],
    "curve": [[0, 0], [1, 2]], "day": "2026-12-24", "layers": ["Object", "Surface"], "layer": "Trigger",
    "event": [ { "on": "B", "call": "Pull" } ]
  }, "children": [ { "name": "B", "layer": "Ignore Raycast", "Latch": [ { "rattles": 1 }, { "rattles": 2, "enabled": false } ] } ] })");
  EXPECT_EQ(log.errors, std::vector<std::string>{});
  const Settings& s = *scene->Get<Settings>();
  EXPECT_TRUE(s.flag && s.count == 2 && s.size == 1.5f && s.text == "hi" && s.flat == Vec2({1, 2}) &&
              s.place == Vec3(1, 2, 3));
  EXPECT_TRUE(Same(s.color, {1, 0.5f, 0, 1}));
  EXPECT_EQ(static_cast<int>(s.mode), 5);
  EXPECT_EQ(s.ease, Ease::OutBack);
  EXPECT_EQ(s.flags, (std::vector<bool>{true, false}));
  EXPECT_EQ(*s.shared, (std::vector<int>{4, 5}));
  EXPECT_FLOAT_EQ(s.curve.At(0.5f), 1);
  EXPECT_EQ(s.gradient.At(0), Color::Hex(0xd8583f));
  EXPECT_EQ(s.gradient.At(1), Color({1, 1, 1, 0}));
  EXPECT_FLOAT_EQ(s.path.Length(), 5);
  EXPECT_EQ(s.day, DateTime(2026, 12, 24));
  EXPECT_EQ(s.layers, LayerMask::Of({"Surface", "Object"}));
  EXPECT_EQ(s.layer, LayerName("Trigger"));
  SceneObject* b = scene->Children()[0];
  EXPECT_EQ(s.event.bound[0].target, b->Get<Latch>());
  EXPECT_EQ(s.latch, b->Get<Latch>());
  EXPECT_TRUE(s.permit->May());
  EXPECT_EQ(Instantiate(*s.lamp)->name, "Lamp(Clone)");
  EXPECT_EQ(s.groups[0].members[1], b);
  EXPECT_EQ(s.groups[0].inner[0].weight, 7);
  EXPECT_EQ(b->Layer(), 1);
  EXPECT_EQ(b->AllInChildren<Latch>()[1]->rattles, 2);
  EXPECT_FALSE(b->AllInChildren<Latch>()[1]->IsEnabled());
}

TEST_F(Contents, AlikeThingsAreWrittenOnce) {
  folder.Write("hatch.json", R"({ "name": "Hatch", "Settings": { "count": 7 } })");
  SceneObject* scene = Load(R"({ "children": [
    { "name": "Peg #", "at": [1, 2], "count": 3, "step": [2, 0.5], "Settings": { "latch": "Bolt" } },
    { "use": "lamp", "step": [0, 1], "Settings": { "size": 2, "text": "all" }, "each": [
      "Left", { "name": "Right", "Settings": { "text": "own" } }, { "use": "hatch", "name": "Last", "at": [9, 9] } ] },
    { "name": "Bolt", "Latch": {} },
    { "name": "Hour #", "at": [0, 3], "rotation": -10, "count": 12, "step": -30 } ] })");
  EXPECT_EQ(log.errors, std::vector<std::string>{});
  struct Case {
    const char* name;
    Vec3 at;
    int count;
    const char* text;
  };
  std::size_t i = 0;
  for (const Case& c : {Case{"Peg 1", {1, 2}, 0, ""},
                        {"Peg 2", {3, 2.5f}, 0, ""},
                        {"Peg 3", {5, 3}, 0, ""},
                        {"Left", {0, 0}, 3, "all"},
                        {"Right", {0, 1}, 3, "own"},
                        {"Last", {9, 9}, 7, "all"}}) {
    SCOPED_TRACE(c.name);
    const SceneObject& object = *scene->Children()[i++];
    EXPECT_EQ(object.name, c.name);
    EXPECT_EQ(object.LocalPosition(), c.at);
    EXPECT_EQ(object.Get<Settings>()->count, c.count);
    EXPECT_EQ(object.Get<Settings>()->text, c.text);
  }
  EXPECT_EQ(scene->Children()[2]->Get<Settings>()->latch, scene->Children()[6]->Get<Latch>());
  const SceneObject& fourth = *scene->Child("Hour 4");
  EXPECT_LT(Length(fourth.LocalPosition() - Vec3{3, 0}), 0.001f) << "by the clock";
  EXPECT_NEAR(fourth.LocalRotation(), 260, 0.001f);

  Load(R"({ "children": [ { "name": "Peg", "count": 3, "at": 1 }, { "name": "Hook", "step": [1, 0] } ] })");
  EXPECT_EQ(log.errors,
            (std::vector<std::string>{
                R"(scene.json:1: an object > Peg > at: expected [x, y] or [x, y, z], got 1)",
                R"(scene.json:1: an object > Hook: alike things have either a "count", or a list for "each")"}));
}

TEST_F(Contents, UseTakesATemplateAndOverridesWhatStandsBesideIt) {
  SceneObject* scene = Load(R"({ "children": [
    { "use": "lamp", "name": "One" },
    { "use": "lamp", "name": "Two", "Settings": { "size": 2 }, "change": { "Switch": { "Latch": { "rattles": 9 } } } } ] })");
  EXPECT_EQ(log.errors, std::vector<std::string>{});
  for (int i : {0, 1}) {
    SceneObject* lamp = scene->Children()[i];
    const Settings& s = *lamp->Get<Settings>();
    EXPECT_EQ(s.count, 3);
    EXPECT_EQ(s.size, i * 2);
    EXPECT_EQ(s.latch, lamp->Children()[0]->Get<Latch>());
    EXPECT_EQ(s.latch->rattles, i ? 9 : 3);
  }
}

TEST_F(Contents, WhatLiesInALevelsFolderComesBeforeWhatAllShare) {
  auto lasting = [](std::string seconds) { return R"({ "keys": { "at.x": [[0, 0], [)" + seconds + ", 1]] } }"; };
  folder.Write("animations/sway.json", lasting("1"));
  folder.Write("animations/hop.json", lasting("2"));
  folder.Write("levels/wool/animations/sway.json", lasting("3"));
  folder.Write("templates/ball.json", R"({ "name": "Shared", "Animator": { "controller": "sway" } })");
  folder.Write("templates/yarn.json", R"({ "name": "Shared" })");
  folder.Write("levels/wool/templates/yarn.json", R"({ "name": "Own", "Animator": { "controller": "sway" } })");
  folder.Write("levels/wool/wool.json", R"({ "children": [
    { "use": "templates/yarn" }, { "use": "templates/ball" }, { "Animator": { "controller": "hop" } },
    { "Animator": { "controller": "swya" } }, { "use": "templates/yran" } ] })");
  const SceneObject* wool = content.LoadScene("levels/wool");
  ASSERT_TRUE(wool);
  std::vector<float> seconds;
  for (int i : {0, 1, 2}) {
    const AnimatorController& controller = *wool->Children()[i]->Get<Animator>()->controller;
    seconds.push_back(controller.states.at(0).clip->seconds);
  }
  EXPECT_EQ(seconds, (std::vector<float>{3, 1, 2}));
  EXPECT_EQ(wool->Children()[0]->name, "Own");
  ASSERT_EQ(log.errors.size(), 2u);
  EXPECT_TRUE(log.errors[0].ends_with("did you mean \"templates/yarn\"?")) << log.errors[0];
  EXPECT_TRUE(log.errors[1].ends_with("did you mean \"sway\"?")) << log.errors[1];
  EXPECT_EQ(content.Names(), (std::vector<std::string>{"lamp", "levels/wool/templates/yarn", "levels/wool",
                                                       "templates/ball", "templates/yarn"}));
}

TEST_F(Contents, MistakesAreNamedWithTheirPlaceAndTheNearestRightName) {
  struct Case {
    const char* json;
    const char* error;
  };
  for (
      const Case& c :
      {Case{R"("Setings": {})", R"(A: no component or key "Setings"; did you mean "Settings"?)"},
       {R"("nmae": "B")", R"(A: no component or key "nmae"; did you mean "name"?)"},
       {R"("at": 3)", R"(A > at: expected [x, y] or [x, y, z], got 3)"},
       {R"("rotation": 1e300)", R"(A > rotation: expected a number, got 1.0000000000000001e+300)"},
       {R"("at": [1e300, 0])", R"(A > at: expected [x, y] or [x, y, z], got [1.0000000000000001e+300,0])"},
       {R"("layer": "Objekt")", R"(A > layer: no layer "Objekt"; did you mean "Object"?)"},
       {R"("tag": "Targte")", R"(A > tag: no tag "Targte"; did you mean "Target"?)"},
       {R"("use": "lapm")", R"(A > use: no template "lapm"; did you mean "lamp"?)"},
       {R"("Settings": { "sise": 1 })", R"(Settings "A": no setting "sise"; did you mean "size"?)"},
       {R"("Settings": { "size": "wide" })", R"(Settings "A" > size: expected a number, got "wide")"},
       {R"("Settings": { "count": 1.5 })", R"(Settings "A" > count: expected a whole number, got 1.5)"},
       {R"("Settings": { "mode": "Fsat" })", R"(Settings "A" > mode: no choice "Fsat"; did you mean "Fast"?)"},
       {R"("Settings": { "shared": [1, "2"] })", R"(Settings "A" > shared[1]: expected a whole number, got "2")"},
       {R"("Settings": { "groups": [ { "wieght": 1 } ] })",
        R"(Settings "A" > groups[0]: no setting "wieght"; did you mean "weight"?)"},
       {R"("Settings": { "latch": "Swich" })", R"(Settings "A" > latch: no object "Swich"; did you mean "Switch"?)"},
       {R"("Settings": { "latch": "L1/Swich" })",
        R"(Settings "A" > latch: no object "L1/Swich"; did you mean "L1/Switch"?)"},
       {R"("Settings": { "latch": "Lantern/Switch" })",
        R"(Settings "A" > latch: no object "Lantern/Switch"; did you mean "L1/Switch"?)"},
       {R"("Settings": { "layer": "Objekt" })", R"(Settings "A" > layer: no layer "Objekt"; did you mean "Object"?)"},
       {R"("Settings": { "latch": "A" })", R"(Settings "A" > latch: "A" has no Latch)"},
       {R"("Settings": { "latch": "Switch" })",
        R"(Settings "A" > latch: "Switch" is the name of 2 objects: write a path, such as "A/L1/Switch")"},
       {R"("Settings": { "latch": "L2/Switch" })", nullptr},
       {R"("Settings": { "event": [ { "on": "L1/Switch", "call": "Pul" } ] })",
        R"(Settings "A" > event[0] > call: no operation "Pul"; did you mean "Pull"?)"},
       {R"("Settings": { "event": [ { "on": "L1/Switch", "cal": "Pull" } ] })",
        R"(Settings "A" > event[0]: expected { "on": "an object", "call": "an operation" }, got {"cal":"Pull","on":"L1/Switch"})"},
       {R"("Settings": { "event": [ { "on": "A", "call": {} } ] })",
        R"(Settings "A" > event[0]: expected { "on": "an object", "call": "an operation" }, got {"call":{},"on":"A"})"},
       {R"("Settings": { "day": "soon" })", R"(Settings "A" > day: expected a date such as "2026-12-31", got "soon")"},
       {R"("Settings": { "color": "tomto" })",
        R"(Settings "A" > color: expected an ink such as "tomato-l", "#d8583f" or [r, g, b, a], got "tomto")"},
       {R"("Settings": { "gradient": [[0, "ink"], [0, "milk"]] })",
        R"(Settings "A" > gradient: t has to rise from key to key)"},
       {R"("Settings": { "gradient": ["ink"] })", R"(Settings "A" > gradient: expected [t, ink], got "ink")"},
       {R"("change": { "Switch": {} })", R"(A: no object "Switch"; did you mean "L1/Switch"?)"},
       {R"("change": { "L1/Swich": {} })", R"(A: no object "L1/Swich"; did you mean "L1/Switch"?)"}}) {
    SCOPED_TRACE(c.json);
    log.errors.clear();
    Load(
        "{ \"name\": \"A\", \"children\": [ { \"use\": \"lamp\", \"name\": \"L1\" }, { \"use\": \"lamp\", \"name\": "
        "\"L2\" } ],\n" +
        std::string(c.json) + "\n}");
    if (c.error) EXPECT_EQ(log.errors, std::vector<std::string>{"scene.json:2: " + std::string(c.error)});
    else EXPECT_EQ(log.errors, std::vector<std::string>{});
  }
}

TEST_F(Contents, AListKeepsItsGapsButNoWrongNames) {
  SceneObject* scene = Load(R"({ "name": "A", "Settings": { "groups": [ { "members": [null, "B", "A"] } ] } })");
  EXPECT_EQ(scene->Get<Settings>()->groups[0].members, (std::vector<Ref<SceneObject>>{nullptr, scene}));
  EXPECT_EQ(log.errors.size(), 1u);
}

TEST_F(Contents, AListMayNameAParentForAllBelowIt) {
  SceneObject* scene = Load(R"({ "name": "A", "Settings": { "latches": ["Row", "Last", "Empty"], "latch": "Row" },
    "children": [
      { "name": "Row", "children": [{ "name": "1", "Latch": {} }, { "name": "Gap", "children": [{ "name": "2", "Latch": {} }] }] },
      { "name": "Last", "Latch": {}, "children": [{ "name": "Its Own", "Latch": {} }] }, { "name": "Empty" } ] })");
  std::string names;
  for (const Latch* latch : scene->Get<Settings>()->latches) names += latch->object().name + " ";
  EXPECT_EQ(names, "1 2 Last ");
  EXPECT_EQ(log.errors, (std::vector<std::string>{R"(scene.json:1: Settings "A" > latches[2]: "Empty" has no Latch)",
                                                  R"(scene.json:1: Settings "A" > latch: "Row" has no Latch)"}));
}

TEST_F(Contents, BrokenJsonIsNamedWithItsLine) {
  EXPECT_EQ(Load("{\n\"at\": [1, 2\n}"), nullptr);
  EXPECT_EQ(log.errors, std::vector<std::string>{"scene.json:3: Missing ',' or ']' in array declaration"});
}

TEST_F(Contents, ATemplateThatContainsItselfIsAnError) {
  folder.Write("egg.json", R"({ "name": "Egg", "children": [ { "use": "egg", "name": "Hen" } ] })");
  content.GetTemplate("egg");
  EXPECT_EQ(log.errors,
            std::vector<std::string>{R"(egg.json:1: Egg > Hen > use: template "egg" is broken, or contains itself)"});
}

TEST_F(Contents, TheWayLeadsThroughTheObjectsAbove) {
  Load(R"({ "name": "Cupboard", "children": [
    { "name": "Top",
      "Hatch": { "openDistance": "wide" } } ] })");
  EXPECT_EQ(log.errors, std::vector<std::string>{
                            R"(scene.json:3: Cupboard > Hatch "Top" > openDistance: expected a number, got "wide")"});
}

// A lamp with a dimmer, for operations with and without arguments.
class Dimmer : public Component {
 public:
  float light = 0;
  BoundEvent<float> changed;
  SETTINGS(Component, light, changed)
  OPERATIONS(Component, SetLight, Dim)
  void SetLight(float value) {
    light = value;
    changed(value);
  }
  void Dim(float by = 0.25f) { SetLight(light - by); }
};
REGISTER_COMPONENT(Dimmer)

TEST_F(Contents, EventsCallWhatContentHasBoundToThem) {
  SceneObject* scene = Load(R"({ "children": [
    { "name": "One", "Dimmer": { "changed": [ { "on": "Two", "call": "SetLight" } ] } },
    { "name": "Two", "Dimmer": { "light": 1, "changed": [ { "on": "Three", "call": "SetLight", "with": 0.5 } ] } },
    { "name": "Three", "Dimmer": {} } ] })");
  EXPECT_EQ(log.errors, std::vector<std::string>{});
  auto light = [&](int i) { return scene->Children()[i]->Get<Dimmer>()->light; };
  scene->Children()[0]->Get<Dimmer>()->Call("SetLight", 0.75f);
  EXPECT_EQ(light(1), 0.75f);
  EXPECT_EQ(light(2), 0.5f);
  scene->Children()[2]->Get<Dimmer>()->Call("Dim");
  EXPECT_EQ(light(2), 0.25f);
  scene->Children()[2]->Get<Dimmer>()->Call("SetLight");
  scene->Children()[2]->Get<Dimmer>()->Call("SetLight", "dark");
  EXPECT_EQ(log.errors, (std::vector<std::string>{"Dimmer \"Three\" in SetLight: it lacks its argument, a number",
                                                  "Dimmer \"Three\" in SetLight: its argument is not a number"}));
}

TEST_F(Contents, OperationsAreCalledByName) {
  SceneObject* scene = Load(R"({ "Hatch": {} })");
  EXPECT_TRUE(scene->Get<Hatch>()->Call("Open"));
  EXPECT_TRUE(scene->Get<Hatch>()->IsOpen());
  EXPECT_FALSE(scene->Get<Hatch>()->Call("Opne"));
  EXPECT_EQ(log.errors, std::vector<std::string>{R"(Hatch "": no operation "Opne"; did you mean "Open"?)"});
}

TEST_F(Contents, WhatIsNoFileOrTooDeepIsNamed) {
  std::filesystem::create_directory(folder.path + "/box.json");
  folder.Write("deep.json", "{ \"children\":\n" + std::string(5000, '[') + "}");
  EXPECT_FALSE(content.GetTemplate("box"));
  EXPECT_FALSE(content.GetTemplate("deep"));
  EXPECT_EQ(log.errors,
            (std::vector<std::string>{"box.json: this is no ordinary file", "deep.json:2: this is nested too deep"}));
}

TEST_F(Contents, ANameMayBeLongerThanAnyFiles) {
  const std::string name(300, 'x');
  Load(R"({ "use": ")" + name + R"(", "SpriteRenderer": { "sprite": ")" + name + R"(" }, "AudioSource": { "clip": ")" +
       name + R"(" }, "Animator": { "controller": ")" + name + R"(" } })");
  EXPECT_EQ(log.errors.size(), 4u);
  EXPECT_EQ(content.texts->Find(name, "hello"), std::nullopt);
}

class Unknown : public Component {};  // nobody registered it

TEST_F(Contents, AClassWithoutRegistrationIsNamed) {
  try {
    NewObject("A")->Add<Unknown>();
    FAIL();
  } catch (const std::exception& error) { EXPECT_STREQ(error.what(), "Unknown lacks its REGISTER_COMPONENT"); }
}

}  // namespace
