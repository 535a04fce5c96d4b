#pragma once
#include "game/objects/ObjectController.h"

class CatInterludeLevelObject;
class LevelObject;

// Solved a moment after the cat has been stroked.
class CatInterludeController : public ObjectController {
 public:
  Ref<CatInterludeLevelObject> cat;
  float outroDuration = 0;  // seconds
  SETTINGS(ObjectController, cat, outroDuration)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Stroked(LevelObject& stroked);
};
