/*
 * Lets the sleeping order count only while the screens are in their sleeping solution too, and
 * turns the last dream to suit the row's direction.
 */
#include "game/levels/pocket_pets/DLC2NanopetsShuffleables.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/Indexables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(DLC2NanopetsShuffleables)

void DLC2NanopetsShuffleables::Enabled() {
  Shuffleables::Enabled();
  // A screen can change while no pet moves, so the solution has to be checked then as well.
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(shuffleObjects, this,
                                                             &DLC2NanopetsShuffleables::ScreenChanged);
}

bool DLC2NanopetsShuffleables::CheckSolutionIsLegal(int solutionId) const {
  if (solutionId != SLEEPING_SOLUTION_INDEX) return true;
  if (!screenIndexables) return false;
  // Brought up to date first, as the screens' own check may not have run since the change.
  screenIndexables->UpdateSolvedCondition();
  return screenIndexables->IsSolved && screenIndexables->SolutionId == SLEEPING_SOLUTION_INDEX;
}

void DLC2NanopetsShuffleables::OnSolved() {
  Shuffleables::OnSolved();
  const ObjectsOrder* chain = solutions.empty() ? nullptr : solutions[SLEEPING_SOLUTION_INDEX];
  if (lastDream && chain)
    lastDream->SetLocalScale({chain->OrderState == OrderState::ReverseOrdered ? -1.0f : 1.0f, 1, 1});
}
