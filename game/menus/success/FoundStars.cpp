#include "game/menus/success/FoundStars.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(FoundStars)

void FoundStars::Created() {
  const LevelInterface* level = LevelInterface::Active();
  for (int i = 0; level && i < level->SolutionCount; ++i) {
    Image& picture = Instantiate(*star, &object())->Need<Image>();
    if (i < level->SolutionsFoundCount()) picture.sprite = found;
  }
}
