#include "game/menus/dialogs/UIModalAside.h"

#include <algorithm>
#include <set>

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

// What can be taken, and what moves by itself: a cat, say.
static std::set<const SpriteRenderer*> WhatMatters(const LevelInterface& level) {
  std::set<const SpriteRenderer*> pictures;
  const auto add = [&](const SceneObject& thing) {
    for (const SpriteRenderer* picture : thing.AllInChildren<SpriteRenderer>()) pictures.insert(picture);
  };
  for (const LevelObject* thing : level.allLevelObjects())
    if (thing) add(thing->object());
  for (const Animator* moving : level.LevelTransform()->AllInChildren<Animator>()) add(moving->object());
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
  const std::set<const SpriteRenderer*> pictures = WhatMatters(*level);
  const auto covered = [&](Vec2 place) {
    const Rect sheet = Rect::Around(camera->At() + place * unitsPerPixel, size * unitsPerPixel);
    float area = 0;
    for (const SpriteRenderer* picture : pictures) {
      const Rect common = Common(sheet, picture->WorldBounds().Flat());
      if (!common.IsEmpty()) area += common.Size().x * common.Size().y;
    }
    return area;
  };

  const Vec2 places[] = {{room.x, room.y}, {-room.x, room.y}, {room.x, 0}, {-room.x, 0},
                         {room.x, lowest}, {-room.x, lowest}, {0, lowest}, {0, room.y}};
  return *std::ranges::min_element(places, {}, covered);
}
