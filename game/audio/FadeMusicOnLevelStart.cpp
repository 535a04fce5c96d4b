#include "game/audio/FadeMusicOnLevelStart.h"

#include "engine/core/SceneObject.h"
#include "game/audio/AudioManager.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(FadeMusicOnLevelStart)

void FadeMusicOnLevelStart::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionIn>(this, &FadeMusicOnLevelStart::LevelTransitionIn);
}

void FadeMusicOnLevelStart::LevelTransitionIn(LevelInterface&) {
  GameManager::Instance()->audio->music->FadeMusic(0, 1, true, true, nullptr);
}
