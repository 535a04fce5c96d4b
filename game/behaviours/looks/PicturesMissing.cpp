#include "game/behaviours/looks/PicturesMissing.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(PicturesMissing)

void PicturesMissing::Update() {
  if (object().Parent()->LocalScale().y > 0) return;
  const auto isMissing = [](const Picture& picture) { return !LevelObject::AreAllPlaced(picture.of); };
  const auto first = std::ranges::find_if(pictures, isMissing);
  if (first != pictures.end()) object().Get<SpriteRenderer>()->sprite = first->sprite;
}
