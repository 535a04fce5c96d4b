#include "game/levels/sewing_trays/PartsWished.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/sewing_trays/MissesItsOwn.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(PartsWished)

void PartsWished::Started() {
  for (const SceneObject* picture : object().Children()) m_places.push_back(picture->LocalPosition());
}

void PartsWished::Show() {
  const auto& parts = object().NeedInParents<MissesItsOwn>().parts;
  const auto missing = std::ranges::count_if(parts, [](const LevelObject* part) { return !part->Placed(); });
  object().Need<SpriteRenderer>().SetEnabled(missing == 0);
  for (std::size_t i = 0; i < m_places.size(); ++i) {
    SceneObject& picture = *object().Children()[i];
    picture.SetActive(!parts[i]->Placed());
    picture.SetLocalPosition(missing == 1 ? Vec3() : m_places[i]);
  }
}
