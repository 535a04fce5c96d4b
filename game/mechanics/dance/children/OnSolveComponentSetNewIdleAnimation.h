#pragma once
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"

class SolveChecker;

// Beside a SolveChecker: once that is content, others idle in another way.
class OnSolveComponentSetNewIdleAnimation : public Component {
 public:
  RDPObjectAnimManager::AnimationOption newAnim = RDPObjectAnimManager::AnimationOption::ROTATE_JIG;
  std::vector<Ref<RDPObjectAnimManager>> objectsToAnimate;
  SETTINGS(Component, newAnim, objectsToAnimate)

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<SolveChecker> m_checker;
};
