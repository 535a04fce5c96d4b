#pragma once
#include "game/mechanics/dance/checkers/SolveChecker.h"
#include "game/mechanics/dance/rings/TweenDescription.h"

class RadialChild;
struct GameEventData;

// Right when the children are touched in their order. Whoever is touched too early makes all begin anew.
class OrderedAnimationSolver : public SolveChecker {
 public:
  std::vector<Ref<RadialChild>> orderedChildren;
  std::string animatorKey = "IsPlaced";       // a switch of their animators, on from their touch on
  TweenDescription shakeTween{.time = 0.1f};  // a quarter of their shaking
  float shakeDegree = 10;
  SETTINGS(SolveChecker, orderedChildren, animatorKey, shakeTween, shakeDegree)

  bool CheckIsSolved(LevelObject& callingObject) override;

 protected:
  void Enabled() override;

 private:
  void ChildTouched(RadialChild& child);
  void Activate(RadialChild& child, bool isActive);
  void Shake(RadialChild& child);

  std::size_t m_currIndex = 0;  // of the next one
  TweenId m_shake = 0;          // of the last one
};
