#pragma once
#include "game/answers/Reason.h"

class SpriteRenderer;

// Where something lies among others that it doesn't fit, those hop that would, together with whom they would join. In a
// thought, their container longs for one of them; or else an empty one for what lies about.
class MissesMates : public Reason {
 public:
  Ref<SpriteRenderer> wish;  // none: they hop
  SETTINGS(Reason, wish)

  bool Holds() const override;
  void Show() override;
};
