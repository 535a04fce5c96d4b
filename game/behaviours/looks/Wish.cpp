#include "game/behaviours/looks/Wish.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Wish)

void Wish::Update() {
  if (object().Parent()->LocalScale().y <= 0) Choose();
}
