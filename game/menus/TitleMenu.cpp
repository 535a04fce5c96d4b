#include "game/menus/TitleMenu.h"

#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(TitleMenu)

void TitleMenu::Setup(std::shared_ptr<::MenuData> data) {
  Menu::Setup(std::move(data));
  Music* music = Music::Instance();
  if (music && menuMusic) music->QueueMenuMusic(menuMusic, false);
}

void TitleMenu::PlayGame() {
  GameManager& game = *GameManager::Instance();
  game.levelManager->SetStartLevel("");
  if (Music* music = Music::Instance()) music->FadeMusic(0, musicFadeSpeed, false, false, nullptr);
  game.SetGameState<Gameplay_GameState>();
}

void TitleMenu::QuitGame() { GameManager::Instance()->QuitGame(); }
