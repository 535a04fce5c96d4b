#include "game/levels/attic_window/LiesOnStars.h"

#include "engine/physics/Collider.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/flow/Level.h"
#include "game/levels/attic_window/ConnectingStar_DragObject.h"
#include "game/levels/attic_window/TelescopeLevel.h"
#include "game/levels/attic_window/VectorImageView.h"

REGISTER_COMPONENT(LiesOnStars)

void LiesOnStars::LateUpdate() {
  for (ConnectingStar_DragObject* star : level->View().PlaceableStars) {
    SceneObject& shown = star->object();
    // Its place within the picture is the one that it will have once the sky stands still.
    const bool isCovered = !star->Placed() && collider->Contains(shown.LocalPosition().xy());
    shown.SetActive(star->TakesInput() || !isCovered);  // it doesn't come flying with the others
    shown.Need<Lamp>().SetEnabled(!isCovered);
    star->SetObscured(isCovered);
    if (isCovered) object().NeedInParents<Level>().SetupLevelObjects({this}, false, false);  // keys find it, too
  }
}
