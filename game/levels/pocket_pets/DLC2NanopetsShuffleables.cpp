#include "game/levels/pocket_pets/DLC2NanopetsShuffleables.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/Indexables.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(DLC2NanopetsShuffleables)

void DLC2NanopetsShuffleables::Enabled() {
  Shuffleables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(shuffleObjects, this,
                                                             &DLC2NanopetsShuffleables::ScreenChanged);
}

bool DLC2NanopetsShuffleables::CheckSolutionIsLegal(int solutionId) const {
  if (solutionId != SLEEPING_SOLUTION_INDEX) return true;
  if (!screenIndexables) return false;
  screenIndexables->UpdateSolvedCondition();
  return screenIndexables->IsSolved && screenIndexables->SolutionId == SLEEPING_SOLUTION_INDEX;
}

void DLC2NanopetsShuffleables::UpdateSolvedCondition() {
  constexpr float calm = 1.5f;  // seconds
  Shuffleables::UpdateSolvedCondition();
  TheTweens.Cancel(m_lullaby);
  if (!IsSolved && solutions[SLEEPING_SOLUTION_INDEX]->OrderMatches(CurrentOrder()))
    m_lullaby = TheTweens.Call(calm, {this, &DLC2NanopetsShuffleables::NextNodsOff}, {.on = &object()});
}

void DLC2NanopetsShuffleables::ObjectPickedUp(DragObjectBase& pet) {
  TheTweens.Cancel(m_lullaby);
  Shuffleables::ObjectPickedUp(pet);
}

void DLC2NanopetsShuffleables::NextNodsOff() {
  constexpr float pause = 0.45f;  // seconds
  for (const DragObjectBase* pet : ObjectsInShuffle()) {
    auto* screen = pet->object().Get<IndexedAttribute>();
    const int asleep = screen->NumIndexes() - 1;
    if (screen->CurrentIndex == asleep) continue;
    screen->SetIndex(asleep);  // which begins the wait anew
    TheTweens.Cancel(m_lullaby);
    m_lullaby = TheTweens.Call(pause, {this, &DLC2NanopetsShuffleables::NextNodsOff}, {.on = &object()});
    return;
  }
}

void DLC2NanopetsShuffleables::OnSolved() {
  Shuffleables::OnSolved();
  const ObjectsOrder* chain = solutions.empty() ? nullptr : solutions[SLEEPING_SOLUTION_INDEX];
  if (lastDream && chain)
    lastDream->SetLocalScale({chain->OrderState == OrderState::ReverseOrdered ? -1.0f : 1.0f, 1, 1});
}
