#pragma once
#include "game/flow/PhasedLevel.h"

class PawPrintsCloth;

// Paw prints in phases, each with a cloth of its own. As soon as one is clean, and its cloth let go, the next one
// begins.
class PawPrintsPhaseLevel : public PhasedLevel {
 public:
  SETTINGS(PhasedLevel)

  Ref<PawPrintsCloth> ActiveCloth;  // none while the first phase comes in

 protected:
  void Enabled() override;
  void OnPhaseTransitionComplete(GameEventData& data) override;

 private:
  void OnClickReleased(GameEventData& data);
  void TakeCloth();
  void TakeClothOfWhatIsThere();
};
