#pragma once
#include "game/answers/Reason.h"

class DreamsOf;
class SpriteRenderer;

// The wish in a thought of two side by side: somebody, and the one it dreams of, as long as that lies elsewhere.
class TwoWhoLong : public Reason {
 public:
  std::vector<Ref<DreamsOf>> dreamers;
  std::vector<Ref<SpriteRenderer>> pictures;  // of the two
  SETTINGS(Reason, dreamers, pictures)

  void Show() override;
};
