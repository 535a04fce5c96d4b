#include "game/levels/supper_tray/Snatches.h"

#include "engine/core/Tweens.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(Snatches)

void Snatches::Snatch() {
  if (auto* body = thing->Get<Rigidbody>()) body->SetSimulated(false);
  thing->SetParent(mouth);
  const auto* face = mouth->GetInParents<SpriteRenderer>();
  if (auto* picture = thing->Get<SpriteRenderer>(); picture && face) Helpers::DrawWith(*picture, *face, 2);
  TheTweens.MoveLocal(*thing, {}, seconds, {.ease = Ease::OutQuad});
  TheTweens.TurnLocalTo(*thing, 0, seconds);
}
