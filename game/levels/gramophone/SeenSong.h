#pragma once
#include "engine/core/Component.h"

class RecordPlayer;
class SpriteRenderer;

// What a gramophone plays is seen, too: its children are notes, each in as much wool as there is in the sound. They
// begin anew whenever the needle jumps back, and are gone while it is up.
class SeenSong : public Component {
 public:
  Ref<RecordPlayer> player;
  std::vector<Ref<SpriteRenderer>> wool;
  SETTINGS(Component, player, wool)

 protected:
  void Update() override;

 private:
  int m_jumps = 0;
};
