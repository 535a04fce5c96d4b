// The solver's side of colliders. Scenery gets a body of its own there.
#include <box2d/box2d.h>

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Solver.h"
#include "engine/physics/SolverParts.h"

void Solver::DropShape(Collider& collider) {
  SolidShape* shape = std::exchange(collider.m_solid, nullptr);
  if (!shape) return;
  if (shape->isScenery) {
    m_world->DestroyBody(shape->on);
  } else {
    for (b2Fixture* fixture : shape->fixtures) shape->on->DestroyFixture(fixture);
    reinterpret_cast<Rigidbody*>(shape->on->GetUserData().pointer)->m_isChanged = true;  // its mass was reset
  }
  // StopGliding reads m_solid of whatever is in this list, so a collider must leave it together
  // with its shape.
  std::erase(m_gliding, &collider);
  delete shape;
}

// Brings the solver in line with the collider in a fixed order: drop what no longer fits, create,
// move, then fit the fixtures. A collider whose Rigidbody has no solver body yet counts as not
// solid.
void Solver::Fit(Collider& collider, float seconds) {
  collider.m_known.isToFit = false;
  bool rodeAlong = std::exchange(collider.m_known.rodeAlong, false);
  Rigidbody* body = collider.Body();
  b2Body* host = body && body->m_solid ? body->m_solid->body : nullptr;
  bool isSolid = collider.IsLive() && !collider.IsTrigger() && (host || !body);
  SolidShape* shape = collider.m_solid;
  // A shape can't change bodies. When a piece of scenery gains a Rigidbody, `on` differs from
  // `host`, so the shape is dropped here and made anew below, where `shape` gets its new value.
  if (shape && (!isSolid || (host ? shape->on != host : !shape->isScenery))) DropShape(collider);
  if (!isSolid) return;

  Pose now = Pose::Of((body ? body->object() : collider.object()).Flat());
  if (!collider.m_solid) {
    shape = collider.m_solid = new SolidShape{.on = host, .isScenery = !host, .last = now};
    if (!host) {
      b2BodyDef standIn;
      standIn.position = ToSolver(now.at);
      standIn.angle = now.angle;
      shape->on = m_world->CreateBody(&standIn);
    }
  }
  // Zero seconds make Glide jump instead of push.
  if (shape->isScenery && !(now == shape->last)) Glide(collider, now, rodeAlong ? 0 : seconds);
  MakeFixtures(collider, now);
}

void Jump(b2Body& body, const Pose& to) {
  // Moving a body wakes none of its neighbours, so something asleep on top would hang in the air.
  // They are woken while the old contacts still list them.
  for (b2ContactEdge* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
  body.SetTransform(ToSolver(to.at), to.angle);
  body.SetAwake(true);
}

// Scenery that moves a little does so during the step, and pushes what is in its way.
void Solver::Glide(Collider& collider, const Pose& now, float seconds) {
  SolidShape& shape = *collider.m_solid;
  Vec2 way = now.at - shape.last.at;
  bool pushes = seconds > 0 && Length(way) < kLongestGlide;
  if (pushes) {
    if (shape.on->GetType() == b2_staticBody) {
      shape.on->SetType(b2_kinematicBody);
      m_gliding.push_back(&collider);
    }
    // The speed is chosen so that one step covers the whole way: 0.1 units in 0.02 seconds make 5
    // units a second.
    shape.on->SetLinearVelocity(ToSolver(way * (1 / seconds)));
    shape.on->SetAngularVelocity(ShorterRadians(now.angle - shape.last.angle) / seconds);
    shape.stepsStill = 0;
  } else {
    Jump(*shape.on, now);
    // Zero makes MakeFixtures, which Fit calls next, filter again and wake what is near the new
    // place.
    shape.filteredAt = 0;
  }
  shape.last = now;
}

void Solver::StopGliding() {
  std::erase_if(m_gliding, [](Collider* collider) {
    SolidShape& shape = *collider->m_solid;
    // The exact pose replaces what the step has summed up, and without speed the body stays there
    // if the next step brings no move.
    shape.on->SetTransform(ToSolver(shape.last.at), shape.last.angle);
    shape.on->SetLinearVelocity({0, 0});
    shape.on->SetAngularVelocity(0);
    // Glide sets the count back to 0, so the eleventh call after the last glide makes the body
    // static. Changing the type discards its contacts, which a short pause should not cost.
    if (++shape.stepsStill <= 10) return false;
    shape.on->SetType(b2_staticBody);
    return true;
  });
}

// Filled by hand, since the library's own way ends the program over thin shapes. False for one that is scaled to
// nothing.
static bool ToSolver(const Hull& hull, b2PolygonShape& shape) {
  shape.m_count = hull.count;
  shape.m_radius = std::max(hull.radius, b2_polygonRadius);
  shape.m_centroid = {0, 0};
  for (int i = 0; i < hull.count; ++i) {
    Vec2 edge = hull.points[(i + 1) % hull.count] - hull.points[i];
    float length = std::sqrt(Vec2::Dot(edge, edge));
    // Put this way round, the test also refuses a length that is not a number, and it keeps the
    // division below from zero.
    if (!(length > 1e-4f)) return false;
    shape.m_vertices[i] = ToSolver(hull.points[i]);
    // Points outwards if the corners run counter-clockwise: a bottom edge along (1, 0) gives (0,
    // -1).
    shape.m_normals[i] = ToSolver(Vec2{edge.y, -edge.x} * (1 / length));
    shape.m_centroid += (1.0f / static_cast<float>(hull.count)) * shape.m_vertices[i];
  }
  return true;
}

static bool HaveMovedApart(const Affine& a, const Affine& b) {
  constexpr float tolerance = 1e-4f;  // turning with the body changes the last digits
  return Length(a.x - b.x) > tolerance || Length(a.y - b.y) > tolerance || Length(a.at - b.at) > tolerance;
}

void Solver::MakeFixtures(Collider& collider, const Pose& body) {
  SolidShape& shape = *collider.m_solid;
  // The collider as seen from its body. While both move together this stays the same, and the
  // fixtures are kept.
  Affine place = body.Place().Inverse() * collider.object().Flat();
  const std::vector<Hull>& hulls = collider.OwnShape();
  if (shape.fittedVersion != collider.m_shapeVersion || HaveMovedApart(place, shape.fittedAt)) {
    for (b2Fixture* fixture : std::exchange(shape.fixtures, {})) shape.on->DestroyFixture(fixture);
    Rigidbody* owner = collider.Body();
    SurfaceMaterial material = owner ? owner->SharedMaterial() : SurfaceMaterial();
    for (const Hull& hull : hulls) {
      Hull placed = hull.Placed(place);
      b2CircleShape circle;
      b2PolygonShape polygon;
      circle.m_p = ToSolver(placed.points[0]);
      circle.m_radius = placed.radius;
      bool isCircle = placed.count == 1;
      // The condition also fills `polygon`. Circles no larger than the solver's slop and hulls
      // with a vanishing edge get no fixture, while the collider's other hulls still do.
      if (isCircle ? !(placed.radius > b2_linearSlop) : !ToSolver(placed, polygon)) continue;
      b2FixtureDef fixture;
      fixture.shape = isCircle ? static_cast<b2Shape*>(&circle) : &polygon;
      fixture.friction = material.friction;
      fixture.restitution = material.bounce;
      fixture.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
      // The solver clones the shape, so the local circle and polygon may end here.
      shape.fixtures.push_back(shape.on->CreateFixture(&fixture));
    }
    shape.fittedAt = place;
    shape.fittedVersion = collider.m_shapeVersion;
    shape.filteredAt = 0;
    if (owner) owner->m_isChanged = true;  // every change of fixtures resets the solver's mass
  }
  // Adding 1 keeps a filter for rulesSeen 0 apart from the 0 that means not filtered yet.
  unsigned filter = 1 + collider.m_known.rulesSeen;
  if (std::exchange(shape.filteredAt, filter) == filter) return;
  for (b2Fixture* fixture : shape.fixtures) fixture->Refilter();
  m_physics.m_tree.Visit(collider.m_worldBox, [](Collider& near) {
    if (near.m_solid) near.m_solid->on->SetAwake(true);
  });
}
