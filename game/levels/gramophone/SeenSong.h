#pragma once
#include "engine/core/Component.h"

class Animator;
class RecordPlayer;
class SpriteRenderer;

// What a gramophone plays is seen, too: its children are notes, each in as much wool as there is in the sound. They
// begin anew whenever the needle jumps back, and are gone while it is up. What it jumps over shows beside it.
class SeenSong : public Component {
 public:
  Ref<RecordPlayer> player;
  std::vector<Ref<SpriteRenderer>> wool;
  Ref<Animator> scratch;  // plays "Jumps"
  SETTINGS(Component, player, wool, scratch)

 protected:
  void Update() override;

 private:
  int m_jumps = 0;
};
