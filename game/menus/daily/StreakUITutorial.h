#pragma once
#include "game/menus/dialogs/Tutorial.h"

class RuzirEdozMenu;

// Explains the street to whoever sees the daily menu for the first time.
class StreakUITutorial : public Tutorial {
 public:
  SETTINGS(Tutorial)

 protected:
  void Enabled() override;
  void OnTutorialComplete() override;

 private:
  void MenuActivated(GameEventData& data);

  Ref<RuzirEdozMenu> m_ruzirEdozMenu;
};
