#include "game/menus/MenuManager.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(MenuManager)

MenuManager* MenuManager::Instance() { return World::TheOne<MenuManager>(); }

void MenuManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_MenuOpen>(this, &MenuManager::Open);
  GameEventManager::ListenWhileEnabled<GameEvent_MenuClose>(this, &MenuManager::Close);
}

void MenuManager::Started() {
  for (Menu* menu : Menus) {
    auto state = GameStateTypeFuncs::GetGameStateForMenu(*menu);
    menu->Init(state ? state->MenuData() : nullptr);
  }
}

bool MenuManager::ModalActive() const { return modalWindow && modalWindow->object().IsActive(); }

Menu* MenuManager::GetMenuForState(const GameState& gameState) const {
  const ComponentClass* wanted = gameState.GetMenuType();
  for (Menu* menu : Menus)
    if (wanted && &menu->Class() == wanted) return menu;
  return nullptr;
}

MenuManager::Transition MenuManager::GetMenuTransition() const {
  GameManager* game = GameManager::Instance();
  GameState* previous = game->GetPreviousState();
  GameStateType from = previous ? previous->GameStateType() : GameStateType::None;
  for (const Transition& transition : transitions)
    if (transition.fromState == from && transition.toState == game->GameState->GameStateType()) return transition;
  return {};
}

Menu* MenuManager::CloseActiveMenu() {
  Menu* menu = m_activeMenu;
  if (menu) GameEventManager::AddGameEvent<GameEvent_MenuClose>({.Menu = menu});
  return menu;
}

void MenuManager::Open(GameEventData& data) {
  if (!data.Menu) return;
  m_activeMenu = data.Menu;
  m_activeMenu->Setup(data.MenuData);
  m_activeMenu->SetVisible(true);
  // Once it covers the screen, what it will fade away to can take its colour.
  auto color = [color = m_activeMenu->backgroundColor] { GameManager::Instance()->SetBackgroundColor(color); };
  m_activeMenu->Fade(1, {this, color});
  GameEventManager::AddGameEvent<GameEvent_MenuActivated>({.Menu = data.Menu, .MenuData = data.MenuData});
}

void MenuManager::Close(GameEventData& data) {
  if (!data.Menu) return;
  if (m_activeMenu == data.Menu) m_activeMenu = nullptr;
  data.Menu->Fade(0, {this, [this, menu = data.Menu] {
                        if (menu) Hide(*menu);
                      }});
}

void MenuManager::Hide(Menu& menu) {
  menu.SetVisible(false);
  GameEventManager::AddGameEvent<GameEvent_MenuDeactivated>({.Menu = &menu});
}
