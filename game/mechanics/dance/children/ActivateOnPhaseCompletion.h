#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Beside a LevelObject: the hand can have it only once another thing is placed.
class ActivateOnPhaseCompletion : public Component {
 public:
  Ref<LevelObject> phaseCompletionRefObject;
  SETTINGS(Component, phaseCompletionRefObject)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void SetInteractable(bool interactable);
  void PhaseCompleted(LevelObject&) { SetInteractable(true); }
};
