#pragma once
#include "engine/core/Ease.h"
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

class Animator;
class DragObject;

// Something that is pulled along a straight track: a blind by its ring, a curtain by its tassel, a door by its knob.
// Its animation goes as far as the handle has come: the parameter "Time" runs from 0 at the start of the track to 1.
class AnimScrubObject : public LevelObject {
 public:
  Ref<Animator> animationToScrub;         // without one, letting go of the handle does nothing
  Ref<DragObject> objectToReference;      // the handle
  Ref<SceneObject> start, end;            // of the track
  Vec2 ScrubThreshold{0, 1};              // let go at or below x it springs to the start, at or above y to the end
  float ScrubStartPercentage = 0;         // where the handle is at first, 0 to 1
  bool detectPlacementTarget = false;     // it is placed when the handle is let go in the right spot
  float targetPosNormalized = 1;          // where on the track that spot is, 0 to 1
  float targetSize = 1;                   // its radius
  bool resetScrub = false;                // let go anywhere else, the handle slides back to the start
  float scrubResetSpeed = 1;              // seconds
  Ease scrubResetType = Ease::OutBounce;  // of that slide
  float scrubResetOvershoot = 1;          // likewise, for eases that overshoot

  SETTINGS(LevelObject, animationToScrub, objectToReference, start, end, ScrubThreshold, ScrubStartPercentage,
           detectPlacementTarget, targetPosNormalized, targetSize, resetScrub, scrubResetSpeed, scrubResetType,
           scrubResetOvershoot)

  Vec2 StartPoint() const;
  Vec2 EndPoint() const;
  Vec2 TargetPos() const;
  float ScrubStartThreshold() const { return ScrubThreshold.x; }
  float ScrubEndThreshold() const { return ScrubThreshold.y; }
  float ScrubPercent() const { return m_scrubPercent; }   // as the animation shows it, 0 to 0.9999
  float GetScrubTrackerValue() const;                     // likewise, as the handle is now
  Vec2 TrackedScrubPoint() const;                         // of the track, the nearest to the handle
  bool ScrubDidOccur() const { return m_scrubDidOccur; }  // the player has moved the handle in this hold
  virtual void SetScrubPosition(float value);             // puts the handle there, 0 to 1

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

  // ---- Hooks of the mechanics
  virtual void OnScrubClick() {}  // the handle has been taken
  virtual void OnScrubbing() {}   // it moves, in the hand or by itself
  virtual void OnScrubRelease() { UpdateSolvedCondition(); }

  void UpdateSolvedCondition();  // places it, or lets the handle slide back

 private:
  void ScrubPickedUp(DragObject&);
  void Scrubbing(DragObject& handle);
  void ScrubReleased(DragObject&);
  void PositionScrubTracker();
  void SetupTarget();
  void ScrubComplete();
  void ResetScrub();

  float m_scrubPercent = 0;
  Vec2 m_grabbedAt;  // on the track
  Ref<Collider> m_target;
  bool m_scrubDidOccur = false;
};
