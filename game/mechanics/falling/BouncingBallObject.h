#pragma once
#include "engine/audio/AudioClip.h"
#include "game/objects/DragObjectBase.h"

// A ball. Let go high enough, it falls onto what lies below and bounces a number of times, each time lower; from lower
// down it lands like other things. It moves by itself, so its body is a kinematic one with full contacts.
class BouncingBallObject : public DragObjectBase {
 public:
  INNER_ENUM(BallState, Inactive, Fall, Bounce)

  bool disableBounce = false;       // it lands like other things
  bool bounceOnStart = false;       // as soon as the level is in, it falls from startHeight
  float startHeight = 0;            // in the world
  int maximumNumberOfBounces = 12;  // the speed of its first bounce, in units per second
  float numberOfBounces = 0;
  float triggerBounceYThreshhold = -1;      // it bounces only from above this height in the world
  float gravityConstant = 6.6743f;          // units per second, each second
  bool spinBall = false;                    // while it bounces
  float ballSpinSpeed = 1;                  // degrees per second at most
  std::vector<Asset<AudioClip>> bounceSfx;  // one of them, each time more quietly
  SETTINGS(DragObjectBase, disableBounce, bounceOnStart, startHeight, maximumNumberOfBounces, numberOfBounces,
           triggerBounceYThreshhold, gravityConstant, spinBall, ballSpinSpeed, bounceSfx)

  bool IsBouncing() const { return m_bounceRoutine.IsRunning(); }
  int NumBouncesOccured() const { return m_numBouncesOccured; }  // since it was last let go
  bool IsOverBounceThreshold() const { return object().Position().y > triggerBounceYThreshhold; }
  void CancelBounce();
  void BounceComplete();
  Collider* GetSurfaceBelow() const;
  float GetDistanceToSurfaceBelow() const;  // from its position; 0 without a surface
  void SetObjectOnSurface();

  void DropObject(bool doDropSfx) override;

 protected:
  void Started() override;
  void ContactBegin(const Contact& contact) override;
  void OnPickup() override;
  bool OnDrop() override;
  void OnLateDrop() override;

 private:
  bool Bounces() const { return !disableBounce && IsOverBounceThreshold(); }
  Routine DropOnceLevelIsIn();
  Routine BounceRoutine();
  void Bouncing(float spin);
  void BounceBack();
  void SetBallState(BallState state) { m_ballState = state; }
  void PlayBounceSFX();
  float HalfHeight() const;

  BallState m_ballState = BallState::Inactive;
  float m_dropHeight = 0;  // above the surface, when it was let go
  int m_numBouncesOccured = 0;
  float m_bounceVelocity = 0;    // of the next bounce
  float m_gravityReduction = 0;  // how fast it falls
  float m_bounceReduction = 0;   // how fast it rises
  float m_bounceFriction = 0;    // what each bounce takes from the next
  Routine m_bounceRoutine;
  float m_surfacePosY = 0;
};
