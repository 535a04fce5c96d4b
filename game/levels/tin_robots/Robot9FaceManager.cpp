#include "game/levels/tin_robots/Robot9FaceManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(Robot9FaceManager)

void Robot9FaceManager::Created() { faceAnimator = object().Get<Animator>(); }

void Robot9FaceManager::Update() {
  if (!leftAntenna || !rightAntenna) return;
  const bool nowHappy = leftAntenna->CurrentIndex == 1 && rightAntenna->CurrentIndex == 1;
  if (nowHappy == isHappy) return;
  isHappy = nowHappy;
  if (faceAnimator) faceAnimator->SetBool(goToHappyFace, isHappy);
}
