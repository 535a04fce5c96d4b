#pragma once
#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class Animator;
class RectTransform;
class Sprite;

// The first picture. Until the game is ready, the cat tries for the ring of the blind; then it has it, and the blind
// flies up from the title. It lies above everything, and goes when that has been seen.
class FirstLight : public Component {
 public:
  Ref<Animator> cat;                // with the states Catches, Flies and Gone
  std::vector<std::string> tries;   // its other states: the first one once, then the rest round and round
  Ref<RectTransform> blind;         // what can be seen of the dark; its first child is the picture
  Ref<RectTransform> lath;          // the blind's lower edge
  std::vector<Asset<Sprite>> soon;  // pictures that the cat's states show
  SETTINGS(Component, cat, tries, blind, lath, soon)

 protected:
  void Created() override;
  void Started() override;

 private:
  void ReadAhead() const;
  Routine Play();
  void Raise(float part);
};
