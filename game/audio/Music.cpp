#include "game/audio/Music.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/audio/AudioManager.h"
#include "game/audio/CrossfadeMusic.h"
#include "game/audio/Metronome.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(Music)

Music* Music::Instance() {
  const GameManager* game = GameManager::Instance();
  return game && game->audio ? game->audio->music : nullptr;
}

// ---- Requests

Task<> Music::QueueSong(Ref<QueueMusic> newQueue, bool immediate) {
  if (!newQueue || mute) co_return;
  if (!newQueue->musicClip && newQueue->assetPath.empty()) co_return;
  if (newQueue->musicClip && ClipAlreadyPlaying(newQueue->musicClip)) co_return EndFadeOut();
  if (!newQueue->initialized) newQueue = co_await InitQueue(newQueue);
  if (!newQueue) co_return;

  using enum QueueMusic::QueueType;
  if (newQueue->queueType != Start) EndFadeOut();
  if (newQueue->queueType == Start) ResetQueues(true);
  else if (ClipAlreadyQueued(newQueue->musicClip)) co_return;
  newQueue->queuedAt = newQueue->IsStartQueue() ? 0 : m_loopPositionInBeats;
  newQueue->queueOnBeat = -1;
  audioInQueue.insert(immediate ? audioInQueue.begin() : audioInQueue.end(), newQueue);
  if (debugPlayback)
    LogInfo("New Audio In Queue: " + newQueue->musicClip->name + " with QueueType: " + WordFor(newQueue->queueType));
}

Task<Ref<QueueMusic>> Music::InitQueue(Ref<QueueMusic> musicQueue) {
  if (!musicQueue) co_return nullptr;
  if (!musicQueue->musicClip && !musicQueue->assetPath.empty()) {
    Asset<AudioClip> clip = co_await LoadAudioClip(musicQueue->assetPath);
    if (!musicQueue) co_return nullptr;
    musicQueue->musicClip = clip;
  }
  if (!musicQueue->musicClip) co_return nullptr;
  Song song = GetSongInfo(musicQueue->musicClip);
  if (song.IsEmpty()) co_return nullptr;
  QueueMusic* copy = MakeQueue(*musicQueue, musicQueue->musicClip);
  copy->songInfo = song;
  if (IsNewSong(copy)) copy->queueType = QueueMusic::QueueType::Start;
  copy->initialized = true;
  co_return copy;
}

QueueMusic* Music::MakeQueue(const QueueMusic& like, Asset<AudioClip> clip) {
  auto* queue = NewObject(clip->name, &object())->Add<QueueMusic>();
  queue->musicClip = clip;
  queue->queueType = like.queueType;
  queue->useMetronome = like.useMetronome;
  queue->oneShot = like.oneShot;
  queue->playFromStart = like.playFromStart;
  return queue;
}

Task<> Music::LoadSongs(std::vector<Ref<QueueMusic>> queues) {
  for (Ref<QueueMusic> queue : queues) {
    if (!queue || queue->musicClip || queue->assetPath.empty()) continue;
    Asset<AudioClip> clip = co_await LoadAudioClip(queue->assetPath);
    if (queue) queue->musicClip = clip;
  }
}

void Music::ResetQueues(bool hardReset) {
  audioInQueue.clear();
  m_pausedQueue = nullptr;
  if (hardReset) DSPStartTime = AudioMixer::Get().Time();
}

void Music::CleanupUsedQueues() {
  std::vector<QueueMusic*> used = {m_currentQueue, m_pausedQueue, m_fadeQueue};
  used.insert(used.end(), audioInQueue.begin(), audioInQueue.end());
  for (QueueMusic* queue : object().AllInChildren<QueueMusic>(Inactive::Included))
    if (&queue->object() != &object() && !Helpers::Contains(used, queue)) DestroyAtFrameEnd(&queue->object());
}

bool Music::ClipAlreadyQueued(const Asset<AudioClip>& newClip) const {
  auto waits = [&](const Ref<QueueMusic>& queue) { return queue && !queue->triggered && queue->musicClip == newClip; };
  return (PlayingQueue() && PlayingQueue()->musicClip == newClip) ||
         std::any_of(audioInQueue.begin(), audioInQueue.end(), waits);
}

bool Music::ClipAlreadyPlaying(const Asset<AudioClip>& newClip) const { return !Silenced() && GetClip() == newClip; }

QueueMusic* Music::PlayingQueue() const { return IsPlaying() ? m_currentQueue : nullptr; }

bool Music::Waits(const QueueMusic* queue) const {
  return queue && !queue->triggered && Helpers::Contains(audioInQueue, queue);
}

// What the level has asked for is heard once the pause menu closes. Only another song can't wait.
bool Music::SetAsideWhatWaits() {
  auto waits = [](const QueueMusic* queue) {
    return queue && !queue->triggered && queue->queueType != QueueMusic::QueueType::Start;
  };
  const auto last = std::find_if(audioInQueue.rbegin(), audioInQueue.rend(), waits);
  if (last == audioInQueue.rend()) return false;
  m_pausedQueue = *last;
  std::erase_if(audioInQueue, waits);
  return true;
}

// ---- Songs

static std::string PrefixOf(const Asset<AudioClip>& clip) {
  return clip ? clip->name.substr(0, clip->name.find('_')) : "";
}

Song Music::GetSongInfo(Asset<AudioClip> songClip) {
  if (!songClip) return {};
  auto contains = [prefix = PrefixOf(songClip)](const std::string& name) { return name.find(prefix) != name.npos; };
  for (Song& song : songs) {
    if (!contains(song.songKey) && !(song.songClip && contains(song.songClip->name))) continue;
    if (!song.songClip) song.songClip = songClip;
    return song;
  }
  LogError("No song info found for " + songClip->name);
  return {};
}

Task<Song> Music::GetSongInfo(std::string assetPath) { co_return GetSongInfo(co_await LoadAudioClip(assetPath)); }

Task<Asset<AudioClip>> Music::LoadAudioClip(std::string assetPath) {
  if (!AssetLibrary<AudioClip>::Has(assetPath)) throw std::runtime_error("no sound \"" + assetPath + "\"");
  co_return GetAsset<AudioClip>(assetPath);
}

bool Music::IsSameSong(const Asset<AudioClip>& musicClip1, const Asset<AudioClip>& musicClip2) {
  return !musicClip1 == !musicClip2 && PrefixOf(musicClip1) == PrefixOf(musicClip2);
}

bool Music::IsNewSong(const QueueMusic* queue) const {
  if (!MusicSource() || !queue || queue->songInfo.IsEmpty()) return false;
  const Song& song = queue->songInfo;
  if (!song.songGroup.empty()) {
    const QueueMusic* before = PlayingQueue();
    if (QueueWaiting()) before = audioInQueue.back();
    if (before && before->songInfo.songGroup == song.songGroup) return false;
  }
  if (QueueWaiting()) return !IsSameSong(song.songClip, audioInQueue.front()->musicClip);
  return Silenced() || !IsSameSong(song.songClip, GetClip());
}

// ---- Each frame

void Music::Update() {
  std::erase_if(audioInQueue, [](const Ref<QueueMusic>& queue) { return !queue; });
  UpdateTime();
  DoQueue();
}

void Music::UpdateTime() {
  if (DSPStartTime <= 0 || !m_currentQueue) return;
  const double position = AudioMixer::Get().Time() - DSPStartTime - firstBeatOffset;
  const double loops = MusicLength > 0 ? position / MusicLength : 0;
  SongPosition = static_cast<float>(position);
  BeatPosition = static_cast<float>(position * m_songBpm / 60);
  m_loopPositionInBeats = MusicLength > 0 ? static_cast<float>(std::fmod(position, MusicLength) * m_songBpm / 60) : 0;
  m_loopDidComplete = loops >= m_completedLoops + 1;
  m_completedLoops = static_cast<int>(std::floor(loops));
}

const SongClock& Music::Beat() {
  m_beat.Follow(*MusicSource(), m_songBpm, firstBeatOffset);
  return m_beat;
}

void Music::DoQueue() {
  if (!QueueWaiting()) return;
  QueueMusic& next = *audioInQueue.front();
  if (next.triggered || (PlayingQueue() && PlayingQueue()->musicClip == next.musicClip)) return;
  using enum QueueMusic::QueueType;
  next.queuedAt = std::min(next.queuedAt, m_loopPositionInBeats);  // that loop may have ended before its turn came
  if (next.queueOnBeat == -1 || next.queueType == Beat) next.queueOnBeat = NextQueueBeat(next);

  bool isDue = next.queueType == SampleEnd ? m_loopDidComplete : m_loopPositionInBeats >= next.queueOnBeat;
  if (!IsPlaying() || next.queueType == Start || isDue) PlayMusic();
}

// On which beat of the loop it starts. What has no beat left in this loop waits for the loop's end instead.
float Music::NextQueueBeat(QueueMusic& nextQueue) const {
  const float queuedAt = nextQueue.queuedAt;
  auto boundary = [queuedAt](float beats) { return queuedAt + beats - std::fmod(queuedAt, beats); };
  const float bar = static_cast<float>(nextQueue.songInfo.beatsPerBar);
  float beat = 0;
  switch (nextQueue.queueType) {
    using enum QueueMusic::QueueType;
    case Beat: beat = std::ceil(std::fmod(queuedAt, nextQueue.musicClip->Length() * m_songBpm / 60)); break;
    case Bar: beat = boundary(bar); break;
    case TwoBars: beat = boundary(2 * bar); break;
    case FourBars: beat = boundary(4 * bar); break;
    case Fours: beat = boundary(4); break;
    case Threes: beat = boundary(3); break;
    case HalfLoop: beat = boundary(m_beatsPerLoop / 2); break;
    case SampleEnd:
    case OneShot:
    case Start:
    case None: break;
  }
  constexpr float rounding = 1e-6f;
  const bool isInLoop = beat == 0 || beat < m_beatsPerLoop * (1 - rounding);
  if (!m_currentQueue || !isInLoop) {
    nextQueue.queueType = QueueMusic::QueueType::SampleEnd;
    beat = 0;
  }
  if (debugPlayback)
    LogInfo("Queuing new audio clip: " + nextQueue.musicClip->name + ", queued at beat: " + std::to_string(queuedAt) +
            ", will trigger on beat: " + std::to_string(beat));
  return beat;
}

// ---- Starting a request

void Music::PlayMusic() {
  if (!QueueWaiting()) return;
  QueueMusic& queue = *audioInQueue.front();
  if (Metronome* metronome = MusicSource()->object().Get<Metronome>()) DestroyNow(metronome);
  {
    auto hold = AudioMixer::Get().Hold();
    if (queue.IsStartQueue() || queue.playFromStart) StartFresh(queue);
    else StartInTime(queue);
    if (&queue == m_restoredQueue && m_queuedMusicStartTime >= 0) {
      SetTime(m_queuedMusicStartTime);
      DSPStartTime = AudioMixer::Get().Time() - m_queuedMusicStartTime;
    }
    m_queuedMusicStartTime = -1;
    MusicSource()->loop = !queue.IsOneShot();
    if (!IsPlaying()) MusicSource()->Play();
  }
  MusicLength = queue.musicClip->Length();
  m_songBpm = queue.songInfo.bpm;
  m_secPerBeat = m_songBpm > 0 ? 60 / m_songBpm : 0;
  m_beatsPerLoop = MusicLength * m_songBpm / 60;
  InitMetronome(queue);
  QueueTriggered(queue);
  if (debugPlayback)
    LogInfo("Playing new audio clip: " + queue.musicClip->name + " on beat " + std::to_string(m_loopPositionInBeats));
}

void Music::StartFresh(const QueueMusic& queue) {
  ++m_songCount;
  const double now = AudioMixer::Get().Time();
  double late = 0;  // the frame after the loop's end is, but not the beat
  if (IsPlaying()) {
    if (queue.queueType == QueueMusic::QueueType::Start) crossfader->Swap();  // the old song fades away
    else if (!queue.playFromStart) late = std::fmod(now - DSPStartTime - firstBeatOffset, MusicLength);
  }
  SetClip(queue.musicClip);
  crossfader->targetVolume = MusicSource()->volume = queue.songInfo.volume;
  DSPStartTime = now - late;
  SetTime(static_cast<float>(late));
}

// At the same beat of the loop as what plays: the clock runs on.
void Music::StartInTime(const QueueMusic& queue) {
  const double bpm = queue.songInfo.bpm;
  const double position = AudioMixer::Get().Time() - DSPStartTime;
  const double beats = std::min<double>(m_beatsPerLoop, queue.musicClip->Length() * bpm / 60);
  crossfader->Crossfade(queue);
  SetTime(beats > 0 ? static_cast<float>(std::fmod(position * m_songBpm / 60, beats) * 60 / bpm) : 0);
}

void Music::QueueTriggered(QueueMusic& queue) {
  m_lastQueuedMusicPlayed = m_currentQueue = &queue;
  queue.triggered = true;
  UpdateTime();
  GameEventManager::AddGameEvent<GameEvent_MusicQueueTriggered>({.MusicQueue = &queue});
  auto leave = [this, started = Ref<QueueMusic>(&queue)] {
    if (started && started->triggered) std::erase(audioInQueue, started);
    CleanupUsedQueues();
  };
  TheTweens.Call(1, {this, leave});
}

void Music::InitMetronome(const QueueMusic& currentQueue) {
  MetronomeBeatCount = MetronomeBarCount = 0;
  if (!currentQueue.useMetronome) return;
  auto* metronome = MusicSource()->object().Add<Metronome>();
  metronome->Init({.bpm = m_songBpm}, {this, &Music::OnMetronomeBeat}, {this, &Music::OnMetronomeDownBeat});
}

void Music::OnMetronomeBeat() { OnBeat(++MetronomeBeatCount); }

void Music::OnMetronomeDownBeat() {
  OnMetronomeBeat();
  OnBar(++MetronomeBarCount);
}

// ---- What plays

float Music::BPM() const { return m_lastQueuedMusicPlayed ? m_lastQueuedMusicPlayed->songInfo.bpm : 0; }

void Music::Play() {
  if (!IsPlaying()) {
    auto hold = AudioMixer::Get().Hold();
    DSPStartTime = AudioMixer::Get().Time() - GetTime();
    MusicSource()->Play();
  }
  EndFadeOut();
}

void Music::StopMusic(bool hardStop, bool flush) {
  MusicSource()->Stop();
  if (hardStop) {
    ResetQueues(true);
    m_lastQueuedMusicPlayed = nullptr;
  }
  if (flush) {
    m_currentQueue = nullptr;
    CleanupUsedQueues();
  }
}

void Music::MuteMusic(bool doMute) {
  TheTweens.CancelAll(object());
  m_fadingSong = -1;
  MusicSource()->mute = doMute;
}

AudioSource* Music::MusicSource() const { return crossfader->ActiveAudioSource(); }
bool Music::IsPlaying() const { return MusicSource()->IsPlaying(); }
bool Music::Silenced() const { return GetVolume() == 0 || MusicSource()->mute || !IsPlaying(); }
Asset<AudioClip> Music::GetClip() const { return MusicSource()->clip; }
void Music::SetClip(Asset<AudioClip> musicClip) { MusicSource()->clip = musicClip; }
float Music::GetVolume() const { return MusicSource()->volume; }
float Music::GetTime() const { return MusicSource()->Time(); }
void Music::SetTime(float time) { MusicSource()->SetTime(time); }

void Music::FadeMusic(float newVolume, float speed, bool hardStop, bool flush, Ref<QueueMusic> queueOnComplete) {
  m_fadingSong = newVolume == 0 ? m_songCount : -1;
  if (newVolume == 0) m_fadeQueue = queueOnComplete;
  auto step = [this, song = m_songCount](float volume, float) {
    if (song == m_songCount) crossfader->targetVolume = MusicSource()->volume = volume;
  };
  auto complete = [=, this, song = m_songCount] {
    if (newVolume != 0 || song != m_songCount) return;
    if (IsPlaying()) StopMusic(hardStop, flush);  // another fade may have been faster, and asked for what follows
    QueueSong(std::exchange(m_fadeQueue, nullptr), false);
  };
  TheTweens.Value(GetVolume(), newVolume, speed,
                  {.realTime = true, .onStep = {this, step}, .onComplete = {this, complete}, .on = &object()});
}

void Music::EndFadeOut() {
  if (m_fadingSong != m_songCount) return;
  ++m_songCount;
  m_fadeQueue = m_pausedQueue = nullptr;
  if (PlayingQueue()) crossfader->targetVolume = PlayingQueue()->songInfo.volume;
}

// ---- Menus

Task<> Music::QueueMenuMusic(Ref<QueueMusic> menuMusic, bool redux) {
  if (!menuMusic) co_return;
  if (ClipAlreadyPlaying(menuMusic->musicClip)) co_return EndFadeOut();
  if (redux && (m_fadingSong == m_songCount || Waits(m_menuQueue))) co_return;  // it ends, or grows quiet already
  const bool isAwaited = redux && SetAsideWhatWaits();
  if (redux && PlayingQueue()) {
    Song song = GetSongInfo(PlayingQueue()->musicClip);
    if (song.HasRedux()) {
      Asset<AudioClip> clip = song.reduxClip;
      if (!song.reduxKey.empty()) clip = co_await LoadAudioClip(song.reduxKey);
      if (!menuMusic) co_return;
      menuMusic = MakeQueue(*menuMusic, clip);
      menuMusic->queueType = QueueMusic::QueueType::Beat;
    }
  }
  if (!menuMusic->musicClip) co_return;
  if (!isAwaited && PlayingQueue() && PlayingQueue()->musicClip != menuMusic->musicClip) m_pausedQueue = m_currentQueue;
  Ref<QueueMusic> copy = co_await InitQueue(menuMusic);
  if (!copy) co_return;
  if (!redux) co_return FadeMusic(0, 1, true, false, copy);
  m_menuQueue = copy;
  co_await QueueSong(copy, true);
}

Task<> Music::RestorePausedQueue() {
  if (!m_pausedQueue) co_return;
  if (Waits(m_menuQueue)) std::erase(audioInQueue, m_menuQueue);
  m_restoredQueue = std::exchange(m_pausedQueue, nullptr);
  std::erase(audioInQueue, m_restoredQueue);  // where it stays for a while after its first start
  m_restoredQueue->triggered = false;
  m_restoredQueue->queueType = QueueMusic::QueueType::Beat;
  co_await QueueSong(m_restoredQueue, true);
}

// ---- The mixer's groups

std::string Music::GetMixerGroup() const { return MusicSource()->group; }

void Music::SetMixerGroup(const std::string& mixerGroupName, AudioSource* audioSource) {
  if (AudioMixer::Get().FindGroup(mixerGroupName)) (audioSource ? audioSource : MusicSource())->group = mixerGroupName;
}

void Music::SetMusicSourcesToMixerGroup(const std::string& mixerGroupName) {
  if (!crossfader) return;
  for (AudioSource* source : crossfader->GetMusicSources()) SetMixerGroup(mixerGroupName, source);
}
