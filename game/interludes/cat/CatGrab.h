#pragma once
#include "engine/core/Ease.h"
#include "game/interludes/cat/CatEvent.h"

class Animator;
class AudioClip;
class Collider;
class PhysicsSurfaceTopdown;
class SpriteRenderer;

// The cat's paw reaches in from an edge of the screen, takes hold of a thing or presses a surface down, and pulls. It
// comes back until the level is won. Its object is the paw, and has the arm below it, to the right.
class CatGrab : public CatEvent {
 public:
  INNER_ENUM(GrabType, Surface, Object)

  Ref<SpriteRenderer> catArm;  // with the collider on its object that can be clicked
  GrabType grabType = GrabType::Surface;
  Ref<PhysicsSurfaceTopdown> grabSurface;
  std::vector<Ref<Collider>> grabObjects;    // what it may take
  std::vector<Ref<SceneObject>> grabPoints;  // where it may reach; what covers one keeps it away from there
  float reachDistance = 4;                   // units from a grab point to the edge: it must be nearer than this
  float minReachDistance = 0.5f;             // and at least this far
  bool clickToCancel = false;                // a click on the arm makes it let go, but for the first time
  bool autoRetrigger = true;                 // it comes back by itself
  int maxGrabAttempts = -1;                  // after so many, events call it in vain; below 0 there is no limit
  bool pushOrPull = false;                   // chance decides which, and how far
  float reachSpeed = 1;                      // seconds
  std::vector<Ease> reachTweens;             // one of them by chance
  float grabPause = 0.25f;                   // seconds between taking hold and pulling
  float grabForce = 1;                       // on what lies on the surface
  float pullSpeed = 0.25f;                   // seconds, also of the way back
  float pullDistance = 1;                    // units, from where it waits outside
  float pullRangeMin = 1, pullRangeMax = 1.5f;
  float pushRangeMin = 1, pushRangeMax = 1.5f;
  std::vector<Ease> pullTweens;
  std::vector<Vec2> grabIntervals;  // for each point of the level's score, the least and most seconds until the next
  float extraSecsForJoystick = 1;
  float grabSlowdown = 0.1f;  // more seconds for each time that it has come
  std::vector<Asset<AudioClip>> reachSfx, grabSfx, pullSfx, surfaceSfx, jostleSfx;
  bool debugGrab = false;  // it comes only once

  SETTINGS(CatEvent, catArm, grabType, grabSurface, grabObjects, grabPoints, reachDistance, minReachDistance,
           clickToCancel, autoRetrigger, maxGrabAttempts, pushOrPull, reachSpeed, reachTweens, grabPause, grabForce,
           pullSpeed, pullDistance, pullRangeMin, pullRangeMax, pushRangeMin, pushRangeMax, pullTweens, grabIntervals,
           extraSecsForJoystick, grabSlowdown, reachSfx, grabSfx, pullSfx, surfaceSfx, jostleSfx, debugGrab)
  OPERATIONS(CatEvent, LeaveItAlone)

  // ---- State, readable by all
  int numGrabAttempts = 0;
  bool isReaching = false;
  bool isGrabbing = false;
  bool wasPushed = false;  // by the last choice

  bool grabInProgress() const { return isReaching || isGrabbing; }
  std::vector<Vec2> EdgesWithinReachOfPoint(Vec2 pointPos) const;  // points of the view's edges
  float GrabIntervalTime() const;                                  // a new one by chance each time

  void DoGrab();
  void QueueNextGrab();
  void CancelGrab();    // it lets go and withdraws
  void LeaveItAlone();  // and has had enough
  void ResetGrab();
  void EnableArm(bool enabled);
  void DisableSolutions(bool doDisable);  // while it pulls, nothing gets into its place

  void TestInterlude() override {}
  void OnTrigger() override;

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  struct Reach {  // from the edge to what it wants
    Ref<SceneObject> point;
    Ref<Collider> target;
    Vec2 at, edge;

    Vec2 Outwards() const { return Unit(edge - at); }
    Vec2 Outside() const { return edge + Outwards(); }  // where the paw waits
  };

  void CatPawClicked(GameEventData& details);
  void EndGrabEvent(LevelInterface&);

  Collider* TargetAt(Vec2 point) const;
  bool SetupGrab();
  bool HasTarget() const;  // under the paw
  void GrabObject();
  void TakeHold();
  void PullArm();
  void LetGo();
  void GrabComplete();
  void MovePaw(Vec2 to, float seconds, const std::vector<Ease>& tweens, void (CatGrab::*onComplete)());
  void SetAnimation(const char* trigger);

  Ref<Collider> m_grabCollider;  // of the arm; on only while that is shown
  Ref<Animator> m_catAnimator;
  bool m_isArmOut = false;  // until it is back outside
  Reach m_reach;
  Ref<SceneObject> m_grabbedObject;
  Ref<Component> m_hold;  // what makes that follow the paw
  TweenId m_nextGrab = 0;
  std::vector<Ref<SceneObject>> m_levelSolutions;
  bool m_areSolutionsDisabled = false;
};
