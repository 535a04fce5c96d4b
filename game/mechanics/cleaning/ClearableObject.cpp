#include "game/mechanics/cleaning/ClearableObject.h"

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/ClearingObject.h"

REGISTER_COMPONENT(ClearableObject)

void ClearableObject::Created() {
  LevelObject::Created();
  if (!CollisionGrid) CollisionGrid = object().Get<CollisionGridObject>();
  if (!CollisionGrid) CollisionGrid = object().Add<CollisionGridObject>();
}

void ClearableObject::Update() {
  if (Placed() || !collider || !CollisionGrid->Active()) return;
  std::vector<const CollisionGridObject*> cloths, others;
  for (Collider* touching : Physics::Get().Overlapping(*collider)) {
    const SceneObject& thing = touching->object();
    if (const auto* cloth = thing.GetInParents<ClearingObject>()) {
      if (cloth->isBeingHeld) cloths.push_back(cloth->CollisionGrid);
    } else if (const auto* cover = thing.GetInParents<ICollisionGrid>(); cover && !thing.Get<ClearableObject>()) {
      if (IsBelow(*cover)) others.push_back(cover->CollisionGridObj());
    }
  }
  if (cloths.empty() || CollisionGrid->EvaluateOverlaps(cloths) < ClothOverlapCleanableThreshold) return;
  if (CollisionGrid->EvaluateOverlaps(others) <= ObstructedNormalCleanableThreshold) Clear();
}

bool ClearableObject::IsBelow(const ICollisionGrid& cover) const {
  const SpriteRenderer* above = cover.SpriteRenderer();
  if (!above || !renderer) return true;
  return std::pair(above->sortingLayer, above->sortingOrder) >=
         std::pair(renderer->sortingLayer, renderer->sortingOrder);
}

void ClearableObject::Clear() {
  SetPlaced(true, nullptr, true);  // its place in the level's count is that of the moment when it has gone
  if (objectSFX) objectSFX->Placed();
  object().SetActive(false);
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});
}
