#include "game/mechanics/grids/ObjectSetsGrid.h"

#include <algorithm>

#include "game/helpers/Lists.h"
#include "game/mechanics/grids/GridObject.h"

REGISTER_COMPONENT(ObjectSetsGrid)

using Objects = ObjectSets::Objects;

static Objects LineOf(const Grid::Objects& blocks) { return {blocks.begin(), blocks.end()}; }
static Objects Reversed(const Objects& line) { return {line.rbegin(), line.rend()}; }

bool ObjectSetsGrid::ObjectMatchesRow(const GridObject& gridObj) const {
  return GridLineMatches(LineOf(gridObj.grid->GetObjectsInRow(gridObj.occupiedCell->yPos, ListsEmptyCells())));
}

bool ObjectSetsGrid::ObjectMatchesColumn(const GridObject& gridObj) const {
  Objects column = LineOf(gridObj.grid->GetObjectsInColumn(gridObj.occupiedCell->xPos, ListsEmptyCells()));
  const auto top = std::ranges::find(column, static_cast<LevelObject*>(onTop));
  if (onTop && top != column.begin() && top != column.end() && (top + 1 == column.end() || !top[1])) column.erase(top);
  return GridLineMatches(column);
}

static bool Touch(const GridObject& one, const GridObject& other) {
  for (int a : one.cellsOccupied)
    for (int b : other.cellsOccupied) {
      const Grid::Cell &from = one.grid->cells[a], &to = one.grid->cells[b];
      if (std::abs(from.xPos - to.xPos) + std::abs(from.yPos - to.yPos) == 1) return true;
    }
  return false;
}

bool ObjectSetsGrid::ObjectMatchesHeap(const GridObject& gridObj) const {
  for (const ObjectSet* set : GetSetsForObject(gridObj)) {
    std::vector<const GridObject*> heap{&gridObj};
    for (std::size_t i = 0; i < heap.size(); ++i)
      for (LevelObject* member : set->objects) {
        const auto* block = dynamic_cast<const GridObject*>(member);
        if (block && !Helpers::Contains(heap, block) && Touch(*heap[i], *block)) heap.push_back(block);
      }
    if (heap.size() == set->objects.size()) return true;
  }
  return false;
}

bool ObjectSetsGrid::ObjectMatchesLine(const GridObject& gridObj) const {
  if (!gridObj.InsideCell()) return false;
  switch (matchLineType) {
    case GridLineType::AnyLine: return ObjectMatchesRow(gridObj) || ObjectMatchesColumn(gridObj);
    case GridLineType::Row: return ObjectMatchesRow(gridObj);
    case GridLineType::Column: return ObjectMatchesColumn(gridObj);
    case GridLineType::Cross: return ObjectMatchesRow(gridObj) && ObjectMatchesColumn(gridObj);
    case GridLineType::Heap: return ObjectMatchesHeap(gridObj);
  }
  return false;
}

// The distance of the first two objects goes on to the end of the line.
static bool IsEquallySpaced(const Objects& line) {
  auto isObject = [](const LevelObject* entry) { return entry != nullptr; };
  const auto first = std::find_if(line.begin(), line.end(), isObject);
  if (first == line.end()) return true;
  const auto second = std::find_if(first + 1, line.end(), isObject);
  if (second == line.end()) return true;
  for (auto entry = second; entry != line.end(); ++entry)
    if (isObject(*entry) != ((entry - first) % (second - first) == 0)) return false;
  return true;
}

bool ObjectSetsGrid::GridLineMatches(const Objects& objectsInLine) const {
  const Objects line = evaluateEmpty ? objectsInLine : Helpers::TrimList(objectsInLine);
  if (evaluateEmpty && forceEqualSpacing && !IsEquallySpaced(line)) return false;
  if (matchSetsOrder) return CheckLineBySetsOrder(line) || (matchReverse && CheckLineBySetsOrder(Reversed(line)));
  return std::any_of(sets.begin(), sets.end(), [&](const ObjectSet& set) { return SetMatches(set, line); });
}

bool ObjectSetsGrid::SetMatches(const ObjectSet& set, const Objects& line) const {
  Objects wanted(set.objects.begin(), set.objects.end());
  if (allowOptional) std::erase_if(wanted, [&](LevelObject* member) { return !Helpers::Contains(line, member); });
  if (!matchOrder) return Helpers::CompareLists(wanted, line);
  return wanted == line || (matchReverse && Reversed(wanted) == line);
}

bool ObjectSetsGrid::CheckLineBySetsOrder(const Objects& objectsInLine) const {
  auto set = sets.begin();
  for (LevelObject* object : objectsInLine) {
    set =
        std::find_if(set, sets.end(), [&](const ObjectSet& other) { return Helpers::Contains(other.objects, object); });
    if (set == sets.end()) return false;
  }
  return true;
}
