/*
 * Lets a dropped ball fall and bounce, with less speed each time, until it rests on the surface
 * below. OnLateDrop measures the drop and starts BounceRoutine, which calls Bouncing once per
 * physics step to switch between falling and rising. A landing goes through BounceBack, whether
 * Bouncing or a contact notices it. Picking the ball up stops the routine and resets speeds and
 * count for the next drop.
 */
#include "game/mechanics/falling/BouncingBallObject.h"

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Maths.h"

REGISTER_COMPONENT(BouncingBallObject)

void BouncingBallObject::Started() {
  DragObjectBase::Started();
  m_bounceReduction = m_bounceVelocity = maximumNumberOfBounces;
  // What each landing takes from the speed, which starts at maximumNumberOfBounces. With 12 and 3
  // bounces it is 4: the rises begin at 12 and 8, and the third landing leaves 0 and ends it. With
  // 0 bounces a single landing takes everything, and nothing is divided by 0.
  m_bounceFriction = numberOfBounces > 0 ? maximumNumberOfBounces / numberOfBounces : maximumNumberOfBounces;
  if (bounceOnStart) DropOnceLevelIsIn();
}

// Until then the level is still moved about.
Routine BouncingBallObject::DropOnceLevelIsIn() {
  co_await Until([] { return LevelInterface::Active() && LevelInterface::Active()->TransitionInCompleted(); });
  // Once the hand has had the ball, it is not put back to startHeight.
  if (wasInteractedWith) co_return;
  object().SetPosition({object().Position().x, startHeight});
  DropObject(true);
}

// ---- Let go, and taken again

void BouncingBallObject::DropObject(bool) { DragObjectBase::DropObject(!Bounces()); }

bool BouncingBallObject::OnDrop() {
  if (!disableBounce) dropType = Bounces() ? DropType::None : DropType::Bounce;  // it moves by itself, or as others do
  return DragObjectBase::OnDrop();
}

void BouncingBallObject::OnLateDrop() {
  if (!Bounces()) return;
  m_dropHeight = GetDistanceToSurfaceBelow();
  // A distance of 0 also stands for no surface at all, and then there is nothing to bounce on.
  if (m_dropHeight <= 0) return;
  // A ball at 5 over a surface at 1 has a drop height of 4. With a half height of 0.5, its
  // position then moves between 1.5 and 5.
  m_surfacePosY = object().Position().y - m_dropHeight;
  m_bounceRoutine.Stop();
  m_bounceRoutine = BounceRoutine();
}

void BouncingBallObject::OnPickup() {
  DragObjectBase::OnPickup();
  if (disableBounce) return;
  // CancelBounce leaves the count alone. With the old count, the next drop could end after its
  // first step.
  m_numBouncesOccured = 0;
  CancelBounce();
}

void BouncingBallObject::CancelBounce() {
  m_bounceRoutine.Stop();
  SetBallState(BallState::Inactive);
  SetDropType(DropType::None);
  m_gravityReduction = 0;
  m_bounceReduction = m_bounceVelocity = maximumNumberOfBounces;
}

void BouncingBallObject::BounceComplete() {
  CancelBounce();
  SetObjectOnSurface();
}

// ---- Bouncing, in steps of physics, so that it is the same at any number of frames

Routine BouncingBallObject::BounceRoutine() {
  SetBallState(BallState::Fall);
  const float spin = TheWhim.Float(-ballSpinSpeed, ballSpinSpeed) * Helpers::PosOrNeg(TheWhim);
  while (m_ballState != BallState::Inactive) {
    Bouncing(spin);
    if (m_numBouncesOccured > numberOfBounces - 1 || m_bounceVelocity <= 0 || disableBounce) {
      BounceComplete();
      co_return;
    }
    co_await NextPhysicsStep();
  }
}

void BouncingBallObject::Bouncing(float spin) {
  const float seconds = Clock::kStep, pull = seconds * gravityConstant;
  SetDropType(DropType::None);
  if (m_ballState == BallState::Fall) m_gravityReduction += pull;
  else m_bounceReduction -= pull * m_bounceFriction / 2;
  if (spinBall) object().SetRotation(object().Rotation() + seconds * spin);

  const bool falls = m_ballState == BallState::Fall;
  const float ground = m_surfacePosY + HalfHeight(), top = m_surfacePosY + m_dropHeight;
  const Vec3 now = object().Position();
  // Held at the ground, or a fast step would end inside the surface, and at the top, so that no
  // bounce rises above the drop.
  const float y = falls ? std::max(ground, now.y - m_gravityReduction * seconds)
                        : std::min(top, now.y + std::max(0.0f, m_bounceReduction) * seconds);
  object().SetPosition({now.x, y, now.z});
  if (falls && y <= ground) {
    BounceBack();
  } else if (!falls && (m_bounceReduction <= 0 || y >= top)) {
    SetBallState(BallState::Fall);
    // Loads the speed for the next rise, which the landing before has already lowered.
    m_bounceReduction = m_bounceVelocity;
  }
}

void BouncingBallObject::BounceBack() {
  m_gravityReduction = 0;
  ++m_numBouncesOccured;
  m_bounceVelocity -= m_bounceFriction;
  // With no speed left the ball stays in Fall, and the check in BounceRoutine brings it to rest.
  if (m_bounceVelocity > 0) SetBallState(BallState::Bounce);
  PlayBounceSFX();
}

// It also bounces on what comes in its way.
void BouncingBallObject::ContactBegin(const Contact& contact) {
  if (!contact.other || contact.other->object().Layer() == LayerName("Object")) return;
  DragObjectBase::ContactBegin(contact);
  const bool isSurface = contact.other->object().Layer() == LayerName("Surface");
  // After a bounce the state is no longer Fall, so touching a second surface in the same landing
  // isn't counted again.
  if (m_ballState == BallState::Fall && isSurface && m_bounceVelocity > 0) BounceBack();
}

void BouncingBallObject::PlayBounceSFX() {
  const float most = static_cast<float>(maximumNumberOfBounces);
  // With a maximum of 12, the first three landings give about 0.92, 0.83 and 0.75; from the ninth
  // on it stays at 0.25.
  SoundFX::Play(bounceSfx, Clamp((most - m_numBouncesOccured) / most, 0.25f, 1));
}

// ---- What lies below

float BouncingBallObject::HalfHeight() const { return collider ? collider->WorldBounds().Size().y / 2 : 0; }

Collider* BouncingBallObject::GetSurfaceBelow() const {
  if (!collider) return nullptr;
  // Sweeps the whole collider and not just a line from its middle, so a surface under the ball's
  // edge is found as well.
  const auto hits = Physics::Get().Sweep(*collider, {0, -1}, Physics::kEndless, LayerMask::Of({"Surface"}));
  return hits.empty() ? nullptr : hits.front().collider;
}

float BouncingBallObject::GetDistanceToSurfaceBelow() const {
  const Collider* surface = GetSurfaceBelow();
  return surface ? object().Position().y - surface->WorldBounds().Max().y : 0;
}

void BouncingBallObject::SetObjectOnSurface() {
  const Collider* surface = GetSurfaceBelow();
  const Vec3 now = object().Position();
  if (surface) object().SetPosition({now.x, surface->WorldBounds().Max().y + HalfHeight(), now.z});
  else object().SetLocalPosition({object().LocalPosition().x, originObjectPos.y, object().LocalPosition().z});
}
