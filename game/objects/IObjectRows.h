#pragma once
#include <vector>

class LevelObject;

// Level objects that stand in rows, such as the blocks of a grid.
class IObjectRows {
 public:
  virtual ~IObjectRows() = default;
  virtual int RowCount() const = 0;
  virtual std::vector<LevelObject*> ObjectsInRow(int row) const = 0;  // row 0 is the lowest; from the left
};
