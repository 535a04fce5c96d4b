#include "game/levels/gramophone/CatSwipe_RecordPlayer.h"

#include "engine/audio/AudioSource.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/levels/gramophone/RecordPlayer_EffectsValues.h"

REGISTER_COMPONENT(CatSwipe_RecordPlayer)

void CatSwipe_RecordPlayer::Enabled() {
  CatSwipe::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_LevelReset>(this, &CatSwipe_RecordPlayer::LevelReset);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelIconSelected>(this, &CatSwipe_RecordPlayer::LevelIconSelected);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionOutComplete>(
      this, &CatSwipe_RecordPlayer::LevelTransitionOutComplete);
}

void CatSwipe_RecordPlayer::Disabled() {
  CatSwipe::Disabled();
  if (!m_isAdvancingToRecordPlayer) CancelAudioEffects(false);
}

void CatSwipe_RecordPlayer::OnTrigger() {
  CatSwipe::OnTrigger();
  auto hit = [this] {
    m_hasHit = true;
    RecordPlayerEffects->Reset();
    if (Music* music = Music::Instance()) music->SetMixerGroup(RecordPlayerEffects->recordPlayerChannelKey);
  };
  TheTweens.Call(0.5f, {this, hit}, {.on = &object()});
}

void CatSwipe_RecordPlayer::LevelTransitionOutComplete(GameEventData&) {
  LevelManager& levels = TheLevels();
  m_isAdvancingToRecordPlayer = levels.Active() && RecordPlayerLevelInterface &&
                                levels.GetNextLevelIndex() == RecordPlayerLevelInterface->LevelIndex;
}

// The music player outlives this.
void CatSwipe_RecordPlayer::CancelAudioEffects(bool immediate) {
  Music* music = Music::Instance();
  if (!std::exchange(m_hasHit, false) || !music) return;
  auto restore = [music] {
    music->SetMusicSourcesToMixerGroup("Music");
    music->MusicSource()->mute = false;
  };
  if (immediate) return restore();
  TheTweens.Call(1, {music, restore}, {.realTime = true, .on = &music->object()});
}
