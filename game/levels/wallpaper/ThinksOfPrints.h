#pragma once
#include "game/behaviours/motion/Beckons.h"

class PanObject;

// A thought of what the strip that the hand has moved last could offer to the thing before it, as long as they don't
// meet.
class ThinksOfPrints : public Beckons {
 public:
  std::vector<Ref<PanObject>> strips;
  Ref<SceneObject> wish;  // with a picture for each of them, in their order
  SETTINGS(Beckons, strips, wish)

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;

 private:
  Ref<PanObject> m_moved;
};
