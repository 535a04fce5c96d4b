#pragma once
#include "game/answers/Reason.h"

class PanObject;

// A thought of what a strip could offer to the thing before it, as long as they don't meet: of the one that the hand
// has moved last among these, or once all that it has moved do, of one that is left.
class ThinksOfPrints : public Reason {
 public:
  std::vector<Ref<PanObject>> strips;
  Ref<SceneObject> wish;    // with a picture for each of them, in their order
  Ref<SceneObject> flying;  // the head of who thinks, while it is in the air
  SETTINGS(Reason, strips, wish, flying)

  bool Holds() const override;
  void Show() override;

 protected:
  void Started() override;
  void Update() override;

 private:
  const PanObject* Lacking() const;

  std::vector<Ref<PanObject>> m_moved;  // the last one at the end
  Vec3 m_lying;                         // its head
};
