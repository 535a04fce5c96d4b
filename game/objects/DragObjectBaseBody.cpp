// A drag object's body, what it touches, and how a loose object is kept in the level.
#include "engine/core/Clock.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidbodyState.h"
#include "engine/render/Camera.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::FreezeRigidbody(bool doFreeze, bool freezeRotationOnly) {
  if (!doFreeze) {
    ResetRigidbody();
    m_antiJitterActive = false;
    m_jitterSamples = {};
  } else if (rigidbody) {
    rigidbody->SetConstraints(freezeRotationOnly ? FreezeRotation : FreezeAll);
    rigidbody->SetGravityScale(0);
  }
}

void DragObjectBase::ResetRigidbody() {
  if (!initialRigidbodyState) return;
  if (!rigidbody) rigidbody = object().Add<Rigidbody>();
  initialRigidbodyState->SetRigidbodyInPlace(*rigidbody);
}

bool DragObjectBase::IsFrozen() const {
  return rigidbody && initialRigidbodyState && rigidbody->Constraints() != initialRigidbodyState->constraints;
}

void DragObjectBase::SetRigidbodySimulated(bool simulated) {
  if (!rigidbody) return;
  rigidbody->SetSimulated(simulated);
  if (collider) collider->SetEnabled(simulated);
}

void DragObjectBase::SetObjectPhysicsActive(bool active) {
  SetRigidbodySimulated(active);
  FreezeRigidbody(!active, false);
}

void DragObjectBase::RemoveAngularForces() {
  if (!rigidbody) return;
  rigidbody->SetInertia(100);
  rigidbody->SetAngularVelocity(0);
  rigidbody->SetVelocity({});
}

void DragObjectBase::DestroyRigidbody() {
  if (rigidbody) DestroyNow(rigidbody);
}

// ---- Contacts. One that is heard keeps others silent for a moment.

void DragObjectBase::ReadyToCollideLater() {
  constexpr float pause = 0.75f;
  TheTweens.Call(pause, {this, [this] { m_readyToCollide = true; }});
}

void DragObjectBase::ContactBegin(const Contact& contact) {
  if (!m_readyToCollide || !contact.other) return;
  int layer = contact.other->object().Layer();
  if (layer == LayerNamed("Surface")) {
    OnSurfaceCollision(*contact.other);
    GameEventManager::AddGameEvent<GameEvent_ObjectSurfaceCollision>({.LevelObject = this, .Collision = &contact});
  }
  if (dropType == DropType::Physics && isDropping) DropCompleted();
  if (m_antiJitterActive && layer == LayerNamed("Object")) FreezeRigidbody(false, false);
  if (objectSFX && DoCollisionSFX()) objectSFX->Collide();
  m_readyToCollide = false;
  ReadyToCollideLater();
}

// What held a trembling body between others may be gone.
void DragObjectBase::ContactEnd(const Contact&) {
  if (m_antiJitterActive && !Placed()) FreezeRigidbody(false, false);
}

// ---- A loose object

void DragObjectBase::LookAfterLooseObject() {
  if (isDropping && dropType == DropType::Physics && !MovesByItself()) DropCompleted();  // it will touch nothing more
  ReturnFromOffscreen();
  if (maskInsideAreas) SetMaskVisibility();
  if (!rigidbody || !rigidbody->IsSimulated()) return;
  RigidbodyRunawayPrevention();
  if (doAntiJitter) DoAntiJitter();
}

constexpr float kReturnSpeed = 5;  // units per second

bool DragObjectBase::MovesByItself() const {
  constexpr int inPlace = FreezeX | FreezeY;
  return rigidbody && rigidbody->BodyType() == BodyType::Dynamic && rigidbody->GravityScale() != 0 &&
         (rigidbody->Constraints() & inPlace) != inPlace;
}

// How far it is off screen where it may not stay. What falls comes down from above by itself.
Vec2 DragObjectBase::WayAstray() const {
  if (allowOffscreen) return {};
  Vec2 now = object().Position().xy();
  Rect room = Helpers::WorldScreenBounds().Flat().Grown(-std::max(minimumDistanceFromScreenEdge, 0.0f));
  bool falls = rigidbody && rigidbody->IsSimulated() && rigidbody->BodyType() == BodyType::Dynamic &&
               rigidbody->GravityScale() > 0;
  if (falls) room.max.y = std::max(room.max.y, now.y);
  bool mayStay = room.Contains(now) || (dragBounds && dragBounds->Contains(now));
  return mayStay ? Vec2() : now - Vec2{Clamp(now.x, room.min.x, room.max.x), Clamp(now.y, room.min.y, room.max.y)};
}

void DragObjectBase::ReturnFromOffscreen() {
  if (Same(WayAstray(), {})) return;
  Vec3 now = object().Position();
  Vec3 to(lockAxis == DragAxis::Y ? objectPos.x : 0, lockAxis == DragAxis::X ? objectPos.y : 0, now.z);
  SetCollisionLayer(offscreenLayer);
  object().SetPosition(MoveTowards(now, to, kReturnSpeed * TheClock.frame));
}

// Flung away, or leaving faster than it is brought back, it returns at the nearest of its points, or falls into view
// from above.
void DragObjectBase::RigidbodyRunawayPrevention() {
  constexpr float tooFast = 40;
  Vec3 now = object().Position();
  const Camera* camera = Camera::Main();
  if (!camera || !Helpers::PointIsOutOfBounds(now.xy())) return;
  const Vec2 velocity = rigidbody->Velocity();
  if (Length(velocity) <= tooFast && Vec2::Dot(velocity, Unit(WayAstray())) <= kReturnSpeed) return;
  SceneObject* nearest = nullptr;
  for (SceneObject* point : resetPoints)
    if (point && (!nearest || Length(point->Position() - now) < Length(nearest->Position() - now))) nearest = point;
  if (nearest) {
    object().SetPosition(Vec3(nearest->Position().xy(), now.z));
  } else {
    float quarter = std::floor(Camera::screen.x / 4), x = camera->WorldToScreen(now.xy()).x;
    float column = x < quarter ? quarter : x > 3 * quarter ? 3 * quarter : 2 * quarter;
    constexpr float pixelsAbove = 50;
    object().SetPosition(Vec3(camera->ScreenToWorld({column, Camera::screen.y + pixelsAbove}), now.z));
  }
  rigidbody->SetVelocity({});
  ResetCollisionLayer();  // so that it can land
}

// Squeezed between others, a body trembles: what it touches changes all the time while it stays where it is.
void DragObjectBase::DoAntiJitter() {
  constexpr int tooManyChanges = 6;
  constexpr float standsStill = 0.15f;
  if (!collider || Physics::Get().Touching(*collider).empty()) m_jitterSamples = {};  // it falls or bounces
  m_jitterSamples[m_jitterSamplesIndex++ % kJitterSamples] = rigidbody->ContactPointCount();
  int changes = 0;
  for (int i = 0; i < kJitterSamples; ++i)
    changes += m_jitterSamples[i] != m_jitterSamples[(i + kJitterSamples - 1) % kJitterSamples];
  if (changes < tooManyChanges || Length((objectPos - prevObjectPos).xy()) >= standsStill) return;
  FreezeRigidbody(true, false);
  m_antiJitterActive = true;
}
