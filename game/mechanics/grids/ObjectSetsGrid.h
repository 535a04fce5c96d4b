#pragma once
#include "game/objects/ObjectSets.h"

class GridObject;

// A solution of a GridPuzzle: which objects make up a row or a column of the grid. A set names an object once for each
// cell of the line that it covers.
class ObjectSetsGrid : public ObjectSets {
 public:
  // Of an object. AnyLine: one of both, Cross: both; Heap: no line, but its set lies together, in any shape.
  INNER_ENUM(GridLineType, AnyLine, Row, Column, Cross, Heap)

  GridLineType matchLineType = GridLineType::AnyLine;
  bool matchOrder = false;         // in the order of the set
  bool matchSetsOrder = false;     // all sets, one after the other, with any number of members from each
  bool matchReverse = false;       // either of these orders from the other end, too
  bool allowOptional = false;      // a set may lack some of its members
  bool allowGaps = false;          // free cells between objects don't matter
  bool evaluateEmpty = false;      // free cells count, also at both ends: a set has an empty entry for each
  bool forceEqualSpacing = false;  // then the objects also stand at equal distances, all along the line
  Ref<LevelObject> onTop;          // may also stand on a column that matches without it; may be empty
  SETTINGS(ObjectSets, matchLineType, matchOrder, matchSetsOrder, matchReverse, allowOptional, allowGaps, evaluateEmpty,
           forceEqualSpacing, onTop)

  bool ObjectMatchesLine(const GridObject& gridObj) const;
  bool ObjectMatchesRow(const GridObject& gridObj) const;
  bool ObjectMatchesColumn(const GridObject& gridObj) const;
  bool ObjectMatchesHeap(const GridObject& gridObj) const;

  // A line has an entry for each cell: what is in it, or null.
  bool GridLineMatches(const Objects& objectsInLine) const;
  bool CheckLineBySetsOrder(const Objects& objectsInLine) const;

 private:
  bool ListsEmptyCells() const { return !allowGaps || evaluateEmpty; }
  bool SetMatches(const ObjectSet& set, const Objects& line) const;
};
