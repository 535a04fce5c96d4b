/*
 * Grants a target only if the dragged thing's attributes match the solution of the group that the
 * target lies in.
 */
#include "game/mechanics/switches/IndexableTargetDelegate.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/mechanics/switches/IndexedSolution.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(IndexableTargetDelegate)

bool IndexableTargetDelegate::PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets*) {
  // The first group that holds the target decides, even if a later one holds it too. A target in
  // no group, or in one without a solution, is refused.
  const auto group = std::find_if(
      targetsToIndexSolutions.begin(), targetsToIndexSolutions.end(),
      [&](const auto& targets) { return targets.TargetGroup && target.object().IsIn(*targets.TargetGroup); });
  if (group == targetsToIndexSolutions.end() || !group->IndexedSolution) return false;
  const std::vector<IndexedAttribute*> states = obj.object().AllInChildren<IndexedAttribute>(Inactive::Included);
  return group->IndexedSolution->IndexesMatch({states.begin(), states.end()});
}
