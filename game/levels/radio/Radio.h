#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Animator;
class AudioSource;
class Knob;
class LevelInterface;
class QueueMusic;
class SwingsInTime;

// Plays the whole day, a station for each part of it. Whoever listens moves in time.
class Radio : public Component {
 public:
  Ref<Knob> knob;
  std::vector<Asset<AudioClip>> stations;  // from one end of the scale to the other
  Ref<AudioSource> music, noise;
  Ref<SceneObject> needle;
  float scaleLength = 9.6f;  // of the needle's way, in units
  std::vector<Ref<SwingsInTime>> listeners;
  Ref<Animator>
      looks;  // its parameter "Signal": 0 between two stations, 1 on one; let go there, 2, or 3 on the right one
  Ref<QueueMusic> roomMusic;  // goes on as the level leaves
  SETTINGS(Component, knob, stations, music, noise, needle, scaleLength, listeners, looks, roomMusic)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void LevelLeaves(LevelInterface&);
  void Tune(const Asset<AudioClip>& station);

  float m_needleStart = 0;
  bool m_isLeaving = false;
  float m_loudness = 0;
  float m_beat = 0;  // of the station, in seconds
};
