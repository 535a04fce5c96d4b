#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "game/audio/SongClock.h"

class Animator;
class AudioSource;
class Knob;
class LevelObject;
class ClickTrigger;
class LevelInterface;
class QueueMusic;
class ShovedAside;
class SwingsInTime;
struct GameEventData;

// Plays the whole day, a station for each part of it. It is tuned by its knob, by the wheel, or on its scale. Whoever
// listens moves in time, and makes up her mind after some beats.
class Radio : public Component {
 public:
  Ref<Knob> knob;
  std::vector<Asset<AudioClip>> stations;  // from one end of the scale to the other
  Ref<AudioSource> music, noise;
  Ref<SceneObject> needle;
  float scaleLength = 9.6f;  // of the needle's way, in units
  std::vector<Ref<SwingsInTime>> listeners;
  Ref<ClickTrigger> scale;
  Ref<LevelObject> clock;  // placed once somebody keeps time with it
  Ref<ShovedAside> tail;   // of her who listens
  Ref<Animator> looks;  // its parameter "Signal": 0 between two stations, 1 on one, 2 when shoved, 3 once she likes it
  Ref<QueueMusic> roomMusic;  // goes on as the level leaves
  SETTINGS(Component, knob, stations, music, noise, needle, scaleLength, listeners, scale, clock, tail, looks,
           roomMusic)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void LevelLeaves(LevelInterface&);
  void ScaleClicked(GameEventData& data);
  void TuneByWheel();
  void TuneOnScale();
  bool Tune(const Asset<AudioClip>& station);  // whether it is another one

  float m_needleStart = 0;
  bool m_isLeaving = false;
  bool m_isOnScale = false;  // the hand, pressed
  float m_heard = 0;         // of one station, in seconds
  float m_loudness = 0;
  SongClock m_song;  // of the station
  float m_bpm = 60;
  float m_speed = 1;
};
