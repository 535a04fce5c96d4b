#pragma once
#include "game/menus/dialogs/Tutorial.h"

// Offers other colours once, before anything is played in the first level in which colours matter.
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
