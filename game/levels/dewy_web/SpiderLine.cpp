#include "game/levels/dewy_web/SpiderLine.h"

#include "engine/core/SceneObject.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SpiderLine)

void SpiderLine::LateUpdate() {
  object().Need<LineRenderer>().points = {AnchorPoint, Spider->object().Position() + Offset};
}
