#include "game/objects/SelectionGroup.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/StableSort.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/objects/IObjectRows.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(SelectionGroup)

void SelectionGroup::Started() {
  if (selectionType == SelectionType::Grid && !selectionGrid)
    LogWarning("SelectionType.Grid is set but no Grid has been assigned to reference.");
}

bool SelectionGroup::Lists(const LevelObject& object) {
  SortSelectionObjects();  // what a grid or a controller lends it may not be listed yet
  return Helpers::Contains(GroupObjects, &object);
}

// ---- In which order

static bool IsFurtherLeft(const Ref<LevelObject>& a, const Ref<LevelObject>& b) {
  Vec2 atA = a->SelectionPoint(), atB = b->SelectionPoint();
  return atA.x != atB.x ? atA.x < atB.x : atA.y < atB.y;
}

static bool IsLower(const Ref<LevelObject>& a, const Ref<LevelObject>& b) {
  Vec2 atA = a->SelectionPoint(), atB = b->SelectionPoint();
  return atA.y != atB.y ? atA.y < atB.y : atA.x < atB.x;
}

void SelectionGroup::SortSelectionObjects() {
  std::erase_if(GroupObjects, [](const Ref<LevelObject>& object) { return !object; });
  switch (selectionType) {
    case SelectionType::LeftToRight: return StableSort(GroupObjects, IsFurtherLeft);
    case SelectionType::TopToBottom: return StableSort(GroupObjects, IsLower);
    case SelectionType::Grid: return TakeObjectsOfGrid();
    case SelectionType::Index:
      if (const auto* controller = object().Get<ObjectController>(); controller && GroupObjects.empty())
        GroupObjects = *controller->ManagedObjects();
  }
}

void SelectionGroup::TakeObjectsOfGrid() {
  if (!selectionGrid) return;
  GroupObjects.clear();
  for (int row = selectionGrid->RowCount() - 1; row >= 0; --row)
    for (LevelObject* object : selectionGrid->ObjectsInRow(row))
      // A large block stands in several cells: listed twice, it would follow upon itself for ever.
      if (object && !Helpers::Contains(GroupObjects, object)) GroupObjects.push_back(object);
}

// ---- Stepping through it

std::vector<LevelObject*> SelectionGroup::FilterSelectableGroupObjects() const {
  std::vector<LevelObject*> selectable;
  for (LevelObject* object : GroupObjects)
    if (object && object->Selectable()) selectable.push_back(object);
  return selectable;
}

static int ClosestIndex(const std::vector<LevelObject*>& objects, Vec2 pos) {
  auto isCloser = [pos](const LevelObject* a, const LevelObject* b) {
    return Length(a->SelectionPoint() - pos) < Length(b->SelectionPoint() - pos);
  };
  if (objects.empty()) return SelectionGroup::NO_OBJECT_FOUND;
  return static_cast<int>(std::min_element(objects.begin(), objects.end(), isCloser) - objects.begin());
}

int SelectionGroup::GetClosestObjectIndexToPosition(Vec2 pos) const {
  return ClosestIndex(FilterSelectableGroupObjects(), pos);
}

LevelObject* SelectionGroup::GetClosestObjectToPosition(Vec2 pos) const {
  std::vector<LevelObject*> objects = FilterSelectableGroupObjects();
  int closest = ClosestIndex(objects, pos);
  return closest == NO_OBJECT_FOUND ? nullptr : objects[closest];
}

bool SelectionGroup::HandIsAtSelectionPoint(const LevelObject& object) {
  constexpr float aPixelOrTwo = 0.02f;
  return Length(object.SelectionPoint() - GameCursor::Input()->cursorWorldPos) < aPixelOrTwo;
}

LevelObject* SelectionGroup::GetNextSelection(SelectionBehaviour selectionBehaviour) {
  SortSelectionObjects();
  const GameCursor& cursor = *GameCursor::Input();
  LevelObject* closest = GetClosestObjectToPosition(cursor.cursorWorldPos);
  if (!closest && selectionBehaviour != SelectionBehaviour::ClosestToCursor)  // all of it is done
    return GetConnectedSelectionGroupObject(selectionBehaviour == SelectionBehaviour::NextOfClosestToCursor
                                                ? GroupChangeCondition::RightEdgeSelection
                                                : GroupChangeCondition::LeftEdgeSelection);
  bool isThere = closest && (cursor.CursorIsHoveringLevelObject(*closest) || HandIsAtSelectionPoint(*closest));
  if (!isThere) return closest;
  return GetNextSelection(GetClosestObjectIndexToPosition(cursor.cursorWorldPos), selectionBehaviour);
}

LevelObject* SelectionGroup::GetNextSelection(int startIndex, SelectionBehaviour selectionBehaviour) {
  std::vector<LevelObject*> objects = FilterSelectableGroupObjects();
  int count = static_cast<int>(objects.size());
  if (startIndex < 0 || startIndex >= count) return nullptr;
  switch (selectionBehaviour) {
    case SelectionBehaviour::ClosestToCursor: return objects[startIndex];
    case SelectionBehaviour::NextOfClosestToCursor:
      if (startIndex + 1 < count) return objects[startIndex + 1];
      return allowSelectionWrap ? objects.front()
                                : GetConnectedSelectionGroupObject(GroupChangeCondition::RightEdgeSelection);
    case SelectionBehaviour::PrevOfClosestToCursor:
      if (startIndex > 0) return objects[startIndex - 1];
      return allowSelectionWrap ? objects.back()
                                : GetConnectedSelectionGroupObject(GroupChangeCondition::LeftEdgeSelection);
  }
  return nullptr;
}

LevelObject* SelectionGroup::GetConnectedSelectionGroupObject(GroupChangeCondition conditionToMatch) const {
  for (const ConnectedGroup& connected : ConnectedGroups)
    if (connected.condition == GroupChangeCondition::AnyEdgeSelection || connected.condition == conditionToMatch)
      return connected.group ? connected.group->GetNextSelection(SelectionBehaviour::ClosestToCursor) : nullptr;
  return nullptr;
}
