#include "game/mechanics/peeling/Stickables.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/mechanics/sliding/PanObjectBase.h"

REGISTER_COMPONENT(Stickables)

void Stickables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(stickerObjects, this, &Stickables::CheckStickerPlacement);
}

void Stickables::Started() {
  SetObjects(stickerObjects);
  RegisterObjectController();
  for (const Ref<StickerObject>& sticker : std::vector(stickerObjects))
    if (sticker) CheckStickerPlacement(*sticker);
}

void Stickables::CheckStickerPlacement(StickerObject& sticker) {
  Judge(sticker);
  if (stickerAreasExclusive)  // it may have joined or left another one
    for (const Ref<StickerObject>& other : std::vector(stickerObjects))
      if (other && other != &sticker && !other->insideValidAreas.empty()) Judge(*other);
  if (sortStuckStickersBySize) SortBySize();
  CheckSolvedCondition();
}

void Stickables::Judge(StickerObject& sticker) {
  const bool wasPlaced = sticker.Placed();
  sticker.SetPlaced(BelongsThere(sticker));
  if (sticker.snapToSurface && sticker.snappableAreas == StickerObject::SnappableAreas::PlacementSurfaces &&
      sticker.Placed() && !wasPlaced)
    sticker.Snap();
}

bool Stickables::BelongsThere(const StickerObject& sticker) const {
  if (!sticker.insideValidAreas.empty()) return !stickerAreasExclusive || IsExclusiveInArea(sticker);
  return sticker.validAreas.empty() && !sticker.InsideStickableArea();
}

bool Stickables::IsExclusiveInArea(const StickerObject& sticker) const {
  return std::none_of(stickerObjects.begin(), stickerObjects.end(), [&](const StickerObject* other) {
    return other && other != &sticker && other->object().name == sticker.object().name &&
           Helpers::ListsIntersect(other->insideValidAreas, sticker.insideValidAreas);
  });
}

void Stickables::SortBySize() {
  auto size = [](const StickerObject* sticker) {
    const Vec2 size = sticker && sticker->pluckObj ? sticker->pluckObj->originSize : Vec2();
    return size.x * size.y;
  };
  StableSort(stickerObjects, [&](const auto& a, const auto& b) { return size(a) > size(b); });
  int order = 0;
  for (const StickerObject* sticker : stickerObjects) {
    if (sticker && sticker->renderer) Helpers::SetRendererSortOrder(*sticker->renderer, order);
    ++order;
  }
}

void Stickables::CheckSolvedCondition() {
  const bool areAllPlaced = LevelObject::AreAllPlaced(stickerObjects);
  if (areAllPlaced) PanToStickers();
  Report(areAllPlaced, Dependencies::Ignored);
}

// What has been slid aside, such as a stuck-on label on a turning ring, comes into view.
void Stickables::PanToStickers() {
  for (const StickerObject* sticker : stickerObjects) {
    const Collider* area = sticker ? sticker->InsideStickableArea() : nullptr;
    if (auto* panned = area ? area->object().Get<PanObjectBase>() : nullptr)
      panned->AutoPanToChildObject(sticker->object(), {0, 0});
  }
}
