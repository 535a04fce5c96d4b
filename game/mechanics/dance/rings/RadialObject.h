#pragma once
#include "game/mechanics/dance/rings/RadialChild.h"
#include "game/mechanics/turning/RotateObject.h"

class RadialDance;
class SolveChecker;

// A ring of things that the hand turns as one by any of them. Pulled outwards or pushed inwards, some become wider or
// narrower. Whether that is right, its solver is asked each time that it is let go.
class RadialObject : public RotateObject {
 public:
  enum class SpinDirection { CLOCKWISE, COUNTERCLOCKWISE, STATIONARY };

  std::vector<Ref<RadialChild>> radialObjects;  // from 0 degrees on, against the clock; left empty, all right below it
  float radius = 3;                             // units, now
  bool humanAdjustableRadius = false;
  bool humanAdjustableAngle = true;
  float humanMinRadius = 0, humanMaxRadius = 10;
  bool runInit = true;              // it enters by itself
  bool capRotationalSpeed = false;  // it follows the hand, always a little behind
  float maxAngularSpeedPerSecond = 180;
  bool lockOnPlace = false;                                  // once placed, it can't be turned any more
  std::optional<TweenDescription> immediateGradualMovement;  // settles it where it is placed
  Ref<SolveChecker> solver;                                  // may be empty
  float entranceTiming = 1.5f;                               // seconds until it enters; its dance sets this
  float entranceSpeed = 1;                                   // in which it grows
  Ease entranceTweenEase = Ease::InQuint;
  SETTINGS(RotateObject, radialObjects, radius, humanAdjustableRadius, humanAdjustableAngle, humanMinRadius,
           humanMaxRadius, runInit, capRotationalSpeed, maxAngularSpeedPerSecond, lockOnPlace, immediateGradualMovement,
           solver, entranceTiming, entranceSpeed, entranceTweenEase)

  // ---- State, readable by all
  SpinDirection currSpinDirection = SpinDirection::STATIONARY;
  Ref<RadialDance> owningDance;
  Ref<RDPObjectAnimManager> manager;  // its own; may be empty

  bool Has(const LevelObject* object) const;
  bool IsLocked() const { return lockOnPlace && Placed(); }
  Vec2 center() const { return object().Position().xy(); }
  Vec2 PlaceOf(const RadialChild& child, float atRadius) const {
    return HeadingOf(child.ringAngle).Turned({atRadius, 0});
  }

  void Init();                                                                           // it enters, also once more
  void AdjustRadius(float newRadius, const TweenDescription& tween, float stagger = 0);  // ring after ring, if > 0
  void SettleRadius(float newRadius);                                                    // gently, and at once
  void RadialSetPlaced();  // and turns on to its successAngle, however far that is
  TweenDescription SettlingTween() const;
  TweenId Turn(float degrees, const TweenDescription& tween, Callback<> onComplete = {});  // by so much

  SceneObject& Pivot() const override { return object(); }

 protected:
  void Created() override;
  void Started() override;   // (replaces)
  void Enabled() override;   // (replaces)
  void Disabled() override;  // (replaces)
  void Update() override;    // (replaces)

 private:
  void ChildClicked(RadialChild& child);
  void ChildReleased(RadialChild& child);
  void FollowHand();
  void FollowAngle(Vec2 hand);
  void FollowRadius(Vec2 hand);
  void LayOut();
  void SetAllObjects(float delay);
  void RemoveWhoHasLeft();

  Vec3 m_scale;            // as authored
  Vec2 m_middle;           // where it is danced
  float m_handAngle = 0;   // around the ring, when it was last seen
  float m_handRadius = 0;  // how much farther out it is than the ring
  float m_behind = 0;      // degrees that the ring still has to follow it
  TweenId m_turn = 0;
};
