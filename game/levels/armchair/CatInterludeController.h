#pragma once
#include "game/objects/ObjectController.h"

class CatInterludeLevelObject;

// Solved a moment after the cat has been touched.
class CatInterludeController : public ObjectController {
 public:
  Ref<CatInterludeLevelObject> cat;
  float outroDuration = 0;  // seconds
  SETTINGS(ObjectController, cat, outroDuration)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Touched(CatInterludeLevelObject&);
};
