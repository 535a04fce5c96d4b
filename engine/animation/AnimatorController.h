#pragma once
#include "engine/animation/AnimationClip.h"

class StateBehaviour;

// The states of an animated thing and what leads from one to the other, from animations/NAME.json:
//   { "parameters": { "Speed": 1, "Awake": false },                      // with the values that they start with
//     "states": {
//       "Sit": "cat_sit",                                                // a clip; the first state is the start
//       "Yawn": { "clip": "cat_yawn", "then": "Sit" },                   // the trigger "Yawn" leads here
//       "Walk": { "clip": { "keys": { ... } }, "speed": "Speed", "when": { "Awake": true }, "blend": 0.2 } } }
// A state is reached by the trigger "on", which is its own name unless "when" stands alone; "when" asks parameters for
// a value, ">2" or "<2"; "from" limits it to some present states; "blend" are the seconds in which it takes over from
// the pose before. At the end of its clip it goes on to "then". Its speed is a number or a parameter, and "time" names
// the parameter that places the playhead instead, from 0 to 1. "behaviours" lists its StateBehaviours with their
// fields. Where a file holds no states but a clip, that clip is the only state.
struct AnimatorController {
  struct Parameter {
    std::string name;
    float start = 0;
    bool isTrigger = false;
  };
  struct Condition {
    int parameter;
    char comparison;  // = < >
    float value;
  };
  struct State {
    std::string name;
    Asset<AnimationClip> clip;  // none: it only waits
    float speed = 1, blend = 0;
    int speedParameter = -1, timeParameter = -1, trigger = -1;  // -1 is none
    std::vector<Condition> when;
    std::vector<int> from;  // empty: any
    int then = -1;
    std::vector<std::shared_ptr<const StateBehaviour>> behaviours;
  };

  std::string name;
  std::vector<Parameter> parameters;
  std::vector<State> states;

  int FindState(std::string_view name) const;  // -1 when there is none
  int FindParameter(std::string_view name, bool isTrigger = false) const;
};
void Read(const ContentValue& from, AnimatorController& controller);

template <> struct AssetLibrary<AnimatorController> : AnimationFiles<AnimatorController> {
  static constexpr const char* kKind = "animation";
};
