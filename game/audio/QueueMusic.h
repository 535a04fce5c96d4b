#pragma once
#include "engine/core/Component.h"
#include "game/audio/Song.h"

// Asks the music player for a clip. Levels, menus and interludes carry these; the player works on copies of its own.
class QueueMusic : public Component {
 public:
  // When it starts: at the end of the playing loop, at the next beat, bar and so on, or at once: OneShot once, Start as
  // a song of its own. None is for callers that leave the type as it is.
  INNER_ENUM(QueueType, SampleEnd, Beat, Bar, Fours, Threes, HalfLoop, OneShot, Start, None, TwoBars, FourBars)

  Asset<AudioClip> musicClip;
  std::string assetPath;  // its name, to load it when it is needed
  QueueType queueType = QueueType::SampleEnd;
  bool useMetronome = false;   // count its beats
  bool oneShot = false;        // once instead of in a loop
  bool playFromStart = false;  // from the clip's beginning, whatever the type

  SETTINGS(Component, musicClip, assetPath, queueType, useMetronome, oneShot, playFromStart)

  bool IsStartQueue() const { return queueType == QueueType::SampleEnd || queueType == QueueType::Start; }
  bool IsOneShot() const { return queueType == QueueType::OneShot || oneShot; }

  // ---- Of the player's own copy
  Song songInfo;
  bool initialized = false;  // matched to its song
  bool triggered = false;    // it has started
  float queuedAt = -1;       // where the loop was then, in beats
  float queueOnBeat = -1;    // the beat of the loop on which it starts; -1 is not known yet
};
