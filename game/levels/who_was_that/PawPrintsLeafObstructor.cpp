#include "game/levels/who_was_that/PawPrintsLeafObstructor.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(PawPrintsLeafObstructor)

// The hand keeps the spot that it has taken hold of.
float PawPrintsLeafObstructor::UpdateInputRotation(Vec2) {
  const float look = AngleOf(mousePos - Pivot().Position().xy()) - 90;
  const float wanted = look + SignedAngle(initialObjRotation - initialCursorLookRotation);
  const float now = Pivot().LocalRotation();
  return now + Clamp(ShorterTurn(now, wanted), -rotationSpeed, rotationSpeed);
}
