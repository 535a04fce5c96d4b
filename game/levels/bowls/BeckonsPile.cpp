#include "game/levels/bowls/BeckonsPile.h"

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/levels/bowls/SwaysInPile.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(BeckonsPile)

const ObjectStack* BeckonsPile::PileElsewhere() const {
  const auto* puzzle = object().GetInParents<DraggablesStacked>();
  const auto* surface = object().Get<Collider>();
  if (!puzzle || !surface || !puzzle->HoldsEverythingInOnePile()) return nullptr;
  const ObjectStack& pile = *puzzle->Piles()[0];
  const Rect here = surface->WorldBounds().Flat();
  const float x = pile.BaseObject()->object().Position().x;
  const bool isElsewhere = x < here.min.x || here.max.x < x;
  return isElsewhere && puzzle->CheckStackIsSolved(pile) ? &pile : nullptr;
}

bool BeckonsPile::IsDue() const {
  const ObjectStack* pile = PileElsewhere();
  return pile && !pile->BaseObject()->isBeingHeld && !pile->BaseObject()->isBeingMoved();
}

void BeckonsPile::Beckon() {
  constexpr float apart = 0.13f;  // seconds
  const ObjectStack& pile = *PileElsewhere();
  const bool isRight = object().Position().x > pile.BaseObject()->object().Position().x;
  for (int i = 0; i < pile.Size(); ++i) {
    DragObjectBase& thing = *pile[i];
    auto answer = [&thing, i, isRight] {
      if (thing.objectSFX) thing.objectSFX->Placed(i);
      if (auto* sways = thing.object().Get<SwaysInPile>(); sways && i > 0) sways->Lean(isRight);
    };
    TheTweens.Call(apart * static_cast<float>(i), {&thing, answer});
  }
  TheTweens.Call(apart * static_cast<float>(pile.Size() + 1), {this, [this] { Beckons::Beckon(); }});
}
