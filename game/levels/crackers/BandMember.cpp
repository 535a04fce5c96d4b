#include "game/levels/crackers/BandMember.h"

#include "engine/animation/Animator.h"
#include "game/levels/crackers/CrackersShuffleables.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(BandMember)

void BandMember::Update() {
  auto* looks = object().Get<Animator>();
  looks->SetBool("Free", !object().GetInParents<CrackersShuffleables>());
  looks->SetBool("Plays", object().Get<LevelObject>()->Placed());
}
