#include "game/menus/dialogs/GameplayModal.h"

#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/Tutorial.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(GameplayModal)

void GameplayModal::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  const auto* data = dynamic_cast<GameplayModal_MenuData*>(MenuData());
  if (!data) return;
  shade->SetActive(data->Tutorial);
  if (data->Tutorial) data->Tutorial->StartTutorial(false);
  else MenuManager::Instance()->modalWindow->ShowWhenFree(data->ModalContent);
}
