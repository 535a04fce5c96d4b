#include "game/flow/ErrorHandler.h"

#include "engine/core/World.h"
#include "game/flow/GameManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/UIModal.h"

REGISTER_COMPONENT(ErrorHandler)

ErrorHandler* ErrorHandler::Instance() {
  static Ref<ErrorHandler> instance;
  if (!instance) instance = World::Get().Find<ErrorHandler>();
  return instance;
}

static UIModal* Modal() {
  GameManager* game = GameManager::Instance();
  return game && game->menuManager ? game->menuManager->modalWindow : nullptr;
}

void ErrorHandler::Created() {
  for (ErrorModal& entry : errorModals)
    if (entry.modalContent) entry.message = entry.modalContent->message;
}

static std::string Filled(std::string message, const std::string& reason) {
  for (std::size_t at = 0; (at = message.find("{e}", at)) != std::string::npos; at += reason.size())
    message.replace(at, 3, reason);
  return message;
}

void ErrorHandler::DisplayErrorModal(ErrorType error, std::string reason) {
  std::erase(reason, '<');  // it is no mark-up
  for (ErrorModal& entry : errorModals) {
    if (entry.errorType != error || !entry.modalContent || !Modal()) continue;
    if (entry.displayErrorCode) entry.modalContent->message = Filled(entry.message, "<b>" + reason + "</b>");
    Modal()->ShowModal(entry.modalContent);
  }
}

void ErrorHandler::ReattemptSaveGame() {
  if (GameManager::Instance()->SaveGame() && Modal()) Modal()->Close();
}
