#include "game/levels/beach_finds/BeachFindsLevel.h"

#include <iterator>

#include "engine/physics/PolygonCollider.h"
#include "engine/render/Outline.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/layouts/LieApart.h"
#include "game/levels/beach_finds/ShellsRandomizerData.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/mechanics/arrangements/SymmetricalPlaceables.h"

REGISTER_COMPONENT(BeachFindsLevel)

void BeachFindsLevel::Init(const Beach& beach) {
  cloth->sprite = towels.at(beach.towel).cloth;
  Placeables->SeamSprite->sprite = towels[beach.towel].stripe;
  cat->sprite = sculptures.at(beach.sculpture).withCat;
  sand->sprite = sculptures[beach.sculpture].left;
  shade->SetLocalPosition(Vec3(shades.at(beach.hour)));
  Placeables->Init(CreateObjects(beach.finds), true);
  std::vector<Collider*> washedUp;
  for (const PlaceableObject* find : Placeables->PlaceableObjects) washedUp.push_back(find->collider);
  LieApart(washedUp, Placeables->ObjectsContainer->Need<Collider>(), {});
}

static void Simplify(PolygonCollider& shape) {
  constexpr float tolerance = 0.1f;
  std::vector<PolygonCollider::Path> paths = shape.Paths();
  for (PolygonCollider::Path& path : paths) path = Simplified(std::move(path), tolerance);
  shape.SetPaths(std::move(paths));
}

std::vector<Ref<PlaceableObject>> BeachFindsLevel::CreateObjects(int setIndex) const {
  constexpr float degrees[] = {25, -20, 40, -10};  // as they were washed up, one after the other
  std::vector<Ref<PlaceableObject>> finds;
  for (const auto& entry : RngData->ObjectSets.at(setIndex).objects) {
    SceneObject& object = *Instantiate(*RngData->ShellPrefab, &*Placeables->ObjectsContainer);
    object.name = entry.sprite->name;
    const Ref eyes = object.Child("Eyes");
    if (entry.symmetrical) eyes->SetActive(false);  // until it has its place
    else DestroyNow(eyes);
    auto& find = object.Need<PlaceableObject>();
    find.Init(entry.sprite, entry.symmetrical);
    Simplify(*find.collider.As<PolygonCollider>());
    if (!entry.symmetrical) find.pickupAngles = {degrees[finds.size() % std::size(degrees)]};
    object.SetLocalRotation(find.pickupAngles.front());
    find.SetDragBounds(Placeables->boundsCollider);
    find.objectSFX->SoundLike(entry.material);
    finds.push_back(&find);
  }
  return finds;
}
