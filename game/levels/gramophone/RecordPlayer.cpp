#include "game/levels/gramophone/RecordPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/gramophone/RecordPlayer_EffectsValues.h"
#include "game/mechanics/turning/Knob.h"
#include "game/mechanics/turning/RotateObject.h"

REGISTER_COMPONENT(RecordPlayer)

static float ValueOf(const Knob& knob, float range) { return Lerp(1 - range, 1 + range, knob.percent()); }

bool RecordPlayer::KnobsPlaced() const {
  auto isLeftRight = [](const Knob& knob) { return knob.Placed() && !knob.isBeingInteracted; };
  return isLeftRight(*leftKnob) && isLeftRight(*rightKnob);
}

int RecordPlayer::CountRight() const {
  const bool isOnTrack = !needleLifted && GetSongIndex() == placedSongIndex;
  return isOnTrack + leftKnob->KnobInSuccessRange() + rightKnob->KnobInSuccessRange();
}

// Never 0, at which time would stand still for good, as in a pause.
float RecordPlayer::Speed() const { return std::max(0.1f, ValueOf(*leftKnob, leftKnobRange)); }
float RecordPlayer::Loudness() const { return 2 * rightKnob->percent(); }

int RecordPlayer::GetSongIndex() const {
  const int count = static_cast<int>(tracks.size());
  const float fromEdge = (1 - needle->PositionInRange()) * static_cast<float>(count);
  return std::min(static_cast<int>(fromEdge), count - 1);
}

// ---- Its life

void RecordPlayer::Started() {
  source = object().Get<AudioSource>();
  placedMusicQueue = object().Get<QueueMusic>();
  if (!needleAnim) needleAnim = needle->object().Get<Animator>();
}

void RecordPlayer::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(needle, this, &RecordPlayer::LiftNeedle);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(needle, this, &RecordPlayer::LowerNeedle);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(leftKnob, this, &RecordPlayer::KnobPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(rightKnob, this, &RecordPlayer::KnobPlaced);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionIn>(this, &RecordPlayer::InitRecord);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelSkipped, GameEvent_LevelIconSelected>(
      this, &RecordPlayer::FadePlayerOut);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionOutComplete>(this, &RecordPlayer::CleanUp);
}

void RecordPlayer::Disabled() { DeactivateRecordPlayer(); }

void RecordPlayer::Update() {
  if (!m_recordPlayerActive || TheClock.scale == 0) return;  // paused
  TheClock.scale = Speed();
  EffectsValues->SetLeft(Speed());
  EffectsValues->SetRight(ValueOf(*rightKnob, rightKnobRange));
  if (needleAnim) needleAnim->SetInteger("Right", CountRight());
}

void RecordPlayer::InitRecord(GameEventData& data) {
  if (data.LevelInterface && !object().IsIn(data.LevelInterface->object())) return;
  m_spinning = TheTweens.TurnBy(*record, -360, recordSpeed, {.repeats = true});
  auto turn = [](Knob& knob, float value, float range) {
    knob.SetValue((value - 1 + range) / (2 * range));
    knob.SettleAt(knob.value);  // one may be right from the start
  };
  turn(*leftKnob, EffectsValues->leftKnobStartValue, leftKnobRange);
  turn(*rightKnob, EffectsValues->rightKnobStartValue, rightKnobRange);
  if (!source) source = object().Get<AudioSource>();
  source->group = EffectsValues->recordPlayerChannelKey;
  if (Music* music = Music::Instance()) {
    m_sourceVolume = music->GetSongInfo(source->clip).volume;
    if (music->IsPlaying()) {  // it goes on where that is, and gets no further
      if (Music::IsSameSong(source->clip, music->GetClip())) source->clip = music->GetClip();
      m_sourceVolume = music->GetVolume();
    }
    m_skipTime = music->GetBpm() > 0 ? music->GetLoopPosition() * 60 / music->GetBpm() : 0;
    music->StopMusic(true, true);
  }
  source->volume = m_sourceVolume;
  RepeatMusic();
}

void RecordPlayer::StopRecord() {
  TheTweens.Cancel(m_spinning);
  TheTweens.TurnBy(*record, -std::fmod(record->LocalRotation() + 360, 360.0f) - 360, 2 * recordSpeed,
                   {.ease = Ease::OutSine});
}

// ---- The needle

void RecordPlayer::TurnHead(float degrees, float seconds) {
  if (!needle->object().Children().empty())
    TheTweens.TurnLocalTo(*needle->object().Children()[0], degrees, seconds, {.ease = Ease::OutQuad});
}

void RecordPlayer::LiftNeedle(RotateObject&) {
  if (!m_recordPlayerActive) return;
  needleLifted = true;
  TheTweens.Cancel(m_repeating);
  source->Stop();
  source->volume = 0;
  SoundFX::Play(needleLiftClip, 0.75f);
  TheTweens.CancelAll(needle->object());
  needle->object().SetLocalRotation(0);
  TurnHead(-pickupAngle, pickupSpeed);
}

static void Wobble(RotateObject& needle) { TheTweens.TurnBy(needle.object(), 1.6f, 0.7f, {.ease = Ease::Punch}); }

void RecordPlayer::LowerNeedle(RotateObject& lowered) {
  if (!m_recordPlayerActive || lowered.Placed() || !needleLifted) return;
  needleLifted = false;
  source->clip = tracks[GetSongIndex()];
  SoundFX::Play(needleDropClip, 0.75f);
  Wobble(*needle);
  TurnHead(0, 2 * pickupSpeed);
  m_skipTime = TheWhim.Float(0, source->clip->Length());
  source->volume = m_sourceVolume;
  RepeatMusic();
}

// The last one right is answered at once.
void RecordPlayer::KnobPlaced(Knob&) {
  if (KnobsPlaced() && GetSongIndex() == placedSongIndex) RepeatMusic();
}

// ---- What it plays

void RecordPlayer::RepeatMusic() {
  if (needleLifted || !m_recordPlayerActive) return;
  if (GetSongIndex() != placedSongIndex) Skip();
  else if (KnobsPlaced()) return PlayerElementsPlaced();
  else if (!source->IsPlaying()) source->Play();
  TheTweens.Cancel(m_repeating);
  m_repeating = TheTweens.Call(skipSpeed, {this, &RecordPlayer::RepeatMusic}, {.on = &object()});
}

void RecordPlayer::Skip() {
  if (source->IsPlaying()) {
    SoundFX::Play(recordSkipClip);
    ++jumps;
    if (needleAnim) needleAnim->SetTrigger("Noise" + std::to_string(TheWhim.Int(1, 3)));
  }
  source->SetTime(std::fmod(m_skipTime, source->clip->Length()));
  if (!source->IsPlaying()) source->Play();
  Wobble(*needle);
}

void RecordPlayer::PlayerElementsPlaced() {
  needle->OnPlaced();
  if (Music* music = Music::Instance()) music->QueueSong(placedMusicQueue, false);
  DeactivateRecordPlayer();
  Report(true);
}

// ---- Its end

void RecordPlayer::FadePlayerOut(GameEventData&) {
  if (!m_recordPlayerActive || !source) return;
  const float seconds = GameManager::Instance()->IsPlayingState() ? 4 : 1;
  auto fade = [this](float volume, float) { source->volume = volume; };
  TheTweens.Value(source->volume, 0, seconds,
                  {.realTime = true,
                   .onStep = {this, fade},
                   .onComplete = {this, &RecordPlayer::DeactivateRecordPlayer},
                   .on = &object()});
}

void RecordPlayer::DeactivateRecordPlayer() {
  if (!m_recordPlayerActive) return;
  m_recordPlayerActive = false;
  TheTweens.Cancel(m_repeating);
  if (source) source->Stop();
  if (EffectsValues) EffectsValues->Reset();
  if (TheClock.scale != 0) TheClock.scale = 1;
  Music* music = Music::Instance();
  if (!music || !AudioMixer::Exists()) return;  // the game ends
  music->SetMusicSourcesToMixerGroup("Music");
  music->MusicSource()->mute = false;
}
