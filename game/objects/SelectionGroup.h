#pragma once
#include "engine/core/Component.h"

class IObjectRows;
class LevelObject;

// Things that the player steps through in order, such as the pencils in a tray. At its ends it hands over to the groups
// beside it. It belongs to the things below its object and to those that it lists.
class SelectionGroup : public Component {
 public:
  INNER_ENUM(SelectionType, LeftToRight, TopToBottom, Grid, Index)  // Index: as listed
  INNER_ENUM(GroupChangeCondition, AnyEdgeSelection, LeftEdgeSelection, RightEdgeSelection)
  enum class SelectionBehaviour { ClosestToCursor, PrevOfClosestToCursor, NextOfClosestToCursor };
  struct ConnectedGroup {
    Ref<SelectionGroup> group;
    GroupChangeCondition condition = GroupChangeCondition::AnyEdgeSelection;  // at which end it takes over
    RECORD(group, condition)
  };

  std::vector<Ref<LevelObject>> GroupObjects;   // Index: those of the controller beside it when left empty
  std::vector<ConnectedGroup> ConnectedGroups;  // the first one that fits takes over
  SelectionType selectionType = SelectionType::LeftToRight;
  Ref<IObjectRows> selectionGrid;   // for Grid, which goes through its rows from the top one down
  bool iterateOnly = false;         // each direction steps through it as well, and none leads elsewhere
  bool allowSelectionWrap = false;  // past an end it begins anew at the other one
  SETTINGS(Component, GroupObjects, ConnectedGroups, selectionType, selectionGrid, iterateOnly, allowSelectionWrap)

  void SetGroupObjects(std::vector<Ref<LevelObject>> objects) { GroupObjects = std::move(objects); }
  bool Lists(const LevelObject& object);

  // Where the player gets to from here; null when there is nothing.
  LevelObject* GetNextSelection(SelectionBehaviour selectionBehaviour);
  LevelObject* GetNextSelection(int startIndex, SelectionBehaviour selectionBehaviour);  // from a selectable member
  LevelObject* GetClosestObjectToPosition(Vec2 pos) const;
  int GetClosestObjectIndexToPosition(Vec2 pos) const;  // among the selectable ones; NO_OBJECT_FOUND without any
  LevelObject* GetConnectedSelectionGroupObject(GroupChangeCondition conditionToMatch) const;

  static constexpr int NO_OBJECT_FOUND = -1;
  static bool HandIsAtSelectionPoint(const LevelObject& object);  // which may lie on the thing's edge, or beside it

  virtual void SortSelectionObjects();
  virtual std::vector<LevelObject*> FilterSelectableGroupObjects() const;

 protected:
  void Started() override;

 private:
  void TakeObjectsOfGrid();
};
