#include "game/menus/dialogs/UIModalAside.h"

#include <algorithm>
#include <map>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(UIModalAside)

// How much a picture matters: most, what has been put in order; a little, what moves by itself or answers the hand.
static std::map<const SpriteRenderer*, float> WhatMatters(const LevelInterface& level) {
  std::map<const SpriteRenderer*, float> pictures;
  const auto add = [&](const SceneObject& thing, float weight) {
    for (const SpriteRenderer* picture : thing.AllInChildren<SpriteRenderer>()) pictures.emplace(picture, weight);
  };
  for (const LevelObject* thing : level.allLevelObjects())
    if (thing) add(thing->object(), 20);
  for (const Animator* moving : level.LevelTransform()->AllInChildren<Animator>()) add(moving->object(), 1);
  return pictures;
}

Vec2 UIModalAside::PlaceFor(Vec2 size) const {
  const Camera* camera = Camera::Main();
  const LevelInterface* level = LevelInterface::Active();
  if (!camera || !level || !level->LevelIsLoaded()) return modalPlace;

  constexpr float kMargin = 20;  // canvas pixels
  const float bar = MenuManager::Instance()->GetMenu<RetryMenu>()->ButtonsContainer->Size().y;
  const Vec2 room = (Helpers::screenSize() - size) * 0.5f - Vec2{kMargin, kMargin};
  const float lowest = std::min(room.y, bar - room.y - kMargin);
  const float unitsPerPixel = camera->View().Size().y / Helpers::screenSize().y;
  const std::map<const SpriteRenderer*, float> pictures = WhatMatters(*level);
  const auto covered = [&](Vec2 place) {
    const Rect sheet = Rect::Around(camera->At() + place * unitsPerPixel, size * unitsPerPixel);
    float area = 0;
    for (const auto& [picture, weight] : pictures) {
      const Rect common = Common(sheet, picture->WorldBounds().Flat());
      if (!common.IsEmpty()) area += common.Size().x * common.Size().y * weight;
    }
    return area;
  };

  const Vec2 places[] = {{room.x, room.y}, {-room.x, room.y}, {room.x, 0}, {-room.x, 0},
                         {room.x, lowest}, {-room.x, lowest}, {0, lowest}, {0, room.y}};
  return *std::ranges::min_element(places, {}, covered);
}
