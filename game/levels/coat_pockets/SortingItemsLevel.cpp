#include "game/levels/coat_pockets/SortingItemsLevel.h"

#include "engine/render/SpriteRenderer.h"
#include "game/answers/Refuses.h"
#include "game/audio/ObjectSFX.h"
#include "game/input/GameCursor.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"
#include "game/levels/coat_pockets/SortingItems_Draggables.h"
#include "game/levels/coat_pockets/WornCoat.h"

REGISTER_COMPONENT(SortingItemsLevel)

SortingItems SortingItemsLevel::Draw(Random& random) const {
  SortingItems drawn = layout;
  const auto& design = Item->Need<SortingItem_DragObject>();
  for (SortingItems::Item& item : drawn.items) item.Flip(random, design);
  return drawn;
}

void SortingItemsLevel::Init(const SortingItems& items) {
  std::vector<Ref<LevelObject>> things;
  for (const SortingItems::Item& item : items.items) {
    SceneObject& object = *Instantiate(*Item, ItemsContainer);
    object.name = item.sprite->name;
    object.SetLocalPosition(Vec3(item.at));
    object.SetLocalRotation(item.degrees);
    auto& picture = object.Need<SpriteRenderer>();
    picture.sprite = item.sprite;
    picture.flipX = item.flipX;
    picture.flipY = item.flipY;
    auto& thing = object.Need<SortingItem_DragObject>();
    thing.ItemIndex = item.ItemIndex;
    thing.ColorIndex = item.ColorIndex;
    object.Need<ObjectSFX>().material = item.material;
    object.SetActive(true);  // only now its collider takes the picture's outline, and its sounds those of its material
    thing.SetSortOrderAndZDepth(GameCursor::Input()->NextLayerIndex());
    things.push_back(&thing);
    if (Bed) Bed->things.push_back(&thing);
  }
  Controller->SetNewDragObjects(things, false);
  if (Coat) Coat->Show(items.coat);
}
