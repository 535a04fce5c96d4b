#pragma once
#include "game/menus/dialogs/Tutorial.h"

// Offers other colours once: in the first level in which colours matter, when the hand has put something down there.
// The hand may play on beside the question; where that solves the level, the next one asks again.
class ColourAssistPrompt : public Tutorial {
 public:
  SETTINGS(Tutorial)
  OPERATIONS(Tutorial, SetColourAssistPref)

  void SetColourAssistPref(bool active);  // the player's answer

 protected:
  void Enabled() override;
  bool StopsPlay() const override { return false; }
  void OnTutorialComplete() override;

 private:
  void PutDown(GameEventData&);
  void LevelSolved(GameEventData&);
};
