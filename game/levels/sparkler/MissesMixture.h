#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"
#include "game/mechanics/fire/Match.h"

class SpriteRenderer;

// Whoever waits in the dark for all colours. As long as there aren't as many as can be mixed, a hand that rests lets
// them think of the first that there isn't; and once they have become white, of the light that this gives.
class MissesMixture : public Reason {
 public:
  struct Mixture {
    MatchColor color = MatchColor::None;
    Asset<Sprite> sprite;
    RECORD(color, sprite)
  };
  Ref<SpriteRenderer> wish;
  std::vector<Mixture> mixtures;
  Asset<Sprite> light;
  SETTINGS(Reason, wish, mixtures, light)

  bool Holds() const override;
  void Show() override;
};
