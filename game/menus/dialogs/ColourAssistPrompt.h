#pragma once
#include "game/menus/dialogs/Tutorial.h"

// Offers other colours once, as soon as the first level is to be seen in which colours matter.
class ColourAssistPrompt : public Tutorial {
 public:
  SETTINGS(Tutorial)
  OPERATIONS(Tutorial, SetColourAssistPref)

  void SetColourAssistPref(bool active);  // the player's answer

 protected:
  void Enabled() override;
  void OnTutorialComplete() override;

 private:
  void OfferFor(GameEventData& data);
};
