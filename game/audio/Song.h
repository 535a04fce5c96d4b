#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Settings.h"

// A tune of the game. Its arrangements are clips whose names begin alike: shelf_full, shelf_quiet.
struct Song {
  Asset<AudioClip> songClip;  // the main arrangement; when empty, the first one that is asked for
  std::string songKey;        // what the names of its clips begin with
  float bpm = 0;              // beats a minute
  float volume = 0;           // 0 to 1
  int beatsPerBar = 0;
  Asset<AudioClip> reduxClip;  // the quiet arrangement, for the pause menu; may be empty
  std::string reduxKey;        // or its name, to load it when it is needed
  std::string songGroup;       // songs of one group count as one song
  RECORD(songClip, songKey, bpm, volume, beatsPerBar, reduxClip, reduxKey, songGroup)

  bool IsEmpty() const {  // the answer when a clip belongs to no song
    return !songClip && songKey.empty() && bpm == 0 && volume == 0 && beatsPerBar == 0 && !reduxClip &&
           reduxKey.empty() && songGroup.empty();
  }
  bool HasRedux() const { return reduxClip || !reduxKey.empty(); }
};
