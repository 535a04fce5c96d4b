#include "game/levels/sparkler/CatchesSparkler.h"

#include "engine/core/Clock.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(CatchesSparkler)

void CatchesSparkler::Update() {
  Interlude::Update();
  if (eventDidPerform || !caught) return;
  constexpr float pull = 2.5f;
  const Vec3 hands = object().Position();
  for (Match* match : matches) {
    if (!match || !match->IsLit() || !match->isDropping) continue;
    const Vec3 place = match->object().Position();
    match->object().SetPosition({Approach(place.x, hands.x, TheClock.frame, pull), place.y, place.z});
    if (place.y > hands.y) continue;
    match->object().SetActive(false);
    caught->SetActive(true);
    InterludeEventPerformed();
  }
}
