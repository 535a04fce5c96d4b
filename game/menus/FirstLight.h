#pragma once
#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Animator;
class GameCursor;
class IntroCredits;
class RectTransform;
class Sprite;

// The first picture, once a card has said who made it. Until the game is ready, the cat tries for the ring of the
// blind; then it has it, and the blind flies up from the title. The player's hand can do it, too, and needn't wait as
// long: by the ring, by a key or a pad's button, or, if it has been here before, by any press. It lies above
// everything, and goes when that has been seen.
class FirstLight : public Component {
 public:
  Ref<IntroCredits> credits;        // in front of it all
  Ref<Animator> cat;                // with the states Catches, Flies, Sits and Gone
  std::vector<std::string> tries;   // its other states: the first one once, then the rest round and round
  Ref<RectTransform> blind;         // what can be seen of the dark; its first child is the picture
  Ref<RectTransform> lath;          // the blind's lower edge
  Ref<RectTransform> cord;          // as far down as the hand pulls it
  Ref<RectTransform> ring;          // at its end
  Ref<SceneObject> sitting;         // the cat itself, which stays when it was the hand
  std::vector<Asset<Sprite>> soon;  // pictures that the cat's states show
  SETTINGS(Component, credits, cat, tries, blind, lath, cord, ring, sitting, soon)

 protected:
  void Created() override;
  void Started() override;
  void Update() override;

 private:
  void ReadAhead() const;
  Routine Play();
  bool Takes(const GameCursor& hand) const;
  void Raise(float part);

  bool m_isKnown = false;   // to this player
  bool m_isPulled = false;  // by the hand
  bool m_isOver = false;    // what the hand can do here
  float m_grip = 0;         // where it has taken the ring
};
