#include "game/menus/UIModal.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/flow/GameEventManager.h"

REGISTER_COMPONENT(UIModal)
REGISTER_COMPONENT(UIModalContent)

void UIModal::ShowModal(UIModalContent* content) {
  if (!content) return LogError("No content was passed into the UIModal. Cancelling.");
  m_content = content;
  object().SetActive(true);
  GameEventManager::AddGameEvent<GameEvent_ModalActivated>();
}

void UIModal::Close() {
  if (!m_content) return;
  m_content = nullptr;
  object().SetActive(false);
  GameEventManager::AddGameEvent<GameEvent_ModalDismissed>();
}
