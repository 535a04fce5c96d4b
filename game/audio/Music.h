#pragma once
#include "engine/core/BoundEvent.h"
#include "engine/core/Task.h"
#include "game/audio/QueueMusic.h"
#include "game/audio/SongClock.h"

class AudioSource;
class CrossfadeMusic;

// Plays the game's music in time. A request for another song starts it at once; one for another arrangement of the
// song that plays waits for its beat or bar, and comes in at the same place of the loop.
class Music : public Component {
 public:
  using Song = ::Song;
  static Music* Instance();  // null while the scene has none

  Ref<CrossfadeMusic> crossfader;
  bool mute = false;          // every request is refused
  float firstBeatOffset = 0;  // seconds of lead-in before beat 0
  std::vector<Song> songs;
  bool debugPlayback = false;  // log what is queued and played
  SETTINGS(Component, crossfader, mute, firstBeatOffset, songs, debugPlayback)

  const SongClock& Beat();  // for all that moves with the music: SongClock::Get()

  // ---- Where the song is, as sound counts it
  float SongPosition = 0;   // seconds since the song began
  float BeatPosition = 0;   // the same in beats
  double DSPStartTime = 0;  // of the sound clock, when it began
  float MusicLength = 0;    // seconds of the clip that was started last
  float m_songBpm = 0;
  float m_secPerBeat = 0;
  float m_beatsPerLoop = 0;
  float m_loopPositionInBeats = 0;
  int m_completedLoops = 0;
  bool m_loopDidComplete = false;  // in this frame
  float GetBpm() const { return m_songBpm; }
  float GetLoopPosition() const { return m_loopPositionInBeats; }
  float BPM() const;  // of the request that was started last; 0 before the first one

  int MetronomeBeatCount = 0;  // since the last start, for requests that use a metronome
  int MetronomeBarCount = 0;
  BoundEvent<int> OnBar, OnBeat;  // with the new count

  // ---- Requests
  std::vector<Ref<QueueMusic>> audioInQueue;  // the first one starts first, and stays for a second
  Ref<QueueMusic> m_currentQueue;             // what plays, or played last
  Ref<QueueMusic> m_pausedQueue;              // what the pause menu's music has set aside
  Ref<QueueMusic> m_lastQueuedMusicPlayed;
  float m_queuedMusicStartTime = -1;  // where the song that was set aside goes on, in seconds; -1: in time

  Task<> QueueSong(Ref<QueueMusic> newQueue, bool immediate);   // immediate: before all that wait
  Task<Ref<QueueMusic>> InitQueue(Ref<QueueMusic> musicQueue);  // the player's own copy; none when it is refused
  Task<> LoadSongs(std::vector<Ref<QueueMusic>> queues);        // the clips that are given by name
  void ResetQueues(bool hardReset);                             // hard: the clock begins anew
  void CleanupUsedQueues();
  bool ClipAlreadyQueued(const Asset<AudioClip>& newClip) const;
  bool ClipAlreadyPlaying(const Asset<AudioClip>& newClip) const;
  bool QueueWaiting() const { return !audioInQueue.empty(); }
  bool QueuePaused() const { return m_pausedQueue; }

  // ---- Songs
  Song GetSongInfo(Asset<AudioClip> songClip);  // empty, with an error in the log, when no song has this clip
  Task<Song> GetSongInfo(std::string assetPath);
  Task<Asset<AudioClip>> LoadAudioClip(std::string assetPath);
  static bool IsSameSong(const Asset<AudioClip>& musicClip1, const Asset<AudioClip>& musicClip2);
  bool IsNewSong(const QueueMusic* queue) const;

  // ---- What plays
  void Play();                                // goes on, or begins again; from a fade it comes back
  void StopMusic(bool hardStop, bool flush);  // hard: forgets what waits; flush: and what played
  void MuteMusic(bool doMute);                // and ends fades
  bool IsPlaying() const;
  bool Silenced() const;
  AudioSource* MusicSource() const;  // the active one
  Asset<AudioClip> GetClip() const;
  void SetClip(Asset<AudioClip> musicClip);
  float GetVolume() const;
  float GetTime() const;  // in seconds of the clip
  void SetTime(float time);

  // Glides to the volume. At 0 it then stops, and goes on with the next request if there is one; but a song that has
  // begun meanwhile plays on, and the same one comes back when it is asked for.
  void FadeMusic(float newVolume, float speed, bool hardStop, bool flush, Ref<QueueMusic> queueOnComplete);

  // ---- Menus
  // Redux: the quiet arrangement of what plays, if it has one. Otherwise the music fades over to the menu's own.
  Task<> QueueMenuMusic(Ref<QueueMusic> menuMusic, bool redux);
  Task<> RestorePausedQueue();  // the pause menu closes

  // ---- The mixer's groups, by name. One that does not exist changes nothing.
  std::string GetMixerGroup() const;
  void SetMixerGroup(const std::string& mixerGroupName, AudioSource* audioSource = nullptr);  // null: the active one
  void SetMusicSourcesToMixerGroup(const std::string& mixerGroupName = "Music");

 protected:
  void Update() override;

 private:
  void UpdateTime();
  void DoQueue();
  float NextQueueBeat(QueueMusic& nextQueue) const;
  void PlayMusic();
  void StartFresh(const QueueMusic& queue);
  void StartInTime(const QueueMusic& queue);
  void QueueTriggered(QueueMusic& queue);
  void InitMetronome(const QueueMusic& currentQueue);
  void OnMetronomeBeat();
  void OnMetronomeDownBeat();

  QueueMusic* PlayingQueue() const;  // the current request, as long as it is heard
  QueueMusic* MakeQueue(const QueueMusic& like, Asset<AudioClip> clip);
  void EndFadeOut();  // the song comes back
  bool Waits(const QueueMusic* queue) const;
  bool SetAsideWhatWaits();  // false when nothing does

  SongClock m_beat;
  Ref<QueueMusic> m_menuQueue;      // the quiet arrangement that the pause menu has asked for
  Ref<QueueMusic> m_restoredQueue;  // what came back when it closed
  Ref<QueueMusic> m_fadeQueue;      // what follows silence, as the last fade has it
  int m_songCount = 0;              // of songs that began anew or came back: fades belong to one
  int m_fadingSong = -1;            // the one that fades out
};
