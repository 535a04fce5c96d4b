#pragma once
#include "game/menus/dialogs/Tutorial.h"

class LevelInterface;

// Offers other colours beside a level in which colours matter, until the player has answered.
class ColourAssistPrompt : public Tutorial {
 public:
  float SecondsToLook = 1.8f;  // at the level, before it asks

  SETTINGS(Tutorial, SecondsToLook)
  OPERATIONS(Tutorial, SetColourAssistPref)

  void SetColourAssistPref(bool active);  // the player's answer

 protected:
  void Enabled() override;
  void OnTutorialComplete() override;

 private:
  void OfferFor(GameEventData& data);
  Routine AskWhenSeen(Ref<LevelInterface> level);
};
