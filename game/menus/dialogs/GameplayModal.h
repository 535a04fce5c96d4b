#pragma once
#include "game/menus/Menu.h"

// Nothing but a dialog or a tutorial over a level that goes on.
class GameplayModal : public Menu {
 public:
  SETTINGS(Menu)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
};
