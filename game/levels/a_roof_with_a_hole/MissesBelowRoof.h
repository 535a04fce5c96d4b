#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class StarlitRoof;

// The wish in a thought of somebody below a roof: light, as long as none comes in. Whoever has sat in the dark has also
// felt how hard the floor is, and wishes for comfort from then on.
class MissesBelowRoof : public Reason {
 public:
  Ref<StarlitRoof> roof;
  Asset<Sprite> light, comfort;
  SETTINGS(Reason, roof, light, comfort)

  bool Holds() const override;
  void Show() override;
};
