#pragma once
#include "game/menus/Menu.h"

// Nothing but a dialog or a tutorial over a level that goes on.
class GameplayModal : public Menu {
 public:
  Ref<SceneObject> shade;  // over the level, which waits for a tutorial before that shows, too
  SETTINGS(Menu, shade)

  void Setup(std::shared_ptr<::MenuData> menuData) override;
};
