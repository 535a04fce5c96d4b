#include "game/levels/moving_boxes/BoxLabel.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Search.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(BoxLabel)

void BoxLabel::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectStickToSurface>(this, &BoxLabel::Stuck); }

// The label that belongs on a box has its lower half to itself, and no other is hidden below the last one: what is in
// the way lies side by side in the other half.
void BoxLabel::Stuck(PluckObject& label) {
  const StickerObject& sticker = object().Need<StickerObject>();
  if (!sticker.IsSticking()) return;
  constexpr float height = 1.3f, width = 1.95f;
  const SceneObject& box = *object().Parent();
  auto* inside = box.Get<ClickTrigger>();
  const bool isWrong = !Helpers::Contains(sticker.validAreas, box.Get<Collider>());
  if (isWrong && inside && label.wasInteractedWith)  // what is really in it is heard
    GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = inside});
  if (const SceneObject* paw = box.Child("Paw"); paw && label.wasInteractedWith)
    paw->Need<Animator>().SetTrigger("StaysIn");
  const Vec3 place = box.Position();
  std::vector<StickerObject*> others = Helpers::FindComponentsInImmediateChildren<StickerObject>(box);
  auto owner = std::ranges::find_if(
      others, [&](const auto* other) { return Helpers::Contains(other->validAreas, box.Get<Collider>()); });
  const bool isOwned = owner != others.end();
  Vec3 lies = label.object().Position();
  const bool hidesInside = lies.y > place.y + height / 2;
  if (isWrong && !isOwned && hidesInside && label.wasInteractedWith) {  // and seen
    lies.y = place.y;
    label.MoveObjectToPosition(lies, 0.4f, Ease::InOutCubic);
  }
  const Vec2 taken = (isOwned ? place : lies).xy();
  const float free = isOwned || taken.y < place.y + height / 2 ? place.y + height : place.y;
  std::erase(others, isOwned ? *owner : object().Get<StickerObject>());

  const float near = isOwned ? height : height * 0.7f;
  auto isInTheWay = [&](const auto* other) { return Length(other->object().Position().xy() - taken) < near; };
  if (std::ranges::none_of(others, isInTheWay)) return;
  std::erase_if(others, [&](const auto* other) {
    return !isInTheWay(other) && std::abs(other->object().Position().y - free) > height;
  });
  const float last = static_cast<float>(others.size() - 1), apart = last > 0 ? width / last : 0;
  float x = place.x - apart * last / 2;
  for (const auto* other : others) {
    other->pluckObj->MoveObjectToPosition({x, free, other->object().Position().z}, 0.25f, Ease::OutCubic);
    x += apart;
  }
}

void BoxLabel::LateUpdate() {
  const auto* sticker = object().Get<StickerObject>();
  if (!sticker || !sticker->renderer || !sticker->pluckObj) return;
  const bool isPulledAt = sticker->pluckObj->isBeingHeld && !sticker->pluckObj->plucked;
  const bool isFlat = sticker->Placed() || sticker->pluckObj->isBeingHeld;
  sticker->renderer->sprite = isPulledAt ? peeled : isFlat ? flat : curled;
}
