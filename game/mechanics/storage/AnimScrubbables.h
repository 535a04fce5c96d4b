#pragma once
#include "game/objects/ObjectController.h"

// The puzzle of pulling everything to where it belongs: a blind down, a curtain open.
class AnimScrubbables : public ObjectController {
 public:
  SharedList<Ref<LevelObject>> scrubObjects;
  SETTINGS(ObjectController, scrubObjects)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void UpdateSolvedCondition(LevelObject&);
};
