#pragma once
#include "game/interludes/AnimSequenceInterlude.h"

class AudioClip;
class Rigidbody;

// The paw sweeps across the level and pushes about whatever it meets. All things stay loose afterwards, so it is for
// the end of a level.
class CatSwipe : public AnimSequenceInterlude {
 public:
  INNER_ENUM(CollisionDetectionType, Discrete, Continuous)

  Ref<Rigidbody> swipeRigidbody;  // of the paw
  bool turnOnCollisions = true;   // off: they stay as they are
  float swipeObjMass = 0;         // of each thing; 0 leaves it as it is, here and in the next two
  float swipeObjLinearDrag = 0;
  float swipeObjAngularDrag = 0;
  float swipeAngularMagnitude =
      0;  // units by which the shapes are moved away from the paw meanwhile, so that they turn
  bool useAutoMass = false;
  CollisionDetectionType collisionDetectionType = CollisionDetectionType::Continuous;
  LayerName swipeCollisionsLayer;  // on which they meet the paw, and perhaps nothing else; empty for their own
  Asset<AudioClip> swipeSound, catSound;
  bool pauseMusic = true;
  Asset<AudioClip> prePauseSound, afterPauseSound;
  float pauseMusicDelay = 0;  // seconds until the music goes on; at 0 it doesn't

  SETTINGS(AnimSequenceInterlude, swipeRigidbody, turnOnCollisions, swipeObjMass, swipeObjLinearDrag,
           swipeObjAngularDrag, swipeAngularMagnitude, useAutoMass, collisionDetectionType, swipeCollisionsLayer,
           swipeSound, catSound, pauseMusic, prePauseSound, afterPauseSound, pauseMusicDelay)
  OPERATIONS(AnimSequenceInterlude, PlayCatSound)

  std::vector<Ref<SceneObject>> swipeObjects;  // the level's, from when it begins

  bool IsSwiping() const { return InterludeInProgress(); }
  void AddSwipeables(const std::vector<Ref<SceneObject>>& newSwipeables);
  void PlayCatSound();

  void OnLevelRandomized(LevelRandomizer& randomizer) override;
  void OnTrigger() override;
  void OnPerformed() override;

 protected:
  void Update() override;
  void Destroyed() override;

 private:
  void FreeObjects();
  void PlaySwipe();
  void ResumeMusic();

  std::vector<Vec2> m_swipeObjectsColliderOffsets;  // before, in the objects' order
  bool m_isMusicHeld = false;                       // until its delay has passed
};
