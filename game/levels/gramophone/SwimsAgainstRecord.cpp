#include "game/levels/gramophone/SwimsAgainstRecord.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/levels/gramophone/RecordPlayer.h"

REGISTER_COMPONENT(SwimsAgainstRecord)

void SwimsAgainstRecord::Update() {
  if (!player->IsSolved)
    object().SetLocalRotation(object().LocalRotation() - drift * (player->Speed() - 1) * TheClock.frame);
}
