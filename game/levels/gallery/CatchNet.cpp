#include "game/levels/gallery/CatchNet.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/levels/gallery/Frame_RotateObject.h"
#include "game/levels/gallery/Frame_Rotateables.h"

REGISTER_COMPONENT(CatchNet)

void CatchNet::TriggerBegin(Collider& other) {
  if (Controller && other.object().GetInParents<Frame_RotateObject>()) Controller->ResetProgress();
}
