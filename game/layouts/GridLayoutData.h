#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Random.h"

// How a grid is cut into rectangles. Such layouts are found and judged ahead of time; a day draws one of them.
struct GridLayoutData {
  struct IntRect {
    Vec2Int pos;   // of its lower left cell
    Vec2Int size;  // in cells
    RECORD(pos, size)
    int Area() const { return size.x * size.y; }
    bool operator==(const IntRect&) const = default;
  };
  Vec2Int gridSize;  // columns, rows
  std::vector<IntRect> rects;
  RECORD(gridSize, rects)

  bool operator==(const GridLayoutData& other) const;  // whatever the order of their rectangles
};

class GridLayoutDataSet : public Component {
 public:
  std::vector<GridLayoutData> GridLayouts;
  SETTINGS(Component, GridLayouts)

  bool AddLayout(const GridLayoutData& layout);  // false when it has the same already
  // Null, with an error, when there are none.
  const GridLayoutData* GetLayoutData(int index) const;
  const GridLayoutData* GetRandomData(Random& random) const;
};
