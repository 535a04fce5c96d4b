#include "game/audio/FadeMusicOnLevelStart.h"

#include "engine/core/SceneObject.h"
#include "game/audio/AudioManager.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(FadeMusicOnLevelStart)

void FadeMusicOnLevelStart::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(this, &FadeMusicOnLevelStart::LevelTransitionIn);
}

void FadeMusicOnLevelStart::LevelTransitionIn(GameEventData& details) {
  if (details.LevelInterface && object().IsIn(details.LevelInterface->object()))
    GameManager::Instance()->audio->music->FadeMusic(0, 1, true, true, nullptr);
}
