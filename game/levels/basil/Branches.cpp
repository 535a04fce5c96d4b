#include "game/levels/basil/Branches.h"

#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/PluckObject.h"

REGISTER_COMPONENT(Branches)

void Branches::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlucked>(object(), this, &Branches::PinchedOff);
}

void Branches::PinchedOff(PluckObject& tip) {
  for (SceneObject* shoot : shoots) shoot->SetActive(true);
  if (tip.objectSFX) tip.objectSFX->Respawn();
}
