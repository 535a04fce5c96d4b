#pragma once
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/EdgeCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/Rigidbody.h"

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
  void Run(int steps) {
    while (steps-- > 0) world.Frame(1 / 60.0f);
  }
};
