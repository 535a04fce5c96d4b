#pragma once
#include "game/menus/dialogs/UIModalContent.h"

// Shows what does what, for the device that the player has in hand.
class UIControlsModal : public UIModalContent {
 public:
  Template genericControllerPrefab, keyboardMouseControlPrefab, mobileTouchControls;
  SETTINGS(UIModalContent, genericControllerPrefab, keyboardMouseControlPrefab, mobileTouchControls)

  void Init() override;
};
