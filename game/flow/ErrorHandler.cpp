/*
 * Looks up the dialogs set for an error in errorModals and hands each to the menu manager's modal
 * window. Without a menu manager or a window, nothing is shown.
 */
#include "game/flow/ErrorHandler.h"

#include "engine/core/World.h"
#include "game/flow/GameManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(ErrorHandler)

ErrorHandler* ErrorHandler::Instance() { return World::TheOne<ErrorHandler>(); }

static UIModal* Modal() {
  const MenuManager* menus = MenuManager::Instance();
  return menus ? menus->modalWindow : nullptr;
}

void ErrorHandler::DisplayErrorModal(ErrorType error, std::string reason) {
  std::erase(reason, '<');  // it is no mark-up
  for (const ErrorModal& entry : errorModals) {
    if (entry.errorType != error || !entry.modalContent || !Modal()) continue;
    if (entry.displayErrorCode) entry.modalContent->detail = reason;
    Modal()->ShowWhenFree(entry.modalContent);
  }
}

// A failed save leaves the dialog open, so the player can try again.
void ErrorHandler::ReattemptSaveGame() {
  if (GameManager::Instance()->SaveGame() && Modal()) Modal()->Close();
}
