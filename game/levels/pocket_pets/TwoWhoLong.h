#pragma once
#include "game/behaviours/looks/Wish.h"

class DreamsOf;
class SpriteRenderer;

// The wish in a thought of two side by side: somebody, and the one it dreams of, as long as that lies elsewhere.
class TwoWhoLong : public Wish {
 public:
  std::vector<Ref<DreamsOf>> dreamers;
  std::vector<Ref<SpriteRenderer>> pictures;  // of the two
  SETTINGS(Wish, dreamers, pictures)

 protected:
  void Choose() override;
};
