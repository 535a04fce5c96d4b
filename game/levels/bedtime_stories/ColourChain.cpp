#include "game/levels/bedtime_stories/ColourChain.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/levels/bedtime_stories/RandomizeableBookObject.h"

REGISTER_COMPONENT(ColourChain)

bool ColourChain::ObjectsOrderMatch(Objects objects, bool) const {
  auto part = [](const SceneObject* one, const SceneObject* next) {
    auto book = [](const SceneObject* object) { return object ? object->Get<RandomizeableBookObject>() : nullptr; };
    return !book(one) || !book(next) || !Bookshelf::ShareColour(book(one)->book, book(next)->book);
  };
  return std::ranges::adjacent_find(objects, part) == objects.end();
}
