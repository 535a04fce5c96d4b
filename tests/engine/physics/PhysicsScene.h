#pragma once
#include <gtest/gtest.h>

#include <functional>

#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/EdgeCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/Rigidbody.h"

// Counts what it hears, and can do something about it.
class Ear : public Component {
 public:
  int begins = 0, ends = 0, triggerBegins = 0, triggerEnds = 0;
  Contact last;
  std::function<void(Collider& other)> atBegin = [](Collider&) {}, atEnd = [](Collider&) {};

  // Since the last call: "2 begun, 1 ended", of triggers "1 entered, 1 left".
  std::string Heard() {
    std::string story;
    auto add = [&](int& count, const char* what) {
      if (count) story += (story.empty() ? "" : ", ") + std::to_string(count) + " " + what;
      count = 0;
    };
    add(begins, "begun"), add(ends, "ended"), add(triggerBegins, "entered"), add(triggerEnds, "left");
    return story;
  }

 protected:
  void ContactBegin(const Contact& contact) override {
    ++begins;
    last = contact;
    atBegin(*contact.other);
  }
  void ContactEnd(const Contact& contact) override {
    ++ends;
    atEnd(*contact.other);
  }
  void TriggerBegin(Collider& other) override {
    ++triggerBegins;
    atBegin(other);
  }
  void TriggerEnd(Collider&) override { ++triggerEnds; }
};

// A level with a floor whose top is at y = 0.
struct PhysicsScene : testing::Test {
  World world;
  Physics physics;
  SceneObject& level = *NewObject("Level");
  BoxCollider& floor = *NewBox("Floor", {0, -0.5f}, {40, 1});

  BoxCollider* NewBox(const char* name, Vec2 at, Vec2 size = {1, 1}) {
    BoxCollider* box = New<BoxCollider>(name, at);
    box->SetSize(size);
    return box;
  }
  template <class T> T* New(const char* name, Vec2 at) {
    SceneObject* object = NewObject(name, &level);
    object->SetLocalPosition(Vec3(at));
    return object->Add<T>();
  }
  // A box with a body and an Ear.
  struct Thing {
    SceneObject& object;
    BoxCollider& box;
    Rigidbody& body;
    Ear& ear;
  };
  Thing NewThing(const char* name, Vec2 at, Vec2 size = {1, 1}) {
    BoxCollider& box = *NewBox(name, at, size);
    return {box.object(), box, *box.object().Add<Rigidbody>(), *box.object().Add<Ear>()};
  }
  void Run(int steps) {
    while (steps-- > 0) world.Frame(1 / 60.0f);
  }
};
