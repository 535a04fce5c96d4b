#pragma once
#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "game/flow/GameState.h"
#include "game/menus/MenuData.h"

class Button;
class CanvasGroup;
class MenuTheme;
class QueueMusic;
class RectTransform;
class Selectable;
class UIDropdown;
struct GameEventData;
struct MenuTransition;

// A screen of the interface. The menu manager opens the one that belongs to the state of the game. While it takes
// input, keys and stick lead the hand from item to item.
class Menu : public Component {
 public:
  INNER_ENUM(MenuOrientation, None, Vertical, Horizontal, Columns)  // how its items lie

  std::vector<Ref<RectTransform>> menuItems;  // in order; all that can be pressed when left empty
  MenuOrientation menuOrientation = MenuOrientation::None;
  bool allowSelectionWrap = false;  // from the last item on to the first
  float cooldownTime = 0.5f;        // seconds between two steps while a direction is held
  float maxSnapDistance = 10;       // pixels that the hand comes to rest from an item and is drawn to it
  bool allowSnapFromWithin = true;  // also from inside one
  Ref<Button> closeButton;          // shows while the menu takes input; may be empty
  Asset<AudioClip> closeBtnSfx;
  Color backgroundColor{0, 0, 0, 0};    // of the camera while it shows; clear black leaves that as it is
  Ref<RectTransform> ButtonsContainer;  // whose buttons take the theme's colours
  std::vector<Ref<MenuTheme>> Themes;   // the campaign's first; most menus have none

  SETTINGS(Component, menuItems, menuOrientation, allowSelectionWrap, cooldownTime, maxSnapDistance,
           allowSnapFromWithin, closeButton, closeBtnSfx, backgroundColor, ButtonsContainer, Themes)
  OPERATIONS(Component, CloseMenu, NextItem, PreviousItem, SelectFirstMenuItem, SelectNextTheme)

  ::MenuData* MenuData() const { return m_menuData.get(); }  // of the present opening, or null
  const std::shared_ptr<::MenuData>& SharedMenuData() const { return m_menuData; }
  bool Interactive() const { return m_interactive; }
  bool IsClosing() const { return TheTweens.IsRunning(m_closeSpin); }
  bool IsActiveMenu() const;

  // ---- Told by the menu manager. An override calls its base's.
  virtual void Init(std::shared_ptr<::MenuData> menuData);   // once, when the game starts; then it is hidden (extend)
  virtual void Setup(std::shared_ptr<::MenuData> menuData);  // at each opening (extend)
  virtual void SetVisible(bool visible);
  virtual void SetInteractive(bool active);
  virtual void OnMenuTransitionIn(const MenuTransition&) {}   // it begins to come in
  virtual void OnMenuTransitionOut(const MenuTransition&) {}  // and to leave
  virtual float TransitionInDelay() const;                    // seconds before it slides in
  CanvasGroup& Group() const;

  // ---- Choosing by keys or stick
  static std::vector<Ref<RectTransform>> ItemsIn(const SceneObject& tree);  // all that can be pressed now
  virtual std::vector<RectTransform*> GetActiveMenuItems() const;
  virtual void HandleInput();
  virtual void SelectItemInDirection(Vec2 direction);
  virtual void IterateItemsByIndex(int direction);  // 1: the next one
  void NextItem() { IterateItemsByIndex(1); }
  void PreviousItem() { IterateItemsByIndex(-1); }
  virtual RectTransform* FirstItem() const;  // or null
  void SelectFirstMenuItem();
  // The hand of whoever plays without a pointer:
  void LeadTo(RectTransform* item);  // null: nowhere
  void LeadToFirstItem() { LeadTo(FirstItem()); }
  void RememberItem();                        // on which it lies, before something else opens
  void LeadBack();                            // there
  void DropdownOpened(UIDropdown& dropdown);  // from here on its options are the items
  void DropdownClosed();
  bool CloseDropdown();  // false when none was open

  // ---- Leaving
  virtual void CloseMenu() { Close(); }                     // its close button, or the start button
  void Close(GameStateType toState = GameStateType::None);  // None: where the player came from

  virtual void QueueMenuMusic();

  // ---- Looks
  MenuTheme* ActiveTheme() const;  // or null
  bool AllowTheming() const { return !Themes.empty(); }
  virtual void SetActiveTheme();  // shows it
  virtual void ApplyThemeColors();
  virtual void OnThemeSelected() {}  // by the player
  void SelectNextTheme(int increment);
  void SetButtonColor(Selectable& button) const;

 protected:
  void Enabled() override;
  void Update() override;

  virtual void BringIntoView(RectTransform& item);  // scrolls the list that it lies in
  void StartCooldown();                             // what was done shall not repeat at once while the key is held

  int m_currentThemeIndex = 0;

 private:
  bool IsChoosing() const;
  void SnapWhenIdle(GameEventData& data);
  RectTransform* ClosestItem(const std::vector<RectTransform*>& items) const;
  RectTransform* ClosestItemInDirection(Vec2 direction, bool includeHovered) const;
  bool StepSlider(int by);
  void Choose(RectTransform& item);
  void MoveCursorTo(RectTransform& item, bool cancelIfHoldingObj = false);

  std::shared_ptr<::MenuData> m_menuData;
  Ref<UIDropdown> m_activeDropdown;
  int m_selectedIndex = -1;  // in its list
  Ref<RectTransform> m_remembered;
  bool m_isFresh = false;  // since it opened, neither keys nor stick have led the hand
  bool m_interactive = false;
  bool m_isSteered = false;  // since the last frame
  TweenId m_selectCooldown = 0, m_closeSpin = 0;
};
