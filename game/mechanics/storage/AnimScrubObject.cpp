#include "game/mechanics/storage/AnimScrubObject.h"

#include "engine/animation/Animator.h"
#include "engine/physics/CircleCollider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(AnimScrubObject)

void AnimScrubObject::Started() {
  m_scrubPercent = ScrubStartPercentage;
  PositionScrubTracker();
  if (detectPlacementTarget) SetupTarget();
}

void AnimScrubObject::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(objectToReference, this, &AnimScrubObject::ScrubPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(objectToReference, this, &AnimScrubObject::Scrubbing);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(objectToReference, this, &AnimScrubObject::ScrubReleased);
}

void AnimScrubObject::Update() {
  m_scrubPercent = GetScrubTrackerValue();
  if (animationToScrub) animationToScrub->SetFloat("Time", m_scrubPercent);
}

// ---- The track

Vec2 AnimScrubObject::StartPoint() const { return start ? start->Position().xy() : Vec2(); }
Vec2 AnimScrubObject::EndPoint() const { return end ? end->Position().xy() : Vec2(); }
Vec2 AnimScrubObject::TargetPos() const { return Lerp(StartPoint(), EndPoint(), Clamp01(targetPosNormalized)); }

Vec2 AnimScrubObject::TrackedScrubPoint() const {
  if (!objectToReference) return StartPoint();
  return Helpers::NearestPointOnLineSegment(StartPoint(), EndPoint(), objectToReference->object().Position().xy());
}

float AnimScrubObject::GetScrubTrackerValue() const {
  constexpr float lastMoment = 0.9999f;  // at 1 a looping animation is back at its start
  const float length = Length(EndPoint() - StartPoint());
  return length > 0 ? std::min(Length(TrackedScrubPoint() - StartPoint()) / length, lastMoment) : 0;
}

void AnimScrubObject::SetScrubPosition(float value) {
  if (objectToReference) objectToReference->object().SetPosition(Vec3(Lerp(StartPoint(), EndPoint(), Clamp01(value))));
}

void AnimScrubObject::PositionScrubTracker() {
  if (!objectToReference) return;
  if (m_scrubPercent <= ScrubStartThreshold()) m_scrubPercent = 0;
  else if (m_scrubPercent >= ScrubEndThreshold()) m_scrubPercent = 1;
  SetScrubPosition(m_scrubPercent);
  if (objectSFX) objectSFX->StopSoundEffect();
}

void AnimScrubObject::SetupTarget() {
  SceneObject& target = *NewObject("Target", start ? start->Parent() : nullptr);
  target.SetLayer("Ignore Raycast");
  target.SetPosition(Vec3(TargetPos()));
  auto* spot = target.Add<CircleCollider>();
  spot->SetRadius(targetSize);
  m_target = spot;
}

// ---- The player's hand

void AnimScrubObject::ScrubPickedUp(DragObject&) {
  m_grabbedAt = TrackedScrubPoint();
  if (detectPlacementTarget) SetPlaced(false);
  OnScrubClick();
  if (objectSFX) objectSFX->PickedUp();
}

void AnimScrubObject::Scrubbing(DragObject& handle) {
  constexpr float tremble = 0.2f;  // units by which a hand moves that only clicks
  if (handle.isBeingHeld && Length(TrackedScrubPoint() - m_grabbedAt) > tremble) m_scrubDidOccur = true;
  OnScrubbing();
  if (objectToReference && objectToReference->isBeingHeld && objectSFX) objectSFX->DragSound();
}

void AnimScrubObject::ScrubReleased(DragObject&) {
  if (!animationToScrub) return;
  m_scrubPercent = GetScrubTrackerValue();
  PositionScrubTracker();
  const float from = m_scrubPercent;
  OnScrubRelease();
  constexpr float heard = 0.25f;
  if (objectSFX && from > heard && !Placed()) objectSFX->Dropped();  // what has snapped has said so
  m_scrubDidOccur = false;
}

// ---- In its place, or not

void AnimScrubObject::UpdateSolvedCondition() {
  if (m_target && m_target->Contains(TrackedScrubPoint())) ScrubComplete();
  else if (resetScrub) ResetScrub();
}

void AnimScrubObject::ScrubComplete() {
  SetPlaced(true);
  if (objectToReference) objectToReference->Snap(EndPoint(), false);
  if (objectSFX) objectSFX->SnapSound(true);
}

void AnimScrubObject::ResetScrub() {
  if (detectPlacementTarget) SetPlaced(false);
  if (!objectToReference) return;
  SceneObject& handle = objectToReference->object();
  const SceneObject* parent = handle.Parent();  // it arrives also while its level slides
  TheTweens.MoveLocal(handle, parent ? parent->ToLocal(Vec3(StartPoint())) : Vec3(StartPoint()), scrubResetSpeed,
                      {.ease = scrubResetType, .overshoot = scrubResetOvershoot});
}
