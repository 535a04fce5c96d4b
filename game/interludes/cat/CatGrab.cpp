#include "game/interludes/cat/CatGrab.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"
#include "game/behaviours/followers/TrackObject.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(CatGrab)

void CatGrab::Started() {
  CatEvent::Started();
  if (catArm) m_grabCollider = catArm->object().Get<Collider>();
  m_catAnimator = object().Get<Animator>();
  EnableArm(false);
  SetupGrab();  // so it waits outside
}

void CatGrab::Enabled() {
  CatEvent::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &CatGrab::CatPawClicked);
  GameEventManager::ListenToOwn<GameEvent_LevelConditionMet, GameEvent_LevelComplete>(currentLevel, this,
                                                                                      &CatGrab::EndGrabEvent);
}

void CatGrab::Update() {
  CatEvent::Update();
  if (m_areSolutionsDisabled != isGrabbing) DisableSolutions(isGrabbing);
}

void CatGrab::OnTrigger() {
  if (!IsInRunningLevel()) return;
  const bool isPlainDaily = currentLevel->IsRuzirEdoz() && !currentLevel->IsHolidayDaily();
  const bool hasHadEnough = maxGrabAttempts >= 0 && numGrabAttempts >= maxGrabAttempts;
  if (currentLevel->Completed() || isPlainDaily || hasHadEnough) return ReturnInput();
  m_levelSolutions.clear();
  for (SceneObject* solution : Helpers::FindChildrenWithTag(*currentLevel->LevelTransform(), "Solution"))
    m_levelSolutions.push_back(solution);
  DoGrab();
}

void CatGrab::DisableSolutions(bool doDisable) {
  m_areSolutionsDisabled = doDisable;
  for (SceneObject* solution : m_levelSolutions)
    if (solution) solution->SetActive(!doDisable);
}

// ---- Where it reaches

std::vector<Vec2> CatGrab::EdgesWithinReachOfPoint(Vec2 pointPos) const {
  std::vector<Vec2> within;
  for (auto [from, to] : Helpers::GetWorldEdges()) {
    const Vec2 nearest = Helpers::NearestPointOnLineSegment(from, to, pointPos);
    const float distance = Length(nearest - pointPos);
    if (distance >= minReachDistance && distance < reachDistance) within.push_back(nearest);
  }
  return within;
}

Collider* CatGrab::TargetAt(Vec2 point) const {
  Collider* top = GameCursor::GetTopHit(Physics::Get().CollidersAt(point, kDefaultRayLayers));
  if (!top) return nullptr;
  if (grabType == GrabType::Object) return Helpers::Contains(grabObjects, top) ? top : nullptr;
  const Collider* surface = grabSurface ? &*grabSurface->surface : nullptr;
  return surface && &surface->object() == &top->object() ? top : nullptr;
}

bool CatGrab::SetupGrab() {
  std::erase_if(grabPoints, [](const Ref<SceneObject>& point) { return !point; });
  std::vector<Reach> choices;
  for (SceneObject* point : grabPoints) {
    const Vec2 at = point->Position().xy();
    Collider* target = Helpers::PointIsOutOfBounds(at) ? nullptr : TargetAt(at);
    const std::vector<Vec2> edges = target ? EdgesWithinReachOfPoint(at) : std::vector<Vec2>();
    if (!edges.empty()) choices.push_back({point, target, at, Extensions::RandomElement(TheRandom, edges)});
  }
  m_reach = choices.empty() ? Reach() : Extensions::RandomElement(TheRandom, choices);
  if (choices.empty()) return false;
  object().SetRotation(AngleOf(m_reach.Outwards()));
  object().SetPosition(Vec3(m_reach.Outside(), object().Position().z));
  return true;
}

// ---- Reaching, taking hold, pulling

void CatGrab::DoGrab() {
  if (m_isArmOut) return;
  if (!SetupGrab()) {
    if (!grabIntervals.empty()) QueueNextGrab();
    return ReturnInput();
  }
  EnableArm(true);
  isReaching = true;
  ++numGrabAttempts;
  SetAnimation("Reach");
  MovePaw(m_reach.at, reachSpeed, reachTweens, &CatGrab::GrabObject);
  SoundFX::Play(reachSfx);
}

// It may have been moved away, and what the player holds is not the cat's.
bool CatGrab::HasTarget() const {
  if (!m_reach.target || !m_reach.target->Contains(object().Position().xy())) return false;
  const auto* thing = m_reach.target->object().Get<DragObjectBase>();
  return !thing || !thing->isBeingHeld;
}

void CatGrab::GrabObject() {
  if (!HasTarget()) return PullArm();
  SetAnimation("Grab");
  for (const auto* sounds : {&grabSfx, &surfaceSfx, &jostleSfx}) SoundFX::Play(*sounds);
  TheTweens.Call(grabPause, {this, &CatGrab::TakeHold}, {.on = &object()});
}

void CatGrab::TakeHold() {
  if (!HasTarget()) return PullArm();
  if (grabType == GrabType::Surface) {
    grabSurface->PositionForceBody(object().Position().xy());
    grabSurface->ApplyForce(grabForce);
    grabSurface->SetState(true);
  } else {
    m_grabbedObject = &m_reach.target->object();
    auto& tracker = *m_grabbedObject->Add<TrackObject>();
    m_hold = &tracker;
    tracker.objectToTrack = &object();
    tracker.coordSpace = TrackObject::CoordSpace::Global;  // or what lies on a tray would jump
    tracker.moveRelative = true;
  }
  isGrabbing = true;
  PullArm();
}

void CatGrab::PullArm() {
  float distance = pullDistance;
  if (pushOrPull) {
    wasPushed = TheRandom.Int(0, 2) == 0;
    distance = wasPushed ? -TheRandom.Float(pushRangeMin, pushRangeMax) : TheRandom.Float(pullRangeMin, pullRangeMax);
  }
  MovePaw(m_reach.Outside() + m_reach.Outwards() * distance, pullSpeed, pullTweens, &CatGrab::GrabComplete);
  SoundFX::Play(pullSfx);
}

void CatGrab::LetGo() {
  if (m_grabbedObject) {
    DestroyNow(m_hold);
    auto* thing = m_grabbedObject->Get<DragObjectBase>();
    if (thing && !thing->isBeingHeld) thing->DropObject(false);  // or it would hang in the air
  }
  m_grabbedObject = nullptr;
  if (grabSurface) grabSurface->SetState(false);
}

void CatGrab::GrabComplete() {
  isReaching = false;
  LetGo();
  if (Helpers::PointIsOutOfBounds(object().Position().xy())) ResetGrab();
  else MovePaw(m_reach.Outside(), pullSpeed, pullTweens, &CatGrab::ResetGrab);
  if (eventDidComplete && (!currentLevel->KeepScore || currentLevel->score() >= currentLevel->MaxScore)) return;
  if (autoRetrigger && !grabIntervals.empty() && !debugGrab) QueueNextGrab();
  ReturnInput();
}

void CatGrab::ResetGrab() {
  m_reach = {};
  isGrabbing = false;
  EnableArm(false);
}

void CatGrab::EnableArm(bool enabled) {
  m_isArmOut = enabled;
  for (SpriteRenderer* part : object().AllInChildren<SpriteRenderer>(Inactive::Included)) part->SetEnabled(enabled);
  if (m_grabCollider) m_grabCollider->SetEnabled(enabled);
}

void CatGrab::MovePaw(Vec2 to, float seconds, const std::vector<Ease>& tweens, void (CatGrab::*onComplete)()) {
  auto step = [this](float, float) {
    const bool isPulling = isReaching && isGrabbing;
    if (isPulling) GameEventManager::AddGameEvent<GameEvent_CatEvent>({.CatEvent = this});
  };
  const Ease ease = tweens.empty() ? Ease::Linear : Extensions::RandomElement(TheRandom, tweens);
  TheTweens.Move(object(), Vec3(to, object().Position().z), seconds,
                 {.ease = ease, .onStep = {this, step}, .onComplete = {this, onComplete}});
}

void CatGrab::SetAnimation(const char* trigger) {
  if (m_catAnimator) m_catAnimator->SetTrigger(trigger);
}

// ---- The next one

float CatGrab::GrabIntervalTime() const {
  if (grabIntervals.empty()) return 0;
  const int last = static_cast<int>(grabIntervals.size()) - 1;
  const int score = currentLevel ? currentLevel->score() : 0;
  const float seconds = Extensions::RandomRange(TheRandom, grabIntervals[std::clamp(score - 1, 0, last)]);
  const GameCursor* hand = GameCursor::Input();
  return seconds + (hand && hand->joystickController() ? extraSecsForJoystick : 0);
}

void CatGrab::QueueNextGrab() {
  TheTweens.Cancel(m_nextGrab);
  m_nextGrab = TheTweens.Call(GrabIntervalTime() + grabSlowdown * static_cast<float>(numGrabAttempts),
                              {this, &CatGrab::DoGrab}, {.on = &object()});
}

// ---- Letting go

void CatGrab::CatPawClicked(GameEventData& details) {
  const SceneObject* clicked = details.SceneObject;
  if (m_grabbedObject && clicked == m_grabbedObject) LetGo();  // to the hand
  const bool isPaw = catArm && clicked == &catArm->object();
  if (isPaw && clickToCancel && numGrabAttempts >= 2 && !eventDidComplete) CancelGrab();
}

void CatGrab::CancelGrab() {
  TheTweens.CancelAll(object());
  if (!m_isArmOut) return;
  SetAnimation("Grab");
  LetGo();
  isGrabbing = false;
  PullArm();
}

void CatGrab::LeaveItAlone() {
  autoRetrigger = false;
  CancelGrab();
}

void CatGrab::EndGrabEvent(LevelInterface&) {
  if (eventDidComplete) return;
  CancelGrab();
  CatEventPerformed();
}
