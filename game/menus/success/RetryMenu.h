#pragma once
#include "game/menus/Menu.h"

class TextLocalizer;

// A bar below the solved level, which offers to play it again, to pause and to go on. It makes room for who wants to
// look at what is done: a press elsewhere, or the key down, leaves a small tab of it, another one brings it back.
class RetryMenu : public Menu {
 public:
  INNER_ENUM(MenuState, Showing, Minimized, Hidden)

  Ref<RectTransform> MenuTriggerArea;     // the bar stays while the pointer is over it
  float menuPopupDelay = 1;               // real seconds until it shows, unless the player comes from the pause
  float menuMovementSpeed = 1;            // seconds of its way up; half of that, when it wasn't hidden
  float menuMinimizeYPos = 0;             // where only its tab is seen; canvas pixels
  Ref<RectTransform> tab;                 // lies behind it, and looks out while the bar is down
  float tabHeight = 0;                    // canvas pixels that it then looks out
  Ref<SceneObject> anotherWay, onceMore;  // the one button or the other, for a level with more to find or none
  Ref<TextLocalizer> whereNext;           // says where one goes on
  SETTINGS(Menu, MenuTriggerArea, menuPopupDelay, menuMovementSpeed, menuMinimizeYPos, tab, tabHeight, anotherWay,
           onceMore, whereNext)
  OPERATIONS(Menu, MenuHover, MenuDismiss, RetryLevel, MainMenu, NextLevel)

  MenuState State() const { return m_menuState; }
  bool IsReady() const;  // its buttons can be pressed

  // ---- The pointer comes to the bar, and leaves it
  void MenuHover();
  void MenuDismiss();

  // ---- Its buttons
  void RetryLevel();
  void MainMenu();
  void NextLevel();

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void HandleInput() override;
  RectTransform* FirstItem() const override;  // to go on

 protected:
  void Enabled() override;

 private:
  void Clicked(GameEventData&);
  void ModalActivated(GameEventData&);
  void ModalDismissed(GameEventData&);

  void SetMenuState(MenuState state);
  void ShowMenu();
  void MinimizeMenu();
  void HideMenu();

  MenuState m_menuState = MenuState::Showing;
  float m_shownAt = 0;  // canvas pixels
  TweenId m_popup = 0, m_rising = 0;
};
