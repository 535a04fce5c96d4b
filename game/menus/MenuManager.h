#pragma once
#include "engine/core/Component.h"
#include "game/flow/GameState.h"
#include "game/menus/Menu.h"

class UIModal;
struct GameEventData;

// Knows all menus, and opens and closes them.
class MenuManager : public Component {
 public:
  static constexpr int startOrder = -10;
  static MenuManager* Instance();  // null while the scene has none

  struct Transition {  // from one state to another, in seconds
    GameStateType fromState = GameStateType::None;
    GameStateType toState = GameStateType::None;
    float inDelay = 0;
    float outDelay = 0;
    float outSpeed = 0;
    RECORD(fromState, toState, inDelay, outDelay, outSpeed)
  };

  std::vector<Ref<Menu>> Menus;
  Ref<UIModal> modalWindow;  // the one dialog; may be empty
  std::vector<Transition> transitions;
  SETTINGS(Component, Menus, modalWindow, transitions)

  Menu* ActiveMenu() const { return m_activeMenu; }  // null while none is open
  bool ModalActive() const;
  Menu* GetMenuForState(const GameState& gameState) const;  // null when the state has none, or the scene lacks it
  Transition GetMenuTransition() const;                     // from the previous state to the current one
  template <class T> T* GetMenu() const {
    for (Menu* menu : Menus)
      if (T* found = dynamic_cast<T*>(menu)) return found;
    return nullptr;
  }

  Menu* CloseActiveMenu();  // which it returns, or null; it fades away

 protected:
  void Enabled() override;
  void Started() override;

 private:
  void Open(GameEventData& data);
  void Close(GameEventData& data);
  void Hide(Menu& menu);

  Ref<Menu> m_activeMenu;
};
