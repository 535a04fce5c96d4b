#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Animator;

// Where it drips from the ceiling. A drop falls onto whatever loose thing is below, also in the hand, or else to where
// it always falls: also past a folded umbrella. Over a puddle, it runs down an open one and falls off its rim.
class Drip : public Component {
 public:
  Ref<SceneObject> drop, splash;
  float interval = 2;                               // seconds from one drop to the next
  float wayDown = 5;                                // units
  Ref<Animator> onto;                               // whom it hits there, by the trigger "Hit"; may be empty
  Ref<Animator> puddle;                             // likewise, also with what runs off; may be empty
  Ref<Animator> neighbour;                          // whose switch "Splashed" is on after that; may be empty
  std::vector<Asset<AudioClip>> sounds, sheltered;  // there, and on a loose thing
  SETTINGS(Component, drop, splash, interval, wayDown, onto, puddle, neighbour, sounds, sheltered)

  bool RunsOffRoof() const { return m_roof != nullptr; }  // into the puddle, as the last drop did

 protected:
  void Started() override;
  void Update() override;

 private:
  enum class State { Gone, Falling, OnRoof, FallingOff };

  void Fall();
  void RunDown();
  void Land(bool isSheltered);
  void Show(SceneObject& picture, Vec2 place);

  State m_state = State::Falling;
  float m_time = 0;         // since that began
  Vec2 m_from, m_place;     // where it began to fall, and is; from its place on the ceiling
  Ref<SceneObject> m_roof;  // an open umbrella
  float m_fromAngle = 0;    // from its tip, clockwise, in radians
};
