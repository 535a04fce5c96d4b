#include "game/objects/NestingDrawersSelectionGroup.h"

#include "engine/core/SceneObject.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/input/HitOrder.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(NestingDrawersSelectionGroup)

std::vector<LevelObject*> NestingDrawersSelectionGroup::FilterSelectableGroupObjects() const {
  std::vector<LevelObject*> selectable = SelectionGroup::FilterSelectableGroupObjects();
  std::erase_if(selectable, [this](const LevelObject* member) { return IsCovered(*member); });
  return selectable;
}

bool NestingDrawersSelectionGroup::IsCovered(const LevelObject& member) const {
  std::vector<Collider*> there;
  for (const LevelObject* drawer : nestingDrawerObjects)
    if (drawer && drawer->collider && Helpers::IsInside(*drawer->collider, member.object().Position().xy()))
      there.push_back(drawer->collider);
  if (!Helpers::Contains(nestingDrawerObjects, &member)) there.push_back(member.collider);
  return !Helpers::GetHitsAbove(*member.collider, there).empty();
}
