#include "game/levels/odd_socks/PullsOnAgain.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/answers/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PullsOnAgain)

void PullsOnAgain::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(socks, this, &PullsOnAgain::Dropped);
}

void PullsOnAgain::Dropped(DragObject& sock) {
  if (sock.InsideTarget() || sock.IsSliding() || !sock.wasInteractedWith) return;
  for (const Collider* foot : feet) {
    const bool isBare = std::none_of(socks.begin(), socks.end(), [foot](const DragObject* other) {
      return other->InsideTarget() && foot->Contains(other->object().Position().xy());
    });
    if (!isBare || !foot->Contains(sock.initialObjectPos.xy())) continue;
    sock.SlideTo(sock.initialObjectPos);
    return Beckons::AskAll(objectors);
  }
}
