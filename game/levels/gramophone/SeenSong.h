#pragma once
#include "engine/core/Component.h"

class Animator;
class RecordPlayer;

// What a gramophone plays is seen, too: its children are notes, as large as it is loud, and clearly smaller as soon as
// that is too little. They begin anew whenever the needle jumps back, and are gone while it is up. What it jumps over
// shows beside it.
class SeenSong : public Component {
 public:
  Ref<RecordPlayer> player;
  std::vector<Ref<Animator>> shaken;  // by too much of it: "Loud"
  Ref<Animator> scratch;              // plays "Jumps"
  SETTINGS(Component, player, shaken, scratch)

 protected:
  void Update() override;

 private:
  int m_jumps = 0;
};
