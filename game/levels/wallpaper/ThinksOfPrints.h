#pragma once
#include "game/behaviours/motion/Beckons.h"

class PanObject;

// A thought of what the strip that the hand has moved last could offer to the thing before it, as long as they don't
// meet; or once they do, of the only one that is left.
class ThinksOfPrints : public Beckons {
 public:
  std::vector<Ref<PanObject>> strips;
  Ref<SceneObject> wish;    // with a picture for each of them, in their order
  Ref<SceneObject> flying;  // the head of who thinks, while it is in the air
  SETTINGS(Beckons, strips, wish, flying)

 protected:
  void Started() override;
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;

 private:
  const PanObject* Lacking() const;

  Ref<PanObject> m_moved;
  Vec3 m_lying;  // its head
};
