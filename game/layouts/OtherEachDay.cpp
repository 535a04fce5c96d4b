#include "game/layouts/OtherEachDay.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(OtherEachDay)

void OtherEachDay::Started() {
  const auto* level = object().GetInParents<Level>();
  if (!level || !level->IsRandomized() || sprites.empty()) return;
  object().Need<SpriteRenderer>().sprite = Helpers::InTurn(sprites, level->RandomSeed());
}
