#include "game/levels/bowls/PushesPiles.h"

#include "engine/physics/Collider.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(PushesPiles)

void PushesPiles::LateUpdate() {
  const float end = object().Position().x - reach;
  for (const DraggablesStacked::Pile& pile : puzzle->Piles()) {
    SceneObject& base = pile->BaseObject()->object();
    const float over = DraggablesStacked::GetStackBounds(*pile).Max().x - end;
    if (over > 0) base.SetPosition(base.Position() - Vec3(over, 0, 0));
  }
}
