#include "game/levels/prize_cabinet/TwoApart.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "game/audio/ObjectSFX.h"
#include "game/mechanics/arrangements/DistributedObjectsSolution.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(TwoApart)

using Condition = DistributedObjectsSolution::SolutionCondition;

// One that doesn't share a place with the first of its set; or null.
static const LevelObject* ApartFromFirst(const Condition& condition) {
  const auto& set = condition.category->sets.front().objects;
  const auto place = [](const LevelObject* thing) { return thing->object().Need<DragObject>().ActiveTarget(); };
  const auto isApart = [&](const LevelObject* one) { return !place(one) || place(one) != place(set.front()); };
  const auto apart = std::find_if(set.begin() + 1, set.end(), isApart);
  return apart == set.end() ? nullptr : *apart;
}

static bool HasBegun(const DistributedObjectsSolution* order) {
  return !std::ranges::all_of(order->conditions, ApartFromFirst);
}

void TwoApart::Try() {
  const auto begun = std::ranges::find_if(orders, HasBegun);
  const DistributedObjectsSolution* order = begun == orders.end() ? orders.front() : *begun;
  const auto condition = std::ranges::find_if(order->conditions, ApartFromFirst);
  if (condition == order->conditions.end()) return;
  const LevelObject* first = condition->category->sets.front().objects.front();
  for (const LevelObject* thing : {first, ApartFromFirst(*condition)}) {
    TheTweens.TurnBy(thing->object(), 14, 0.9f, {.ease = Ease::Punch});
    if (thing->objectSFX) thing->objectSFX->Collide();
  }
}
