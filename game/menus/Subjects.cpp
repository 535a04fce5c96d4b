#include "game/menus/Subjects.h"

#include <algorithm>
#include <map>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/objects/LevelObject.h"

static constexpr float kFurniture = 1;  // the least weight

Subjects::Subjects() {
  const Camera* camera = Camera::Main();
  const LevelInterface* level = LevelInterface::Active();
  if (!camera || !level || !level->LevelIsLoaded()) return;

  std::map<const SpriteRenderer*, float> weights;
  const auto weigh = [&](const SceneObject& thing, float weight) {
    for (const SpriteRenderer* picture : thing.AllInChildren<SpriteRenderer>()) weights.emplace(picture, weight);
  };
  for (const LevelObject* thing : level->allLevelObjects())
    if (thing) weigh(thing->object(), 20);
  for (const Animator* moving : level->LevelTransform()->AllInChildren<Animator>()) weigh(moving->object(), 10);

  constexpr float kScenery = 0.6f;  // what is wider than that part of the screen
  const Rect view = camera->View();
  const float pixels = Helpers::screenSize().y / view.Size().y;
  for (const SpriteRenderer* picture : level->LevelTransform()->AllInChildren<SpriteRenderer>()) {
    const Rect seen = Common(picture->WorldBounds().Flat(), view);
    if (seen.IsEmpty() || seen.Size().x > view.Size().x * kScenery || picture->color.a < 0.1f) continue;
    const auto weight = weights.find(picture);
    m_pictures.push_back({{(seen.min - view.Centre()) * pixels, (seen.max - view.Centre()) * pixels},
                          weight == weights.end() ? kFurniture : weight->second});
  }
}

float Subjects::CoveredBy(const Rect& area) const {
  float covered = 0;
  for (const auto& [picture, weight] : m_pictures)
    if (const Rect common = Common(area, picture); !common.IsEmpty())
      covered += common.Size().x * common.Size().y * weight;
  return covered;
}

Vec2 Subjects::EmptiestPlace(Vec2 size) const {
  constexpr float kMargin = 16;
  const Vec2 room = (Helpers::screenSize() - size) * 0.5f - Vec2{kMargin, kMargin};
  std::vector<Vec2> places;  // where all are alike, it is the corner that praises
  for (const float along : {-1.0f, 1.0f, 0.0f, -0.5f, 0.5f})
    for (const float side : {-1.0f, 1.0f})
      places.push_back(room * Vec2{along, side}), places.push_back(room * Vec2{side, along});
  return *std::ranges::min_element(places, {}, [&](Vec2 place) { return CoveredBy(Rect::Around(place, size)); });
}
