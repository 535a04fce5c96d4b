#include "game/levels/credits/QRModalInterlude.h"

#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(QRModalInterlude)

void QRModalInterlude::OnTrigger() {
  GameManager::Instance()->SetGameState<GameplayModal_GameState>(
      std::make_shared<GameplayModal_GameStateData>(modalContent));
}

void QRModalInterlude::OnPerformed() {
  MenuManager::Instance()->modalWindow->Close();
  GameManager::Instance()->Back();
}
