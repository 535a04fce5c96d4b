#include "game/levels/crackers/BandMember.h"

#include "engine/animation/Animator.h"
#include "engine/render/DrawOrder.h"
#include "game/levels/crackers/CrackersShuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(BandMember)

void BandMember::Created() { m_size = object().LocalScale(); }

void BandMember::Update() {
  auto* looks = object().Get<Animator>();
  auto* member = object().Get<DragObjectBase>();
  looks->SetBool("Free", !object().GetInParents<CrackersShuffleables>());
  looks->SetBool("Plays", member->Placed());
  member->originObjectScale = m_size;                      // to which he returns, let go
  member->initialSortingLayer = SortingLayer::Foreground;  // held, and where he gets no place
}
