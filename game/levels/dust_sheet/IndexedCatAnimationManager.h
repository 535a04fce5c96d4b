#pragma once
#include <optional>

#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedAttribute.h"

class Animator;

// Counts the places where invisible cats have been found, and lets these march in line.
class IndexedCatAnimationManager : public IndexedAttribute {
 public:
  struct Find {                                  // under one throw of the sheet
    std::vector<Ref<Animator>> cats, seenFirst;  // in line, and where they hid: their triggers are Reveal and Start
    std::vector<Ref<SceneObject>> collars;       // which they take along
    RECORD(cats, seenFirst, collars)
  };

  std::vector<Find> finds;  // one after the other
  Ref<SceneObject> AllCatsTransform;
  float catDistanceMovedOnMarch = 0.1f;  // units to the right, for each new cat
  float IdleToSitDelay = 0.5f;           // seconds
  float joiningTime = 0;                 // seconds from when they are found until they march with the others
  float SecondsBetweenRooms = 6;         // that a march takes; once all are found, it takes 12
  SETTINGS(IndexedAttribute, finds, AllCatsTransform, catDistanceMovedOnMarch, IdleToSitDelay, joiningTime,
           SecondsBetweenRooms)

  Range IndexRange() const override { return {0, static_cast<float>(finds.size())}; }

  void AddCats();  // those that were found last
  void DoCatProcession();

 private:
  void SetOfAllFound(const char* state, bool value) const;

  TweenId m_march = 0;
  std::optional<float> m_goal;  // of the march, which a later one goes on from
};
