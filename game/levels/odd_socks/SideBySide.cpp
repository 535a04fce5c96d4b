#include "game/levels/odd_socks/SideBySide.h"

#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(SideBySide)

void SideBySide::OnDropObject(DragObject& dropped) {
  if (!dropped.InsideTarget()) MakeRoom(dropped);
  Draggables::OnDropObject(dropped);
}

void SideBySide::MakeRoom(const DragObject& dropped) {
  for (DragObject* partner : dragObjects) {
    if (!partner->Placed() || !partner->TakesInput()) continue;  // as in a shut drawer, behind what lies on the chest
    const Collider* taken = partner->ActiveTarget();
    if (!taken || !Helpers::Contains(dropped.targets, taken) || !taken->Contains(dropped.objectPos.xy())) continue;
    for (Collider* beside : GetSiblingTargets(*taken)) {
      if (!GetObjectsInTarget(*beside).empty()) continue;
      partner->FlushTargets();
      partner->CancelSnap();
      return OnTargetEntered(*partner, *beside);
    }
  }
}
