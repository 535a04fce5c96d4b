#include "game/levels/credits/Credits.h"

#include "engine/audio/AudioMixer.h"
#include "engine/core/Tweens.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/interludes/Interlude.h"
#include "game/levels/credits/CreditsSections.h"

REGISTER_COMPONENT(Credits)

void Credits::Created() {
  Level::Created();
  if (Sections) Sections->SetSection(StartSection);
}

void Credits::Enabled() {
  Level::Enabled();
  if (StartDSPTime < 0) StartDSPTime = AudioMixer::Get().Time();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &Credits::HasComeIn);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionOutComplete>(this, &Credits::AnyLevelHasLeft);
  GameEventManager::ListenWhileEnabled<GameEvent_GamePaused>(this, &Credits::GamePaused);
}

void Credits::HasComeIn(LevelInterface& level) {
  level.SetInteractable(false);
  if (Sections) TheTweens.Call(StartDelay, {this, [this] { Sections->Begin(); }}, {.on = &object()});
}

void Credits::AnyLevelHasLeft(GameEventData&) {
  if (GameCursor* hand = GameCursor::Input()) hand->Reset(GameCursor::CursorState::Hand);
}

// ---- In time

float Credits::SongTime() const {
  return static_cast<float>((m_pausedAt < 0 ? AudioMixer::Get().Time() : m_pausedAt) - StartDSPTime);
}

void Credits::GamePaused(GameEventData& data) {
  Music* music = Music::Instance();
  const double now = AudioMixer::Get().Time();
  if (data.State && m_pausedAt < 0) {
    m_pausedAt = now;
    if (music) m_musicPauseTime = music->GetTime();
  } else if (!data.State && m_pausedAt >= 0) {
    StartDSPTime += now - std::exchange(m_pausedAt, -1);
    if (music) music->m_queuedMusicStartTime = m_musicPauseTime;
  }
}

// ---- Their end

void Credits::CreditsComplete() {
  if (Interlude* farewell = OutstandingInterlude()) farewell->QueueInterlude();
  else if (LevelInterface* level = LevelInterface::Active()) level->CompleteLevel();
}
