/*
 * Sets the engine's physics beside direct use of Box2D on one and the same heap of shapes, once
 * for stepping falling bodies and once for finding what lies at a point. Heap works out places and
 * outlines, and EngineHeap turns them into objects and runs a first frame. The plain sides then
 * take their hulls from those colliders, so an EngineHeap has to exist before they can be built.
 */
#include <box2d/box2d.h>

#include "bench/Bench.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/Rigidbody.h"

namespace {
// A floor with 299 things on and above it: stars, boxes and round ones. 50 of them fall, most others are triggers.
struct Heap {
  static constexpr int kCount = 300, kFalling = 50;
  struct Thing {
    Vec2 at;
    std::vector<Vec2> outline;
    bool falls = false, isTrigger = false;
  };
  std::vector<Thing> things{{{0, -5.5f}, {{-20, -0.5f}, {20, -0.5f}, {20, 0.5f}, {-20, 0.5f}}}};

  Heap() {
    // A fixed seed, so that every run gets the same heap.
    Random random(1);
    while (things.size() < kCount) {
      Thing thing{{random.Float(-9, 9), random.Float(-5, 5)}, {}};
      // The size is the index of the thing being made. The floor is 0, so 1 to 50 fall.
      thing.falls = things.size() <= kFalling;
      // Of the others every fifth is solid (55, 60, up to 295), 49 in all; the remaining 200 are
      // triggers.
      thing.isTrigger = !thing.falls && things.size() % 5;
      // Those that fall start between 1 and 11. The solid ones sit around -4.9, just above the
      // floor's top at -5.
      if (thing.falls) thing.at.y += 6;
      else if (!thing.isTrigger) thing.at.y = -4.9f;
      // By index: 24 corners for a star, 4 for a box, 8 for a round one. In a star every fourth
      // corner is drawn in from 0.4 to 0.25, which gives six notches.
      int corners = things.size() % 3 == 0 ? 24 : things.size() % 3 == 1 ? 4 : 8;
      for (int i = 0; i < corners; ++i)
        thing.outline.push_back(HeadingOf(360.0f * static_cast<float>(i) / static_cast<float>(corners))
                                    .Turned({i % 4 || corners < 24 ? 0.4f : 0.25f, 0}));
      things.push_back(thing);
    }
  }
};

struct EngineHeap : Heap {
  World world;
  Physics physics;
  std::vector<PolygonCollider*> colliders;

  EngineHeap() {
    for (const Thing& thing : things) {
      SceneObject* object = NewObject("thing");
      object->SetPosition(Vec3(thing.at));
      colliders.push_back(object->Add<PolygonCollider>());
      colliders.back()->SetPaths({thing.outline});
      colliders.back()->SetTrigger(thing.isTrigger);
      if (thing.falls) object->Add<Rigidbody>();
    }
    world.Frame(1 / 60.0f);
  }
};
}  // namespace

static b2Vec2 ToSolver(Vec2 v) { return {v.x, v.y}; }

// All fall from their places again every two seconds.
static Bench s_falling("Physics: 50 bodies falling among 300 colliders", 2.5, [](Bench& bench) {
  EngineHeap heap;
  b2World plain({0, -9.81f});
  std::vector<b2Body*> bodies;
  for (int i = 0; i < Heap::kCount; ++i) {
    const Heap::Thing& thing = heap.things[i];
    b2BodyDef body;
    body.position = ToSolver(thing.at);
    body.type = thing.falls ? b2_dynamicBody : b2_staticBody;
    bodies.push_back(plain.CreateBody(&body));
    // One fixture for each hull, since the solver's polygons must be convex and a star is not.
    // CreateFixture copies the shape, so it may live on the stack.
    for (const Hull& hull : heap.colliders[i]->OwnShape()) {
      b2PolygonShape shape;
      b2Vec2 corners[Hull::kMostPoints];
      for (int c = 0; c < hull.count; ++c) corners[c] = ToSolver(hull.points[c]);
      shape.Set(corners, hull.count);
      b2FixtureDef fixture;
      fixture.shape = &shape;
      fixture.density = 1;
      fixture.friction = 0.4f;
      fixture.isSensor = thing.isTrigger;
      bodies.back()->CreateFixture(&fixture);
    }
  }
  // One counter for each side, so that both start over after the same number of their own steps.
  int engineSteps = 0, plainSteps = 0;
  bench.Compare(
      [&] {
        // 120 steps of 1/60 are two seconds. The count doesn't change within the loop, so it goes
        // through all things or none.
        for (int i = 0; i < Heap::kCount && engineSteps % 120 == 0; ++i)
          if (heap.things[i].falls) heap.colliders[i]->object().SetPosition(Vec3(heap.things[i].at));
        ++engineSteps;
        heap.world.Frame(1 / 60.0f);
      },
      [&] {
        // A body that came to rest may be asleep, and moving it doesn't wake it; it would hang in
        // the air.
        for (int i = 0; i < Heap::kCount && plainSteps % 120 == 0; ++i)
          if (heap.things[i].falls) bodies[i]->SetTransform(ToSolver(heap.things[i].at), 0), bodies[i]->SetAwake(true);
        ++plainSteps;
        plain.Step(1 / 60.0f, 8, 3);
      });
});

static Bench s_points("Physics: 1,000 points asked for, 300 colliders", 2, [](Bench& bench) {
  EngineHeap heap;
  struct Plain {
    std::vector<std::vector<Hull>> shapes;
    b2DynamicTree tree;
    Vec2 point;
    int found = 0;
    // Called for each box the tree finds. Returning true lets the search go on, and leaving at the
    // first hull counts a collider once however many of its hulls hold the point.
    bool QueryCallback(int place) {
      for (const Hull& hull : *static_cast<std::vector<Hull>*>(tree.GetUserData(place)))
        if (hull.Contains(point)) return ++found, true;
      return true;
    }
  } plain;
  // All shapes are in place before the tree gets their addresses below; a vector that still grew
  // would move them.
  for (Collider* collider : heap.colliders) plain.shapes.push_back(collider->WorldShape());
  for (int i = 0; i < Heap::kCount; ++i) {
    Rect box = heap.colliders[i]->WorldBounds().Flat();
    plain.tree.CreateProxy({ToSolver(box.min), ToSolver(box.max)}, &plain.shapes[i]);
  }
  Random random(2);
  std::vector<Vec2> points;
  for (int i = 0; i < 1000; ++i) points.push_back({random.Float(-9, 9), random.Float(-5, 5)});
  bench.Compare(
      [&] {
        std::size_t found = 0;
        for (Vec2 point : points) found += heap.physics.CollidersAt(point).size();
        Bench::Use(static_cast<float>(found));
      },
      [&] {
        for (Vec2 point : points) {
          plain.point = point;
          // A box without size, so that only boxes around the point come up.
          plain.tree.Query(&plain, {ToSolver(point), ToSolver(point)});
        }
        Bench::Use(static_cast<float>(plain.found));
      });
});
