#include "game/mechanics/connecting/ConnectableEnds.h"

#include "engine/physics/Collider.h"
#include "game/mechanics/connecting/ConnectableObject.h"

REGISTER_COMPONENT(ConnectableEnds)

void ConnectableEnds::Created() {
  for (const ConnectableObject* piece : object().AllInChildren<ConnectableObject>(Inactive::Included))
    dragObjects->insert(dragObjects->end(), piece->Endpoints.begin(), piece->Endpoints.end());
  targetGroups = {&object()};
  matchAnyTarget = doPassiveDetection = true;
  swapOnDrop = false;
}

void ConnectableEnds::Started() {
  SetTargets();
  SetupObjects();
  solutions = targetGroups;
}

void ConnectableEnds::SetTargets() {
  std::vector<Ref<Collider>> found;
  for (const DragObject* end : dragObjects) found.push_back(end->collider);
  allTargets = found;
}

void ConnectableEnds::OnTargetEntered(DragObject& end, Collider& target) {
  const auto* piece = end.object().GetInParents<ConnectableObject>();
  if (piece && !target.object().IsIn(piece->object())) Draggables::OnTargetEntered(end, target);
}

void ConnectableEnds::OnTargetEventOccurred(DragObject& end, Collider& target, bool isEnter) {
  Draggables::OnTargetEventOccurred(end, target, isEnter);
  if (auto* other = target.object().Get<DragObject>()) UpdateActiveTargets(other);
}
