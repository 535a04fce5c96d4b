#pragma once
#include "game/menus/dialogs/Tutorial.h"

// Offers other colours once: in the first level in which colours matter, when the hand has put something down there.
class ColourAssistPrompt : public Tutorial {
 public:
  SETTINGS(Tutorial)
  OPERATIONS(Tutorial, SetColourAssistPref)

  void SetColourAssistPref(bool active);  // the player's answer

 protected:
  void Enabled() override;
  void OnTutorialComplete() override;

 private:
  void PutDown(GameEventData&);
};
