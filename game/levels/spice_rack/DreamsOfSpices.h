#pragma once
#include "game/answers/Reason.h"

class JarsContainer;
class Sprite;
class SpriteRenderer;

// The cat beside the jars. Once the hand has tried several places in vain, or rests on a part of it, it dreams of what
// the powder remembers. Where only two neighbours spoil a row, it leaves that to them: see LeansTogether.
class DreamsOfSpices : public Reason {
 public:
  struct Dream {
    Ref<JarsContainer> board;
    Asset<Sprite> picture;  // empty: the board's own
    RECORD(board, picture)
  };
  std::vector<Dream> dreams;  // of the board that the hand is at, or the first that isn't in order
  Ref<SpriteRenderer> wish;
  int tries = 4;  // jars that are moved before each dream
  SETTINGS(Reason, dreams, wish, tries)

  bool Holds() const override;
  void Show() override;

 protected:
  void Update() override;

 private:
  const Dream* Open() const;  // null once all are in order

  bool m_isMoved = false, m_hasDreamt = false;
  int m_tried = 0;
};
