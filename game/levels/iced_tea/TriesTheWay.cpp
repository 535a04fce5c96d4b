#include "game/levels/iced_tea/TriesTheWay.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/answers/Beckons.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(TriesTheWay)

bool TriesTheWay::Holds() const {
  const auto sways = [](const IndexedAttribute* glass) { return glass->CurrentIndex < 0; };
  constexpr float bobs = 0.02f;  // units in each step
  const auto falls = [](const DragObjectBase* one) { return one->speed() > bobs * bobs; };
  const bool hasTurn = Hand().LastMoved() && !Hand().IsBroken();
  return hasTurn && std::ranges::none_of(glasses, sways) && std::ranges::none_of(ice, falls);
}

void TriesTheWay::Show() {
  const auto bars = [this](const IndexedAttribute* glass) { return glass->CurrentIndex != sea; };
  const auto barred = std::ranges::find_if(glasses, bars);
  if (barred == glasses.end()) return;
  const std::string why = (*barred)->CurrentIndex < sea ? "Low " : "High ";
  object().Need<Beckons>().trigger = why + std::to_string(barred - glasses.begin() + 1);
}
