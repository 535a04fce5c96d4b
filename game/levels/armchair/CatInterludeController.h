#pragma once
#include "game/objects/ObjectController.h"

class CatInterludeLevelObject;
class DragObjectBase;

// Solved a moment after the cat has been stroked.
class CatInterludeController : public ObjectController {
 public:
  Ref<CatInterludeLevelObject> cat;
  std::vector<Ref<DragObjectBase>> others;  // there for the hand, too
  float outroDuration = 0;                  // seconds
  SETTINGS(ObjectController, cat, others, outroDuration)

 protected:
  void Started() override;
  void Update() override;

 private:
  bool m_isStroked = false;
};
