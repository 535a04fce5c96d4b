#pragma once
#include "engine/core/Component.h"

class Animator;
class AudioClip;
class DraggablesStacked;
class Sprite;
class SpriteRenderer;

// The cat beside this is a DragObject, and its places are dough. It kneads that in the state of its animator that the
// place is named after, and the air in the first one. It goes home from anywhere else, and from a pile that is whole
// but doesn't stand well. At home it asks for a higher one whenever the bowls are at rest, and refuses lower ones. With
// the bowls on several piles or in a row, or on one while others stand about, it thinks of a high one, and before a
// high one that is in a muddle of one that isn't. Of that it also thinks once all it needs is to be put on top.
class KneadingCat : public Component {
 public:
  Ref<DraggablesStacked> bowls;
  Asset<AudioClip> complaint;  // as it leaves dough
  Ref<Animator> thought;       // comes over its head
  Ref<SpriteRenderer> wish;    // in it
  Asset<Sprite> pile, steps;   // one that holds all; one in order
  SETTINGS(Component, bowls, complaint, thought, wish, pile, steps)

 protected:
  void PhysicsStep() override;

 private:
  bool StandsWell() const;
  bool LooksFinished() const;
  void AskForPile(bool isHome, bool isOnDough);

  std::string m_state = "Kneads";
  float m_uneasy = 0;               // seconds that it has sat where it doesn't like to
  float m_waited = 0, m_pause = 0;  // seconds since it could ask for a pile or did, and until it asks again
};
