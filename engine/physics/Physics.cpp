/*
 * Keeps the tree of live colliders up to date, answers queries from it and runs the step. Refresh
 * compares each collider with what was last seen of it in m_known and passes differences on to the
 * tree, the contacts and the solver. CollidersAt, Overlapping, Ray and Sweep refresh first, narrow
 * down by boxes, then measure the hulls and sort, so the order of the tree does not show. Step
 * refreshes before the solver, so that it works on the present scene, and again after it, so that
 * the contacts see where the bodies went.
 */
#include "engine/physics/Physics.h"

#include <array>
#include <limits>

#include "engine/core/Clock.h"
#include "engine/core/World.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Solver.h"

// ---- Layers

// Everything not listed meets nothing. What is held meets nothing either: it is dropped where it fits, also among
// walls.
static constexpr auto kMeeting = [] {
  std::array<LayerMask, 32> meeting{};
  auto meet = [&](LayerName a, LayerName b) {
    // Both sides are written, so LayersMeet gives the same answer whichever layer comes first.
    meeting[a] = meeting[a] | LayerMask::Of({b});
    meeting[b] = meeting[b] | LayerMask::Of({a});
  };
  constexpr LayerName kSolid[] = {"Default", "Object", "Surface", "Background"}, kWalls[] = {"Surface", "Background"};
  for (LayerName solid : kSolid)
    for (LayerName other : kSolid) meet(solid, other);
  // These meet the two walls but neither each other nor "Default" and "Object".
  for (LayerName wall : kWalls) meet("NoCollideObject", wall);
  meet("LocalCollision1", "LocalCollision2");
  return meeting;
}();

bool LayersMeet(int a, int b) { return kMeeting[a].Has(b); }

// ---- Coming and going

Physics::Physics() : m_contacts(new Contacts(*this)), m_solver(new Solver(*this)) {
  World::Get().physics = [this] { Step(); };
}

Physics::~Physics() {
  if (World::Exists()) World::Get().physics = nullptr;
  // The colliders live on, so what they know of their place in this tree is wiped.
  for (Collider* collider : m_colliders) m_solver->Remove(*collider), collider->m_known = {};
}

void Physics::Add(Collider& collider) {
  // Numbers start at 1 and rise, which is what IsEarlier sorts by.
  collider.m_known.number = ++m_lastNumber;
  m_colliders.push_back(&collider);
}

void Physics::Remove(Collider& collider) {
  std::erase(m_colliders, &collider);
  if (collider.m_known.place >= 0) m_tree.Remove(std::exchange(collider.m_known.place, -1));
  m_solver->Remove(collider);
  m_contacts->Remove(collider);  // last, since those who hear of it may ask and change anything
  collider.m_known = {};
}

void Physics::Step() {
  Refresh();
  m_solver->Step(TheClock.frame);
  Refresh(MovedBy::Solver);
  m_contacts->Update(m_solver->MetInStep());
}

// ---- Taking in what has changed

// Asking every collider costs less than walking down from all that has moved: most objects have none below.
void Physics::Refresh(MovedBy by) {
  std::vector<SceneObject*> moved = Transform::TakeMoved();
  unsigned changes = Collider::Changes();
  // This keeps queries in a row cheap: with nothing moved and no change counted, the colliders are
  // not walked at all.
  if (moved.empty() && changes == m_changesSeen) return;
  m_changesSeen = changes;
  // After the solver an empty list goes in. Nothing becomes a carrier then, but FindCarriers still
  // notes where each body is, so the next look does not take the solver's moves for the game's.
  FindCarriers(by == MovedBy::Game ? std::move(moved) : std::vector<SceneObject*>());
  for (Collider* collider : m_colliders) Look(*collider);
}

// Bodies ride along with what is above them, so all that stands there has to move at once: a level that slides in does
// not shove its own jars. Moved trees without bodies, such as a turning wall, push what they meet instead.
void Physics::FindCarriers(std::vector<SceneObject*> moved) {
  m_carriers.clear();
  std::vector<Rigidbody*> riders, others;
  // Bodies that moved since the last look fall into two groups: live dynamic ones, which ride, and
  // the rest, which would push.
  for (Rigidbody* body : m_solver->Bodies()) {
    const Affine& place = body->object().Flat();
    if (Same(place, body->m_placeSeen)) continue;
    body->m_placeSeen = place;
    (body->BodyType() == BodyType::Dynamic && body->IsLive() ? riders : others).push_back(body);
  }
  // With no rider among the moved bodies there are no carriers, and everything that moved pushes.
  if (riders.empty() || moved.empty()) return;
  std::sort(moved.begin(), moved.end());
  // Each rider marks every moved object from itself up to the root. If a level moves with a jar
  // below it, the level becomes a carrier, and a kinematic platform in the same level is then
  // marked as riding along too.
  for (Rigidbody* rider : riders)
    for (const SceneObject* above = &rider->object(); above; above = above->Parent())
      if (std::binary_search(moved.begin(), moved.end(), above)) m_carriers.push_back(above);
  std::sort(m_carriers.begin(), m_carriers.end());
  m_carriers.erase(std::unique(m_carriers.begin(), m_carriers.end()), m_carriers.end());
  for (Rigidbody* body : others) body->m_rodeAlong |= RidesAlong(body->object());
}

bool Physics::RidesAlong(const SceneObject& object) const {
  for (const SceneObject* above = &object; above && !m_carriers.empty(); above = above->Parent())
    if (std::binary_search(m_carriers.begin(), m_carriers.end(), above)) return true;
  return false;
}

void Physics::Look(Collider& collider) {
  Collider::Known& known = collider.m_known;
  const Rigidbody* body = collider.Body();
  // Body numbers start at 1, so 0 stands for no body. A body that was switched off and on has a
  // new number and counts as another one.
  const unsigned bodyNumber = body ? body->m_number : 0, bodyRules = body ? body->m_rules : 0;
  if (std::exchange(known.bodySeen, bodyNumber) != bodyNumber) ++known.age;
  if (std::exchange(known.bodyRulesSeen, bodyRules) != bodyRules) ++known.rules;
  // Both counters are raised on a change, so their sum differs when either has gone up.
  const unsigned rules = known.age + known.rules;
  bool isLive = collider.IsLive(), wasLive = known.place >= 0;
  // The result is dropped: the call is there to bring m_placeVersion and m_worldBox up to date
  // before they are read below.
  if (isLive) collider.WorldShape();
  bool hasMoved = std::exchange(known.placeSeen, collider.m_placeVersion) != collider.m_placeVersion;
  bool hasNewRules = std::exchange(known.rulesSeen, rules) != rules;
  // A move of a collider that is not live needs nothing, since coming to life adds it with its
  // present box.
  if (isLive == wasLive && !hasNewRules && !(isLive && hasMoved)) return;

  // A change of rules alone leaves the tree as it is but still reaches the contacts and the solver
  // below.
  if (!isLive && wasLive) m_tree.Remove(std::exchange(known.place, -1));
  else if (isLive && !wasLive) known.place = m_tree.Add(collider, collider.m_worldBox);
  else if (isLive && hasMoved) m_tree.Move(known.place, collider.m_worldBox);
  if (hasMoved) known.rodeAlong |= RidesAlong(collider.object());
  m_contacts->CheckAfterStep(collider);
  m_solver->FitBeforeStep(collider);
}

bool Physics::MayTouch(const Collider& a, const Collider& b) const {
  const Rigidbody *bodyOfA = a.Body(), *bodyOfB = b.Body();
  // Equal bodies also covers two colliders without any: both are null, and nothing could move them
  // together.
  if (a.m_known.place < 0 || b.m_known.place < 0 || bodyOfA == bodyOfB) return false;
  if (!LayersMeet(a.object().Layer(), b.object().Layer()) || IsIgnored(a, b)) return false;
  auto moves = [](const Rigidbody* body) { return body && body->BodyType() == BodyType::Dynamic; };
  if (moves(bodyOfA) || moves(bodyOfB)) return true;
  // Without a dynamic body, a kinematic one has to be there, and then either a trigger or its full
  // contacts. A kinematic platform against a bare wall gives nothing by default settings of
  // neither kind.
  auto notices = [&](const Rigidbody* body) {
    return body && body->IsKinematic() && (a.IsTrigger() || b.IsTrigger() || body->UsesFullKinematicContacts());
  };
  return notices(bodyOfA) || notices(bodyOfB);
}

// ---- Queries

bool Physics::IsEarlier(const Collider* a, const Collider* b) { return a->m_known.number < b->m_known.number; }

std::vector<Collider*> Physics::CollidersAt(Vec2 point, LayerMask layers) {
  Refresh();
  std::vector<Collider*> found;
  m_tree.Visit({point, point}, [&](Collider& collider) {
    if (layers.Has(collider.object().Layer()) && collider.ShapeContains(point)) found.push_back(&collider);
  });
  std::sort(found.begin(), found.end(), IsEarlier);
  return found;
}

std::vector<Collider*> Physics::Overlapping(const Collider& own, LayerMask layers) {
  Refresh();
  std::vector<Collider*> found;
  m_tree.Visit(own.WorldBounds().Flat(), [&](Collider& other) {
    if (&other != &own && layers.Has(other.object().Layer()) && AreWithin(own, other, 0)) found.push_back(&other);
  });
  std::sort(found.begin(), found.end(), IsEarlier);
  return found;
}

// The box that covers the whole way: one from 0 to 1 moved by 3 gives 0 to 4.
static Rect Along(const Rect& box, Vec2 way) { return Joined(box, {box.min + way, box.max + way}); }

static RayHit Meet(const std::vector<Hull>& shape, Vec2 direction, float length, Collider& other) {
  // A null collider marks a miss, which Cast checks for.
  RayHit nearest{nullptr, std::numeric_limits<float>::max(), {}, {}};
  for (const Hull& hull : shape)
    for (const Hull& obstacle : other.WorldShape()) {
      if (!Along(hull.Box(), direction * length).Overlaps(obstacle.Box())) continue;
      Vec2 normal;
      float way = WayUntilMeeting(hull, direction, length, obstacle, &normal);
      if (way < 0 || way >= nearest.distance) continue;
      // The hull is put where it meets the obstacle to read the point there. If they overlap, the
      // point is taken from the moving hull, which for a ray inside a shape is its start.
      Hull there = hull;
      there.Move(direction * way);
      HullGap gap = GapBetween(there, obstacle);
      nearest = {&other, way, gap.distance < 0 ? gap.onA : gap.onB, normal};
    }
  return nearest;
}

template <class Wanted>
std::vector<RayHit> Physics::Cast(const std::vector<Hull>& shape, Vec2 direction, float length, Wanted isWanted) const {
  std::vector<RayHit> hits;
  if (shape.empty()) return hits;
  direction = Unit(direction);
  // A negative length becomes 0, and an endless one is cut to kEndless so that the box for the
  // tree stays finite.
  length = Clamp(length, 0, kEndless);
  m_tree.Visit(Along(BoxOf(shape), direction * length), [&](Collider& collider) {
    if (!isWanted(collider)) return;
    if (RayHit hit = Meet(shape, direction, length, collider); hit.collider) hits.push_back(hit);
  });
  std::sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) {
    return a.distance != b.distance ? a.distance < b.distance : IsEarlier(a.collider, b.collider);
  });
  return hits;
}

std::vector<RayHit> Physics::Ray(Vec2 from, Vec2 direction, float length, LayerMask layers, const Collider* leftOut) {
  Refresh();
  return Cast({Hull::At(from)}, direction, length,
              [&](const Collider& collider) { return &collider != leftOut && layers.Has(collider.object().Layer()); });
}

std::vector<RayHit> Physics::Sweep(const Collider& own, Vec2 direction, float length, LayerMask layers) {
  Refresh();
  const Rigidbody* body = own.Body();
  return Cast(own.WorldShape(), direction, length, [&](const Collider& collider) {
    // Without the test for a null body, two colliders that both have none would count as parts of
    // one body and miss each other.
    return &collider != &own && !collider.IsTrigger() && (!body || collider.Body() != body) &&
           layers.Has(collider.object().Layer());
  });
}

// Does not refresh, so it goes by the tree as last taken in. With nothing in the way the full
// length comes back.
float Physics::WayToObstacle(const Collider& own, Vec2 direction, float length) const {
  const Rigidbody* body = own.Body();
  auto isObstacle = [&](const Collider& other) {  // what stands in it comes along
    return !other.IsTrigger() && MayTouch(own, other) && !(body && other.object().IsIn(body->object()));
  };
  std::vector<RayHit> hits = Cast(own.WorldShape(), direction, length, isObstacle);
  return hits.empty() ? length : hits[0].distance;
}

float Physics::Separation(const Collider& a, const Collider& b) {
  return GapBetween(a.WorldShape(), b.WorldShape()).distance;
}

bool Physics::AreWithin(const Collider& a, const Collider& b, float distance) {
  // The shapes are asked for before the boxes are read, for the same reason as in Look.
  const std::vector<Hull>&shapeA = a.WorldShape(), &shapeB = b.WorldShape();
  if (!a.m_worldBox.Grown(distance).Overlaps(b.m_worldBox)) return false;
  for (const Hull& ofA : shapeA)
    for (const Hull& ofB : shapeB)
      if (ofA.Box().Grown(distance).Overlaps(ofB.Box()) && GapBetween(ofA, ofB).distance <= distance) return true;
  return false;
}

// ---- Contacts

bool Physics::AreTouching(const Collider& a, const Collider& b) const { return m_contacts->AreTouching(a, b); }
std::vector<Collider*> Physics::Touching(const Collider& collider) const { return m_contacts->Touching(collider); }

bool Physics::IsIgnored(const Collider& a, const Collider& b) const { return m_ignored.Has(a, b); }

void Physics::IgnoreCollision(Collider& a, Collider& b, bool ignore) {
  if (IsIgnored(a, b) == ignore) return;
  m_ignored.Set(a, b, ignore);
  m_contacts->Cut(a, b);
  // Ignoring moves nothing, so the counters have to tell: s_changes gets Refresh past its early
  // return, and the rules make Look pass both colliders on.
  ++a.m_known.rules;
  ++b.m_known.rules;
  ++Collider::s_changes;
}
