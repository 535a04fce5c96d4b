#include "game/menus/Menu.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Menu)

void Menu::Init(std::shared_ptr<::MenuData> menuData) {
  if (menuData) Setup(menuData);
  SetVisible(false);
}

void Menu::SetVisible(bool visible) { object().SetActive(visible); }
