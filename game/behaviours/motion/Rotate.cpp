#include "game/behaviours/motion/Rotate.h"

#include "engine/core/Clock.h"
#include "game/helpers/Hierarchy.h"

REGISTER_COMPONENT(Rotate)

void Rotate::Update() {
  if (LookRotation == Vec3()) return;
  const float turn = RotateSpeed * (Helpers::HasLayer(object(), "UI") ? TheClock.realFrame : TheClock.frame);
  const float rotation = object().Rotation(), rest = ShorterTurn(rotation, AngleOf(LookRotation.xy()));
  object().SetRotation(rotation + (Constant ? turn : MoveTowards(0, rest, turn)));
}
