#pragma once
#include "game/menus/Menu.h"
#include "game/menus/MenuTransition.h"

class MenuTransitionWipe;
class UIModal;

// Knows all menus, opens and closes them as the state of the game changes, and knows what the start button means.
class MenuManager : public Component {
 public:
  using Transition = MenuTransition;
  static constexpr int startOrder = -10;
  static MenuManager* Instance();  // null while the scene has none

  std::vector<Ref<Menu>> Menus;
  Ref<CanvasGroup> screens;  // around them all: takes no press while one comes or goes
  Ref<UIModal> modalWindow;  // the one dialog; may be empty
  Ref<MenuTransitionWipe> menuWipeEffect;
  Ref<SceneObject> touchMenuElements;  // the start button on the screen, for those who play without keys
  std::vector<Asset<AudioClip>> defaultInSFX, defaultOutSFX;  // of slides
  std::vector<Transition> transitions;
  bool debugTransitions = false;  // log them
  SETTINGS(Component, Menus, screens, modalWindow, menuWipeEffect, touchMenuElements, defaultInSFX, defaultOutSFX,
           transitions, debugTransitions)
  OPERATIONS(Component, StartPressed)

  Menu* ActiveMenu() const { return m_activeMenu; }  // null while none is open
  bool ModalActive() const;                          // a dialog is up and wants an answer
  Menu* MenuInCharge() const;    // whose items keys and stick lead through: the dialog's while one is up; may be null
  Vec2 Direction() const;        // in which they lead now; up and right are positive
  bool ArrowsChoose() const;     // the arrow keys do, too, in place of moving the hand, unless it holds something
  bool IsTransitioning() const;  // something comes or goes: whoever acts on a press asks first
  bool SecondaryMenuActive() const;                         // one that the start button closes
  Menu* GetMenuForState(const GameState& gameState) const;  // null when the state has none, or the scene lacks it
  Transition GetMenuTransition() const;                     // from the previous state to the current one
  template <class T> T* GetMenu() const {
    for (Menu* menu : Menus)
      if (T* found = dynamic_cast<T*>(menu)) return found;
    return nullptr;
  }

  Menu* CloseActiveMenu();  // which it returns, or null
  void DeactivateMenu(Menu& menu);
  void DoSuperficialTransitionWipe();  // for its look alone
  void StartPressed();

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;
  void LateUpdate() override;

 private:
  struct Step {  // of a transition
    Ref<Menu> menu;
    TweenId tween;
  };

  void Open(GameEventData& data);
  void Close(GameEventData& data);

  void FadeIn(Menu& menu, const Transition& transition);
  void SlideIn(Menu& menu, const Transition& transition);
  void SlideOut(Menu& menu, const Transition& transition);
  void Wipe(Menu& menu, void (MenuManager::*whenCovered)(Menu&));
  void Reveal(Menu& menu);
  void Uncover(Menu& menu);
  void Activate(Menu& menu);
  void CrossfadeBackground(Menu& menu);

  void After(float seconds, Menu& menu, std::function<void(Menu&)> then);
  void AddStep(Menu* menu, TweenId tween) { m_steps.push_back({menu, tween}); }
  void CancelSteps(const Menu& menu);
  int StepCount() const;
  bool MayPause() const;

  Ref<Menu> m_activeMenu;
  std::vector<Step> m_steps;  // ended ones too, until the next frame
};
