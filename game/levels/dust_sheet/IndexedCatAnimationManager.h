#pragma once
#include <optional>

#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedAttribute.h"

class Animator;

// Counts the invisible cats that have been found, and lets these march in line.
class IndexedCatAnimationManager : public IndexedAttribute {
 public:
  struct GhostCat {
    Ref<Animator> catAnimator;
    float joiningTime = 0;              // seconds from when it is found until it marches with the others
    Ref<Animator> hidingPlaceAnimator;  // its trigger is "Start"; may be empty
    Ref<SceneObject> collar;            // which it takes along; may be empty
    RECORD(catAnimator, joiningTime, hidingPlaceAnimator, collar)
  };

  std::vector<GhostCat> Cats;  // in the order in which they are found, some of them together
  Ref<SceneObject> AllCatsTransform;
  float catDistanceMovedOnMarch = 0.1f;  // units to the right, for each cat that joins in
  float IdleToSitDelay = 0.5f;           // seconds
  float SecondsBetweenRooms = 6;         // that a march takes; once all are found, it takes 12
  std::string CatRevealFlag = "Reveal", CatIdle = "Idle", CatMarch = "Walk";  // a trigger and two switches of a cat
  SETTINGS(IndexedAttribute, Cats, AllCatsTransform, catDistanceMovedOnMarch, IdleToSitDelay, SecondsBetweenRooms,
           CatRevealFlag, CatIdle, CatMarch)

  Range IndexRange() const override { return {0, static_cast<float>(Cats.size())}; }
  std::string CurrentCatName() const;  // of the next one to be found; empty after the last

  float AddCat();  // and all that were found with it; returns the joiningTime of the last
  void DoCatProcession();

 private:
  void SetOfAllFound(const std::string& state, bool value) const;

  int m_added = 0;
  TweenId m_march = 0;
  std::optional<float> m_start;  // where the line stood before its first march
};
