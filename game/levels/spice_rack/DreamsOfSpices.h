#pragma once
#include "game/answers/Reason.h"

class JarsContainer;
class Sprite;
class SpriteRenderer;

// The cat beside the jars. It dreams of what the powder remembers. Where only two neighbours spoil a row, it leaves
// that to them: see LeansTogether.
class DreamsOfSpices : public Reason {
 public:
  struct Dream {
    Ref<JarsContainer> board;
    Asset<Sprite> picture;  // empty: the board's own
    RECORD(board, picture)
  };
  std::vector<Dream> dreams;  // of the board that the hand is at, or the first that isn't in order
  Ref<SpriteRenderer> wish;
  SETTINGS(Reason, dreams, wish)

  bool Holds() const override;
  void Show() override;

 private:
  const Dream* Open() const;  // null once all are in order
};
