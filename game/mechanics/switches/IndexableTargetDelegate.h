#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

class IndexedSolution;

// Opens groups of targets to what is in the right state alone: an umbrella stand takes only folded ones.
class IndexableTargetDelegate : public Component, public ITargetDelegate {
 public:
  struct TargetsToIndexSolutions {
    Ref<SceneObject> TargetGroup;
    Ref<::IndexedSolution> IndexedSolution;  // has to fit all attributes of the thing and those below it
    RECORD(TargetGroup, IndexedSolution)
  };
  std::vector<TargetsToIndexSolutions> targetsToIndexSolutions;  // no other targets are open
  SETTINGS(Component, targetsToIndexSolutions)

  bool PermitTargetDetection(DragObject& obj, Collider& target, GameObjectSets* indexedTargets) override;
};
