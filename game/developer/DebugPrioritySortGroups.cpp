#include "game/developer/DebugPrioritySortGroups.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(DebugPrioritySortGroups)

DebugPrioritySortGroups::PrioritySortingGroups::PrioritySortingGroups(SceneObject& object, SortingGroup* group)
    : obj(&object), prioritySortGroup(group) {
  if (!group) return;
  sortGroupLayer = WordFor(group->sortingLayer);
  sortOrder = group->sortingOrder;
}

void DebugPrioritySortGroups::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped, GameEvent_LevelTransitionInComplete>(
      this, &DebugPrioritySortGroups::RefreshLater);
}

void DebugPrioritySortGroups::Started() {
  for (const ObscureCollider* covered : LevelInterface::Active()->LevelTransform()->AllInChildren<ObscureCollider>())
    for (const Ref<Collider>& obscurer : covered->obscuringObjects)
      if (obscurer && !Helpers::Contains(m_obscurers, obscurer)) m_obscurers.push_back(obscurer);
}

void DebugPrioritySortGroups::RefreshLater(GameEventData&) {
  TheTweens.Call(0.5f, {this, &DebugPrioritySortGroups::Refresh}, {.on = &object()});
}

void DebugPrioritySortGroups::Refresh() {
  if (!LevelInterface::Active()) return;  // it has been left meanwhile
  prioritySortingGroups.clear();
  for (const Ref<LevelObject>& thing : LevelInterface::Active()->allLevelObjects())
    if (thing) List(thing->object());
  std::erase(m_obscurers, nullptr);
  for (const Ref<Collider>& obscurer : m_obscurers) List(obscurer->object());

  std::string text = "Sorting groups:";
  for (const PrioritySortingGroups& entry : prioritySortingGroups)
    text += "\n  " + entry.obj->name + ": " +
            (entry.prioritySortGroup ? entry.prioritySortGroup->object().name + ", " + entry.sortGroupLayer + " " +
                                           std::to_string(entry.sortOrder)
                                     : "none");
  LogInfo(text);
}

void DebugPrioritySortGroups::List(SceneObject& object) {
  prioritySortingGroups.emplace_back(
      object, debugRecursive ? Helpers::GetTopmostSortingGroup(object) : Helpers::GetPrioritySortingGroup(object));
}
