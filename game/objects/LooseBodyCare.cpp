#include "game/objects/LooseBodyCare.h"

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Camera.h"
#include "game/audio/ObjectSFX.h"
#include "game/helpers/Framing.h"
#include "game/objects/DragObjectBase.h"

constexpr float kReturnSpeed = 5;  // units per second

void LooseBodyCare::Step() {
  ReturnFromOffscreen();
  if (!m_thing.rigidbody || !m_thing.rigidbody->IsSimulated()) return;
  RigidbodyRunawayPrevention();
  if (m_thing.doAntiJitter) DoAntiJitter();
}

void LooseBodyCare::BodyFreed() {
  m_holdsStill = false;
  m_jitterSamples = {};
}

// ---- Room among others

static Vec2 GetOverlapsAwayVector(const DragObjectBase& thing, const std::vector<Collider*>& overlaps) {
  Vec2 middle;
  for (Collider* overlap : overlaps) middle += overlap->WorldBounds().centre.xy() * (1.0f / overlaps.size());
  Vec2 away = Unit(thing.collider->WorldBounds().centre.xy() - middle);
  if (thing.lockAxis == DragAxis::X) away.y = 0;
  if (thing.lockAxis == DragAxis::Y) away.x = 0;
  return Unit(away);
}

// Shows what was in the way.
static void Wobble(const std::vector<Ref<DragObjectBase>>& things) {
  for (DragObjectBase* thing : things) {
    if (!thing || !thing->IsAtRest()) continue;
    TheTweens.TurnBy(thing->object(), 9, 0.7f, {.ease = Ease::Punch});
    if (thing->objectSFX) thing->objectSFX->Collide();
  }
}

static Routine MoveAwayFromOverlap(Ref<DragObjectBase> thing) {
  struct SimulatedAtTheEnd {  // also when this is cut short
    Ref<Rigidbody> body;
    ~SimulatedAtTheEnd() {
      if (body) body->SetSimulated(true);
    }
  } atTheEnd{thing->rigidbody};
  const LayerMask others = LayerMask::Of({"Object"});
  std::vector<Ref<DragObjectBase>> inTheWay;
  for (const Collider* overlap : thing->GetOverlaps(others))
    if (auto* other = overlap->object().GetInParents<DragObjectBase>()) inTheWay.push_back(other);
  float amount = 0;
  for (auto overlaps = thing->GetOverlaps(others); !overlaps.empty(); overlaps = thing->GetOverlaps(others)) {
    amount += TheClock.frame * thing->dropSpeed;
    Vec2 away = GetOverlapsAwayVector(*thing, overlaps);
    if (Same(away, {}) || thing->isBeingHeld) break;
    if (thing->rigidbody) thing->rigidbody->SetSimulated(false);
    thing->object().SetPosition(thing->object().Position() + Vec3(away * amount));
    co_await NextFrame();
  }
  Wobble(inTheWay);
}

void LooseBodyCare::FindRoom() {
  if (m_thing.Placed()) return;
  if (m_thing.preventObjOverlap) {
    if (!m_movingAwayFromOverlap.IsRunning() && !m_thing.GetObjectOverlaps().empty())
      m_movingAwayFromOverlap = MoveAwayFromOverlap(&m_thing).RunOn(m_thing);
  } else if (m_thing.attemptFitInSmallSpace) {
    AttemptToFit();
  }
}

// Dropped between walls it needs room for its size, upright or lying.
void LooseBodyCare::AttemptToFit() {
  std::vector<Collider*> overlaps = m_thing.GetOverlaps(LayerMask::Of({"Background"}));
  std::erase_if(overlaps, [](Collider* overlap) { return overlap->object().tag == "Object"; });
  if (overlaps.size() < 3) return;
  Rect room{{-1e9f, -1e9f}, {1e9f, 1e9f}};
  for (Collider* overlap : overlaps) room = Common(room, overlap->WorldBounds().Flat());
  Vec2 free{std::abs(room.Size().x), std::abs(room.Size().y)}, size = m_thing.collider->WorldBounds().Size().xy();
  if ((free.x > size.x && free.y > size.y) || (free.y > size.x && free.x > size.y)) return;
  if (m_thing.returnToPickupPosOnFailure) {
    const float seconds = m_thing.fitFailureReturnSpeed;
    const bool tookInput = m_thing.TakesInput();
    m_thing.SetInteractable(false);
    TheTweens.TurnTo(m_thing.object(), m_thing.initialObjectRot, seconds, {.ease = Ease::OutCubic});
    m_thing.MoveObjectToPosition(m_thing.initialObjectPos, seconds, Ease::OutCubic);
    // Not at the movement's own end, which never comes when something catches it on its way.
    TheTweens.Call(seconds, {&m_thing, [this, tookInput] { m_thing.SetInteractable(tookInput); }});
  } else {
    auto mayOnlySlide = [this] {
      if (m_thing.rigidbody) m_thing.rigidbody->SetConstraints(FreezeRotation);
    };
    TheTweens.Call(m_thing.noCollideZoneTimeout, {&m_thing, mayOnlySlide});
  }
}

// ---- Back into view

// How far it is off screen where it may not stay. What falls comes down from above by itself.
Vec2 LooseBodyCare::WayAstray() const {
  if (m_thing.allowOffscreen) return {};
  Vec2 now = m_thing.object().Position().xy();
  Rect room = Helpers::WorldScreenBounds().Flat().Grown(-std::max(m_thing.minimumDistanceFromScreenEdge, 0.0f));
  const Rigidbody* body = m_thing.rigidbody;
  bool falls = body && body->IsSimulated() && body->BodyType() == BodyType::Dynamic && body->GravityScale() > 0;
  if (falls) room.max.y = std::max(room.max.y, now.y);
  bool mayStay = room.Contains(now) || (m_thing.dragBounds && m_thing.dragBounds->Contains(now));
  return mayStay ? Vec2() : now - Vec2{Clamp(now.x, room.min.x, room.max.x), Clamp(now.y, room.min.y, room.max.y)};
}

void LooseBodyCare::ReturnFromOffscreen() {
  if (Same(WayAstray(), {})) return;
  SceneObject& object = m_thing.object();
  const Vec3 now = object.Position(), place = m_thing.objectPos;
  const Vec3 to(m_thing.lockAxis == DragAxis::Y ? place.x : 0, m_thing.lockAxis == DragAxis::X ? place.y : 0, now.z);
  m_thing.SetCollisionLayer(m_thing.offscreenLayer);
  object.SetPosition(MoveTowards(now, to, kReturnSpeed * TheClock.frame));
}

// Flung away, or leaving faster than it is brought back, it returns at the nearest of its points, or falls into view
// from above.
void LooseBodyCare::RigidbodyRunawayPrevention() {
  constexpr float tooFast = 40;
  Vec3 now = m_thing.object().Position();
  const Camera* camera = Camera::Main();
  if (!camera || !Helpers::PointIsOutOfBounds(now.xy())) return;
  const Vec2 velocity = m_thing.rigidbody->Velocity();
  if (Length(velocity) <= tooFast && Vec2::Dot(velocity, Unit(WayAstray())) <= kReturnSpeed) return;
  SceneObject* nearest = nullptr;
  for (SceneObject* point : m_thing.resetPoints)
    if (point && (!nearest || Length(point->Position() - now) < Length(nearest->Position() - now))) nearest = point;
  if (nearest) {
    m_thing.object().SetPosition(Vec3(nearest->Position().xy(), now.z));
  } else {
    float quarter = std::floor(Camera::screen.x / 4), x = camera->WorldToScreen(now.xy()).x;
    float column = x < quarter ? quarter : x > 3 * quarter ? 3 * quarter : 2 * quarter;
    constexpr float pixelsAbove = 50;
    m_thing.object().SetPosition(Vec3(camera->ScreenToWorld({column, Camera::screen.y + pixelsAbove}), now.z));
  }
  m_thing.rigidbody->SetVelocity({});
  m_thing.ResetCollisionLayer();  // so that it can land
}

// ---- Squeezed between others, a body trembles: what it touches changes all the time while it stays where it is.

void LooseBodyCare::DoAntiJitter() {
  constexpr int tooManyChanges = 6;
  constexpr float standsStill = 0.15f;
  const Collider* collider = m_thing.collider;
  if (!collider || Physics::Get().Touching(*collider).empty()) m_jitterSamples = {};  // it falls or bounces
  m_jitterSamples[m_jitterSamplesIndex++ % kJitterSamples] = m_thing.rigidbody->ContactPointCount();
  int changes = 0;
  for (int i = 0; i < kJitterSamples; ++i)
    changes += m_jitterSamples[i] != m_jitterSamples[(i + kJitterSamples - 1) % kJitterSamples];
  if (changes < tooManyChanges || Length(m_thing.positionDelta()) >= standsStill) return;
  m_thing.FreezeRigidbody(true, false);
  m_holdsStill = true;
}
