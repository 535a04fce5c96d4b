#include "game/levels/washing_line/BelowOthers.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/arrangements/DraggablesOrdered.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(BelowOthers)

bool BelowOthers::Holds() const {
  const auto all = object().Parent()->AllInChildren<BelowOthers>();
  const auto first = std::ranges::find_if(all, &BelowOthers::IsBothered);
  return first != all.end() && *first == this;
}

bool BelowOthers::IsBothered() const {
  if (object().NeedInParents<DraggablesOrdered>().IsSolved) return false;
  const auto& boots = object().Need<Answers>();
  const auto hangs = [](const LevelObject* washing) { return washing->HasPlace() && washing->IsAtRest(); };
  const auto isOthers = [&](const LevelObject* washing) {
    constexpr float column = 1.5f;  // half of one
    const float aside = washing->object().Position().x - object().Position().x;
    return std::abs(aside) < column && !Helpers::Contains(boots.calls, washing->object().Get<Answers>());
  };
  return std::ranges::all_of(boots.minds, hangs) && std::ranges::any_of(boots.minds, isOthers);
}
