#include "game/answers/PicturesMissing.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(PicturesMissing)

static bool IsMissing(const PicturesMissing::Picture& picture) { return !LevelObject::AreAllPlaced(picture.of); }

bool PicturesMissing::Holds() const { return std::ranges::any_of(pictures, IsMissing); }

void PicturesMissing::Show() {
  const auto first = std::ranges::find_if(pictures, IsMissing);
  if (first != pictures.end()) object().Need<SpriteRenderer>().sprite = first->sprite;
}
