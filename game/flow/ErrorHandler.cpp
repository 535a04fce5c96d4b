#include "game/flow/ErrorHandler.h"

#include "engine/core/World.h"
#include "game/flow/GameManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/UIModal.h"

REGISTER_COMPONENT(ErrorHandler)

ErrorHandler* ErrorHandler::Instance() { return World::TheOne<ErrorHandler>(); }

static UIModal* Modal() {
  const MenuManager* menus = MenuManager::Instance();
  return menus ? menus->modalWindow : nullptr;
}

static std::string Filled(std::string message, const std::string& reason) {
  for (std::size_t at = 0; (at = message.find("{e}", at)) != std::string::npos; at += reason.size())
    message.replace(at, 3, reason);
  return message;
}

void ErrorHandler::DisplayErrorModal(ErrorType error, std::string reason) {
  std::erase(reason, '<');  // it is no mark-up
  for (const ErrorModal& entry : errorModals) {
    if (entry.errorType != error || !entry.modalContent || !Modal()) continue;
    std::string& message = entry.modalContent->message;
    const std::string written = message;  // and again for the next reason
    if (entry.displayErrorCode) message = Filled(written, "<b>" + reason + "</b>");
    Modal()->ShowModal(entry.modalContent);
    message = written;
  }
}

void ErrorHandler::ReattemptSaveGame() {
  if (GameManager::Instance()->SaveGame() && Modal()) Modal()->Close();
}
