#pragma once
#include "engine/core/Routine.h"
#include "game/interludes/AnimSequenceInterlude.h"

class BakedTogether;
class Collider;
class DragObject;
class LongArm;
class Sprite;

// The end of a party: the guests first reach for what they haven't got until all have the same, and what can't be
// shared is put before who has no plate. Then the animations play, and each guest eats a biscuit of the first kind.
class SharedMeal : public AnimSequenceInterlude {
 public:
  struct Kind {
    std::vector<Ref<DragObject>> biscuits;  // one for each plate
    Vec2 place;                             // on a plate, from its middle
    RECORD(biscuits, place)
  };
  std::vector<Kind> kinds;
  std::vector<Ref<Collider>> plates;
  std::vector<Ref<LongArm>> arms;  // of those who have them
  Ref<BakedTogether> joined;
  Ref<DragObject> leftover;
  Ref<Collider> leftoverPlace;
  Vec2 mouth;  // from the middle of a plate
  Asset<Sprite> bitten;
  Asset<AudioClip> bite;
  SETTINGS(AnimSequenceInterlude, kinds, plates, arms, joined, leftover, leftoverPlace, mouth, bitten, bite)

  void OnTrigger() override;

 private:
  Routine Eat();
  static bool Fetch(LongArm& arm, DragObject& biscuit, Collider& to, Vec2 place);

  Routine m_meal;
};
