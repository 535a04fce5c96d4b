#pragma once
#include "engine/animation/AnimatedValue.h"
#include "engine/animation/AnimationFiles.h"
#include "engine/core/Ease.h"

// A movement that an animator plays, from animations/NAME.json or written inside an animator's file:
//   { "keys": {
//       "rotation": [[0, 0], [0.1, 8], [0.3, -8], [0.4, 0]],             // time in seconds, value
//       "Lid/at.y": [[0, 0], [0.4, 1.2, "OutBack"]],                     // ... and the ease that leads there
//       "Lid/SpriteRenderer.sprite": [[0, "lid_closed"], [0.2, "lid_open"]],
//       "Glow/active": true },                                           // all the time
//     "events": [[0.4, "OnLidOpened"], [0.4, "SetLight", 0.5]] }         // operations of the animator's own object
// "at", "rotation" and "scale" count from where the thing is put: at [0, 0], turned by 0 and scaled by 1 it stands
// there. Also known: "loop": true, "ease" for keys that name none, and "seconds" where the last key or event is not the
// end.
struct AnimationClip {
  struct Key {
    float time = 0;
    Ease ease = Ease::InOutSine;  // from the key before
    Numbers numbers{};
    std::shared_ptr<const void> other;  // in place of numbers, for what can only jump
  };
  struct Track {
    AnimatedValue what;
    std::vector<Key> keys;               // by rising time, at least one
    const Key& KeyAt(float time) const;  // the last one that has come; before the first, that one
    Numbers At(float time) const;
  };
  struct Event {
    float time = 0;
    std::string operation;
    Argument argument;
    std::string source;  // as that of an AnimatedValue
  };

  std::string name;
  float seconds = 0;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // by rising time

  float PoseTime(double playhead) const;  // which may lie outside: a loop begins again, any other clip stands still
  // Those that a playhead passes on its way, in that order; right under its start only when that is wanted.
  std::vector<const Event*> EventsBetween(double from, double to, bool withStart) const;
};
void Read(const ContentValue& from, AnimationClip& clip);

template <> struct AssetLibrary<AnimationClip> : AnimationFiles<AnimationClip> {
  static constexpr const char* kKind = "clip";
};
