#include "game/layouts/GridLayoutData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(GridLayoutDataSet)

bool GridLayoutData::operator==(const GridLayoutData& other) const {
  return gridSize == other.gridSize && rects.size() == other.rects.size() &&
         std::ranges::all_of(rects, [&](const IntRect& rect) { return Helpers::Contains(other.rects, rect); });
}

bool GridLayoutDataSet::AddLayout(const GridLayoutData& layout) {
  if (Helpers::Contains(GridLayouts, layout)) return false;
  GridLayouts.push_back(layout);
  return true;
}

const GridLayoutData* GridLayoutDataSet::GetLayoutData(int index) const {
  if (!GridLayouts.empty()) return &GridLayouts.at(index);
  LogError("Grid Layout Set " + object().name + " has no layouts.");
  return nullptr;
}

const GridLayoutData* GridLayoutDataSet::GetRandomData(Random& random) const {
  return GetLayoutData(GridLayouts.empty() ? 0 : random.Int(0, static_cast<int>(GridLayouts.size())));
}
