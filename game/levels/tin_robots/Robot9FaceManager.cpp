#include "game/levels/tin_robots/Robot9FaceManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(Robot9FaceManager)

void Robot9FaceManager::Created() { faceAnimator = object().Get<Animator>(); }

void Robot9FaceManager::Update() {
  if (!leftAntenna || !rightAntenna) return;
  const bool isLeftUp = leftAntenna->CurrentIndex == 1, isRightUp = rightAntenna->CurrentIndex == 1;
  const bool lacksHeart = heart && !heart->Placed();
  const bool nowHappy = !lacksHeart && isLeftUp && isRightUp;
  const bool nowHalfHappy = !nowHappy && (heart ? !lacksHeart : isLeftUp || isRightUp);
  if (nowHappy == isHappy && nowHalfHappy == isHalfHappy) return;
  isHappy = nowHappy;
  isHalfHappy = nowHalfHappy;
  if (!faceAnimator) return;
  faceAnimator->SetBool(goToHappyFace, isHappy);
  faceAnimator->SetBool(goToHalfHappyFace, isHalfHappy);
}
