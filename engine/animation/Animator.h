#pragma once
#include "engine/animation/AnimatorController.h"
#include "engine/core/Operations.h"

// What an animator is doing: to look at, or to go on from later with Play(state.name, state.normalizedTime).
struct AnimatorState {
  std::string name;
  Asset<AnimationClip> clip;  // empty when the state has none
  float seconds = 0;          // the clip's length
  float normalizedTime = 0;   // 1 at the clip's end, and growing
};

// Moves, turns, colours and switches its object and those below it, as its controller's states say. It takes its turn
// after the tweens and before LateUpdate, and writes a value only when its playhead has moved: what has come to its end
// leaves the object to others. Then the clip's events call operations on the animator's own object.
// When its object is switched off and on again it starts anew, as it found all at first; what others have moved
// meanwhile stays there. Switched off itself, it keeps its pose and goes on from there.
class Animator : public Component {
 public:
  Asset<AnimatorController> controller;  // may be empty; when it is exchanged, the animator starts anew
  float speed = 1;                       // at 0 it stands still
  bool realTime = false;                 // goes on while the game is paused
  bool keepsState = false;               // also while its object is switched off

  SETTINGS(Component, controller, speed, realTime, keepsState)
  OPERATIONS(Component, SetTrigger)

  // Names that the controller doesn't know are ignored. A trigger stays set until it has led to a state.
  void SetTrigger(std::string_view name) { Set(name, 1, true); }
  void SetBool(std::string_view name, bool value) { Set(name, value); }
  void SetInteger(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
  void SetFloat(std::string_view name, float value) { Set(name, value); }
  float GetFloat(std::string_view name);

  // At once; its pose shows at the next turn. In the present state it only moves the playhead.
  void Play(std::string_view state, float normalizedTime = 0) { CrossFade(state, 0, normalizedTime); }
  void CrossFade(std::string_view state, float seconds, float normalizedTime = 0);
  void Advance(float seconds);  // after Advance(0) a trigger that was just set has taken effect, and the pose shows it
  void Rebind();                // to the start, and to the pose that it found at first

  AnimatorState CurrentState();
  std::vector<Asset<AnimationClip>> Clips() const;  // of all states, in their order, as they are played now
  // The name is the one that the clip has in the controller. False when there is none.
  bool ReplaceClip(std::string_view name, Asset<AnimationClip> by);

 protected:
  void Enabled() override;
  void Started() override { m_hasStarted = true; }
  void Disabled() override;

 private:
  struct Touched {  // and as it was found
    LiveValue value;
    Numbers keys;
    std::shared_ptr<const void> other;
  };
  struct Binding {
    Asset<AnimationClip> clip;
    std::vector<int> values;  // of each track, the place in m_touched; -1 when it is not there
  };

  static void AdvanceAll();
  void Prepare();
  void Set(std::string_view name, float value, bool isTrigger = false);

  void Enter(int state, float normalizedTime, float blendSeconds);
  void ReportEntry();
  bool TakeTransition();
  bool IsDue(int state) const;
  double MovePlayhead(double seconds);
  float StateSpeed() const;
  double Length() const { return m_clip ? m_clip->seconds : 0; }

  Asset<AnimationClip> PlayedClip(const AnimatorController::State& state) const;
  void Bind();
  bool IsNumeric(int place) const;
  int PlaceOf(const AnimatedValue& value);
  void ShowPose();
  void Call(const AnimationClip::Event& event);

  Asset<AnimatorController> m_held;  // whose states the numbers below mean
  std::vector<float> m_parameters;
  std::vector<std::pair<std::string, Asset<AnimationClip>>> m_replaced;
  bool m_startsAnew = true;
  bool m_hasStarted = false;

  int m_state = -1;
  int m_entries = 0;
  bool m_isEntryNew = false;  // its behaviours have not heard of it
  Asset<AnimationClip> m_clip;
  double m_playhead = 0;   // in the clip's seconds, growing beyond its end
  bool m_isFresh = false;  // events that lie right under the playhead are still to come
  bool m_isShown = false;
  float m_shownTime = 0;

  float m_blendSeconds = 0, m_blendPassed = 0;
  std::vector<Numbers> m_blendFrom;  // for each track of the clip

  std::vector<Touched> m_touched;
  std::vector<Binding> m_bindings;
  std::size_t m_binding = 0;  // of the present clip
};
