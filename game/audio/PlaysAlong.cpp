#include "game/audio/PlaysAlong.h"

#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(PlaysAlong)

void PlaysAlong::Created() {
  m_source = NewObject("Part", &object())->Add<AudioSource>();
  m_source->volume = 0;
  m_source->loop = true;
  m_source->group = "Music";
}

void PlaysAlong::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &PlaysAlong::LevelLeaves);
}

void PlaysAlong::Update() {
  if (!part || !AudioMixer::Exists()) return;
  if (!m_source->IsPlaying()) {
    auto hold = AudioMixer::Get().Hold();
    m_source->clip = part;
    m_source->SetTime(static_cast<float>(std::fmod(AudioMixer::Get().Time(), part->Length())));
    m_source->Play();
  }
  constexpr float kWhilePaused = 0.3f, kFading = 6;
  const float loudness = m_isLeaving ? 0 : TheClock.scale == 0 ? kWhilePaused : 1;
  m_source->volume = Approach(m_source->volume, loudness, TheClock.realFrame, kFading);
}
