#include "game/audio/SoundFX.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/AudioManager.h"
#include "game/audio/SFXObj.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Maths.h"
#include "game/input/GameCursor.h"
#include "game/input/Vibration.h"

REGISTER_COMPONENT(SoundFX)

SoundFX* SoundFX::Instance() {
  const GameManager* game = GameManager::Instance();
  return game && game->audio ? game->audio->soundFX : nullptr;
}

void SoundFX::Play(Asset<AudioClip> audioClip, float volume) {
  if (audioClip) Play(std::vector{std::move(audioClip)}, volume);
}
void SoundFX::Play(const std::vector<Asset<AudioClip>>& audioClips, float volume) {
  if (SoundFX* player = Instance()) player->PlayRandomSound(audioClips, volume);
}

static Asset<AudioClip> OneOf(const std::vector<Asset<AudioClip>>& clips) {
  return clips.empty() ? nullptr : Extensions::RandomElement(TheWhim, clips);
}

void SoundFX::Created() { audioSource = object().Get<AudioSource>(); }

void SoundFX::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_LevelConditionMet>(this, &SoundFX::Success); }

// ---- Effects

::SFXObj* SoundFX::PlaySoundEffect(Asset<AudioClip> audioClip, float volume, const std::string& name, float delay,
                                   bool loop) {
  if (!audioClip || disableAudio) return nullptr;
  SceneObject* effect = InstantiateAt(*SFXObj, {}, 0, &object());
  effect->name = name.empty() ? audioClip->name : name;
  Ref<::SFXObj> sound = effect->Get<::SFXObj>();
  auto start = [=] {
    if (!sound || !sound->source) return;
    sound->source->clip = audioClip;
    sound->source->volume = volume;
    sound->source->loop = loop;
    sound->source->Play();
    sound->m_wasPlayed = true;
  };
  TheTweens.Call(delay, {nobody, start}, {.realTime = true});
  if (Vibration* vibration = Vibration::Instance()) vibration->Pulse(0, 0);
  return sound;
}

// Each further one of a kind that begins in the same moment is half as loud: all of them are never as loud as two.
static float LoudnessAmong(const SceneObject& effects, const std::vector<Asset<AudioClip>>& kind) {
  constexpr float moment = 0.05f;
  float loudness = 1;
  for (const SceneObject* effect : effects.Children()) {
    const AudioSource* source = effect->Get<::SFXObj>()->source;
    const auto isIt = [&](const Asset<AudioClip>& clip) { return clip && clip->name == effect->name; };
    if (source && source->Time() < moment && std::ranges::any_of(kind, isIt)) loudness /= 2;
  }
  return loudness;
}

::SFXObj* SoundFX::PlayRandomSound(const std::vector<Asset<AudioClip>>& audioClips, float volume,
                                   const std::string& name) {
  return PlaySoundEffect(OneOf(audioClips), volume * LoudnessAmong(object(), audioClips), name);
}

void SoundFX::StopSoundEffect(AudioSource* sfxSource) {
  if (!sfxSource) sfxSource = audioSource;
  if (!sfxSource || !sfxSource->IsPlaying()) return;
  sfxSource->Stop();
  sfxSource->loop = false;
  sfxSource->volume = 1;
}

bool SoundFX::ClipIsAlreadyPlaying(const AudioClip& clip) const { return object().Child(clip.name); }

void SoundFX::FadeAudio(AudioSource* source, float fadeTo, float fadeSpeed) {
  if (!source) return;
  auto step = [source](float volume, float) { source->volume = volume; };
  TheTweens.Value(source->volume, fadeTo, fadeSpeed, {.onStep = {source, step}, .on = &source->object()});
}

// ---- Sounds of the level

void SoundFX::TransitionIn(const LevelInterface& level) {
  PlayTransition(level.LevelIsLoaded() ? level.Level()->overrideTransitionInSfx : nullptr,
                 GameManager::Instance()->levelManager->transitionInSfx);
}

void SoundFX::TransitionOut(const LevelInterface& level) {
  PlayTransition(level.LevelIsLoaded() ? level.Level()->overrideTransitionOutSfx : nullptr,
                 GameManager::Instance()->levelManager->transitionOutSfx);
}

void SoundFX::PlayTransition(Asset<AudioClip> ownSound, const std::vector<Asset<AudioClip>>& usualSounds) {
  Asset<AudioClip> clip = ownSound ? ownSound : OneOf(usualSounds);
  if (!clip) return;
  PlaySoundEffect(clip);
  if (Vibration* vibration = Vibration::Instance()) vibration->SFXVibration(clip);
}

void SoundFX::SnapSound(bool isSnap, Asset<AudioClip> objSnapSound, float volume, float delay) {
  Asset<AudioClip> clip = objSnapSound ? objSnapSound : isSnap ? snapSound : unsnapSound;
  if (!clip || ClipIsAlreadyPlaying(*clip)) return;
  if (volume > 0) snapVolume = volume;
  PlaySoundEffect(clip, snapVolume, "", delay);
}

void SoundFX::Placed(int placedIndex) {
  if (placedIndex == -1) {
    const LevelInterface* level = GameManager::Instance()->levelManager->ActiveLevelInterface;
    if (!level) return;
    const int total = level->LevelObjectsCount(), remaining = level->GetRemainingObjectsCount();
    if (remaining >= total)
      return LogWarning(
          "Placed index is -1, likely meaning this placed object is missing from allLevelObjects on the Level");
    placedIndex = total - remaining - 1;
    if (level->KeepScore) placedIndex += total * level->score();
  }
  if (placedSounds.empty() || placedIndex < 0) return;
  PlaySoundEffect(placedSounds[placedIndex % placedSounds.size()],
                  placedVolume * LoudnessAmong(object(), placedSounds));
}

void SoundFX::Success(GameEventData& details) {
  const LevelInterface* level = details.LevelInterface;
  if (level && level == GameManager::Instance()->levelManager->ActiveLevelInterface && !level->DoCompleteSilently())
    SuccessSound();
}

void SoundFX::SuccessSound() {
  if (audioSource) FadeDragVolume(*audioSource);
  PlaySoundEffect(successSound, successVolume);
}

// ---- Sounds that follow a movement

void SoundFX::DragSound(Asset<AudioClip> dragSound, float dragMetric) {
  if (!audioSource || !dragSound) return;
  if (!audioSource->IsPlaying() || audioSource->clip != dragSound) {
    m_fadingSource = nullptr;
    audioSource->clip = dragSound;
    audioSource->loop = true;
    audioSource->volume = 0;
    audioSource->Play();
  }
  InterpolateDragVolume(*audioSource, dragMetric);
}

// Several sources and steps may ask in one frame, in which the cursor moves once.
float SoundFX::CursorDistance() {
  if (m_mouseFrame != TheClock.frames) {
    m_isDragOngoing = m_mouseFrame == TheClock.frames - 1;
    m_mouseFrame = TheClock.frames;
    m_prevMousePos = m_mousePos;
    if (const GameCursor* cursor = GameCursor::Input()) m_mousePos = cursor->cursorWorldPos;
  }
  return m_mousePos == m_prevMousePos ? 0 : Length(m_mousePos - m_prevMousePos);
}

void SoundFX::InterpolateDragVolume(AudioSource& source, float dragVolume) {
  const float distance = CursorDistance();
  const bool isFadedOut = m_isDragOngoing && m_fadingSource == &source;
  if (distance == 0 && (source.volume > 0 || isFadedOut)) return FadeDragVolume(source);
  constexpr float slow = 0.025f, fast = 0.1f;  // units in a frame
  if (dragVolume == -1 && distance > slow) dragVolume = Helpers::Map(distance, 0, fast, 0.75f, 1);

  m_fadingSource = nullptr;
  TheTweens.CancelAll(source.object());
  auto step = [&source](float volume, float) { source.volume = volume; };
  auto fade = [this, source = Ref<AudioSource>(&source)] {
    if (source) FadeDragVolume(*source);
  };
  TheTweens.Value(0.5f, Clamp01(dragVolume), 0.25f,
                  {.realTime = true, .onStep = {&source, step}, .onComplete = {this, fade}, .on = &source.object()});
}

void SoundFX::FadeDragVolume(AudioSource& source) {
  if (m_fadingSource == &source) return;
  m_fadingSource = &source;
  TheTweens.CancelAll(source.object());
  auto step = [&source](float volume, float) { source.volume = volume; };
  auto end = [this, source = Ref<AudioSource>(&source)] {
    if (source != audioSource) DestroyAtFrameEnd(source);
  };
  TheTweens.Value(source.volume, 0, 0.1f,
                  {.realTime = true, .onStep = {&source, step}, .onComplete = {this, end}, .on = &source.object()});
}
