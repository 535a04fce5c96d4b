#include "game/answers/OutOfTurn.h"

#include <algorithm>
#include <ranges>

#include "game/helpers/Lists.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(OutOfTurn)

using Row = std::vector<float>;  // where each thing of the order stands

static Row LongestRun(const Row& row, int way) {
  std::vector<Row> runs;  // up to each thing
  for (float place : row) {
    Row longest;
    for (const Row& run : runs)
      if (run.back() * way < place * way && run.size() > longest.size()) longest = run;
    longest.push_back(place);
    runs.push_back(longest);
  }
  return *std::ranges::max_element(runs | std::views::reverse, {}, &Row::size);  // a hill breaks behind its top
}

bool OutOfTurn::Holds() const {
  Row row;
  bool isTouched = false;
  for (const SceneObject* object : order->objectsOrder) {
    const auto& thing = object->Need<DragObjectBase>();
    if (thing.isBeingHeld || !thing.IsAtRest()) return false;
    isTouched |= thing.wasInteractedWith;
    row.push_back(object->Position().x);
  }
  const Row onwards = LongestRun(row, 1), back = LongestRun(row, -1);
  const Row& run = onwards.size() < back.size() ? back : onwards;
  return isTouched && !Helpers::Contains(run, object().Position().x) &&
         (neat ? neat->Holds() : run.size() + 1 == row.size() || Hand().IsLong());
}
