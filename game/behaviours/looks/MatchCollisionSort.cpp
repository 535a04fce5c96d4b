#include "game/behaviours/looks/MatchCollisionSort.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Contact.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(MatchCollisionSort)

void MatchCollisionSort::ContactBegin(const Contact& contact) {
  auto* own = object().Get<SpriteRenderer>();
  auto* other = contact.other ? contact.other->object().Get<SpriteRenderer>() : nullptr;
  if (own && other) Helpers::DrawWith(*own, *other);
}
