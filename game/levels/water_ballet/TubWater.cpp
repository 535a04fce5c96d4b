#include "game/levels/water_ballet/TubWater.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(TubWater)

void TubWater::Created() {
  m_size = ring->LocalScale();
  ring->SetLocalScale({0, 0, m_size.z});
}

void TubWater::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_DanceEntered>(this, &TubWater::DanceEntered);
}

void TubWater::DanceEntered(GameEventData& data) {
  if (data.ObjectController == dance)
    TheTweens.Scale(*ring, m_size, spreads.time, spreads.Options({this, &TubWater::HasSpread}));
}

void TubWater::HasSpread() {
  for (SceneObject* crest : ring->Children()) crest->SetActive(false);
}
