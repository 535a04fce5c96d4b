#pragma once
#include "game/behaviours/motion/Beckons.h"

class JarsContainer;
class Sprite;
class SpriteRenderer;

// The cat beside the jars. Where two neighbours alone spoil a row that is in order by colour, these lean to each
// other's place. Else, once the hand has tried several places in vain, or rests on a part of it, it dreams of what the
// powder remembers.
class DreamsOfSpices : public Beckons {
 public:
  struct Dream {
    Ref<JarsContainer> board;
    Asset<Sprite> picture;
    RECORD(board, picture)
  };
  std::vector<Dream> dreams;  // of the board that the hand is at, or the first that isn't in order
  Ref<SpriteRenderer> wish;
  int tries = 4;  // jars that are moved before each dream
  SETTINGS(Beckons, dreams, wish, tries)

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;

 private:
  const Dream* Open() const;  // null once all are in order

  bool m_hasDreamt = false;
  int m_tried = 0;
};
