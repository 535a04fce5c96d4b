#include "game/levels/tin_robots/Robot9FaceManager.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(Robot9FaceManager)

Robot9FaceManager::Mood Robot9FaceManager::CurrentMood() const {
  if (chest->ContainedObjects().empty()) return Mood::Asleep;
  if (!heart->Placed()) return Mood::Shaken;
  return leftAntenna->CurrentIndex == 1 && rightAntenna->CurrentIndex == 1 ? Mood::Happy : Mood::Content;
}

void Robot9FaceManager::Update() { object().Need<Animator>().SetInteger("Mood", static_cast<int>(CurrentMood())); }
