#include <cmath>
#include <limits>

#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Random.h"
#include "engine/physics/CompositeCollider.h"
#include "engine/physics/RelativeJoint.h"
#include "tests/engine/physics/PhysicsScene.h"

namespace {

// Imps do anything to anybody in every one of their hooks, routines and callbacks. All that counts is that the game
// goes on, and that the sanitizers find nothing.

static ::Random s_chance;
static int s_depth = 0;

static float Number() {
  constexpr float odd[] = {0, 1e30f, 1e-20f, std::numeric_limits<float>::infinity(), NAN};
  return s_chance.Int(0, 12) ? s_chance.Float(-3, 3) : odd[s_chance.Int(0, 5)];
}
static Vec2 Point() {
  float x = Number();
  return {x, Number()};
}

class Imp : public Component {
 public:
  Ref<Imp> friendOf;
  SETTINGS(Component, friendOf)

  static void Act(int odds);

 protected:
  void Created() override { Act(10); }
  void Enabled() override {
    Act(6);
    if (s_chance.Int(0, 4) == 0) Wait();
  }
  void Started() override { Act(6); }
  void PhysicsStep() override { Act(60); }
  void Update() override { Act(60); }
  void LateUpdate() override { Act(60); }
  void Disabled() override { Act(4); }
  void Destroyed() override { Act(4); }
  void ParentChanged() override { Act(10); }
  void LayerChanged() override { Act(10); }
  void ContactBegin(const Contact&) override { Act(6); }
  void ContactEnd(const Contact&) override { Act(6); }
  void TriggerBegin(Collider& other) override {
    if (s_chance.Int(0, 6) == 0) DestroyNow(&other);
  }
  void TriggerEnd(Collider&) override { Act(6); }

 private:
  Task<int> Work() {
    Act(3);
    co_await NextFrame();
    Act(3);
    co_return 1;
  }
  Routine Wait() {
    co_await Seconds(0.1f);
    Act(2);
    co_await Work();
    co_await NextPhysicsStep();
    Act(2);
    friendOf->Act(1);
  }
};
REGISTER_COMPONENT(Imp)

static void NewImp(SceneObject& parent) {
  SceneObject& object = *NewObject("Imp", &parent);
  object.SetPosition({s_chance.Float(-4, 4), s_chance.Float(0, 6)});
  object.Add<BoxCollider>()->SetSize(Point());
  if (s_chance.Int(0, 2)) object.Add<Rigidbody>();
  if (Imp* imp = object.Add<Imp>()) imp->friendOf = parent.Get<Imp>();
}

template <class T> static void With(SceneObject& object, void (*act)(T&)) {
  if (T* found = object.Get<T>()) act(*found);
}

using Deed = void (*)(SceneObject& a, SceneObject& b);
static const Deed kDeeds[] = {
    [](SceneObject& a, SceneObject&) { DestroyNow(&a); },
    [](SceneObject& a, SceneObject&) { DestroyAtFrameEnd(&a); },
    [](SceneObject& a, SceneObject&) { a.SetActive(!a.IsActiveItself()); },
    [](SceneObject& a, SceneObject& b) { a.SetParent(&b, s_chance.Int(0, 2) ? Keep::World : Keep::Local); },
    [](SceneObject& a, SceneObject& b) { Instantiate(a, &b); },
    [](SceneObject& a, SceneObject&) { a.SetLayer(s_chance.Int(0, 13)); },
    [](SceneObject& a, SceneObject&) { a.SetLocalScale(Vec3(Point())); },
    [](SceneObject& a, SceneObject&) { a.SetLocalPosition(Vec3(Point())); },
    [](SceneObject& a, SceneObject&) { With<Imp>(a, [](Imp& imp) { imp.SetEnabled(!imp.IsEnabled()); }); },
    [](SceneObject& a, SceneObject&) { With<Component>(a, [](Component& first) { DestroyNow(&first); }); },
    [](SceneObject& a, SceneObject&) { With<Component>(a, [](Component& first) { DestroyAtFrameEnd(&first); }); },
    [](SceneObject& a, SceneObject& b) {
      TweenOptions options{.onStep = {nobody, [](float, float) { Imp::Act(20); }}};
      options.onComplete = {nobody, [] { Imp::Act(1); }};
      TheTweens.Move(a, b.Position(), s_chance.Unit(), options);
    },
    [](SceneObject& a, SceneObject&) { TheTweens.CancelAll(a); },
    [](SceneObject& a, SceneObject&) { a.Add<PolygonCollider>()->SetPaths({{Point(), Point(), Point(), Point()}}); },
    [](SceneObject& a, SceneObject&) {
      a.Add<CompositeCollider>();
      for (Collider* part : a.AllInChildren<Collider>()) part->SetUsedByComposite(s_chance.Int(0, 2));
    },
    [](SceneObject& a, SceneObject&) { With<Collider>(a, [](Collider& c) { c.SetTrigger(!c.IsTrigger()); }); },
    [](SceneObject& a, SceneObject& b) {
      RelativeJoint* joint = a.Add<RelativeJoint>();
      joint->connectedBody = b.Get<Rigidbody>();
      joint->correctionScale = Number();
    },
    [](SceneObject& a, SceneObject&) { With<Rigidbody>(a, [](Rigidbody& body) { body.MovePosition(Point()); }); },
    [](SceneObject& a, SceneObject&) {
      With<Rigidbody>(a, [](Rigidbody& body) {
        body.SetBodyType(static_cast<BodyType>(s_chance.Int(0, 3)));
        body.SetMass(Number());
        body.SetCenterOfMass(Point());
      });
    },
    [](SceneObject&, SceneObject&) { Physics::Get().Ray(Point(), Point()); },
};

void Imp::Act(int odds) {
  SceneObject* level = World::Get().FindObject("Level");
  if (s_depth > 2 || !level || s_chance.Int(0, odds)) return;
  ++s_depth;
  std::vector<SceneObject*> all = level->Tree();
  auto any = [&]() -> SceneObject& { return *all[s_chance.Int(0, static_cast<int>(all.size()))]; };
  SceneObject &a = any(), &b = any();
  if (all.size() < 40 && s_chance.Int(0, 3) == 0) NewImp(a);
  else if (&a != level) kDeeds[s_chance.Int(0, std::size(kDeeds))](a, b);
  --s_depth;
}

TEST(Mayhem, NeverEndsTheGame) {
  for (int seed = 1; seed <= 20; ++seed) {
    World world;
    Physics physics;
    LogCatcher log;  // of empty references and the like
    s_chance = ::Random(seed);
    s_depth = 0;
    for (int scene = 0; scene < 3; ++scene) {
      NewObject("Level")->Add<BoxCollider>()->SetSize({20, 1});
      for (int frame = 0; frame < 100; ++frame) {
        Imp::Act(1);
        world.Frame(1 / 60.0f);
      }
      world.ChangeScene("Next", [] {});
      world.Frame(1 / 60.0f);
    }
  }
}

}  // namespace
