#include "game/menus/success/RetryMenu.h"

#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TextLocalizer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(RetryMenu)

static MenuManager& Menus() { return *MenuManager::Instance(); }

void RetryMenu::Init(std::shared_ptr<::MenuData> menuData) {
  m_shownAt = ButtonsContainer->AnchoredPosition().y;
  Menu::Init(std::move(menuData));
}

void RetryMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  const LevelInterface* level = LevelInterface::Active();
  const bool isMoreToFind = level && !level->AllSolutionsFound();
  anotherWay->SetActive(isMoreToFind);
  onceMore->SetActive(!isMoreToFind);
  const bool isAnEnd = level && TheGame().levelManager->LeadsToTitle();
  whereNext->SetText({"UI", isAnEnd ? "menu_title" : "menu_next"});

  SetMenuState(MenuState::Hidden);
  ButtonsContainer->SetAnchoredPosition({0, -ButtonsContainer->Size().y});
  TheTweens.Cancel(m_popup);
  auto popUp = [this] { Menus().ModalActive() ? MinimizeMenu() : ShowMenu(); };
  const GameState* previous = TheGame().GetPreviousState();
  const bool wasPraised = previous && previous->GameStateType() == GameStateType::Menu;
  m_popup = TheTweens.Call(wasPraised ? 0 : menuPopupDelay, {this, popUp}, {.realTime = true, .on = &object()});
}

void RetryMenu::Enabled() {
  Menu::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &RetryMenu::Clicked);
  GameEventManager::ListenWhileEnabled<GameEvent_ModalActivated>(this, &RetryMenu::ModalActivated);
  GameEventManager::ListenWhileEnabled<GameEvent_ModalDismissed>(this, &RetryMenu::ModalDismissed);
}

bool RetryMenu::IsReady() const {
  return IsActiveMenu() && m_menuState == MenuState::Showing && !TheTweens.IsRunning(m_rising) &&
         !Menus().IsTransitioning();
}

// ---- Moving

void RetryMenu::SetMenuState(MenuState state) {
  if (state == m_menuState) return;
  TheTweens.CancelAll(ButtonsContainer->object());
  m_menuState = state;
  if (tab)
    MoveAnchoredY(*tab, state == MenuState::Minimized ? tabHeight : 0, menuMovementSpeed / 2, {.realTime = true});
  if (state != MenuState::Showing) Group().interactable = false;
}

void RetryMenu::ShowMenu() {
  const bool wasHidden = m_menuState == MenuState::Hidden;
  SetMenuState(MenuState::Showing);
  MoveAnchoredY(*ButtonsContainer, m_shownAt, wasHidden ? menuMovementSpeed : menuMovementSpeed / 2,
                {.ease = wasHidden ? Ease::OutElastic : Ease::InOutCirc, .realTime = true});
  // A press counts while the buttons still move. Only where the hand has rested before them it may be meant for the
  // level.
  const bool isInTheWay = wasHidden && GameCursor::Input()->IsPointerOverUIObject(MenuTriggerArea->object());
  Group().interactable = !isInTheWay;
  m_rising = TheTweens.Call(isInTheWay ? menuMovementSpeed : menuMovementSpeed / 3,
                            {this,
                             [this] {
                               Group().interactable = true;
                               if (!Menus().ModalActive() && Menus().ArrowsChoose()) LeadToFirstItem();
                             }},
                            {.realTime = true, .on = &ButtonsContainer->object()});
}

void RetryMenu::MinimizeMenu() {
  if (TheTweens.IsRunning(m_rising)) return;
  SetMenuState(MenuState::Minimized);
  const float down = Menus().ModalActive() ? -ButtonsContainer->Size().y - tabHeight : menuMinimizeYPos;
  MoveAnchoredY(*ButtonsContainer, down, menuMovementSpeed, {.ease = Ease::OutElastic, .realTime = true});
}

void RetryMenu::HideMenu() {
  SetMenuState(MenuState::Hidden);
  auto hidden = [this] { Menus().DeactivateMenu(*this); };
  MoveAnchoredY(*ButtonsContainer, -ButtonsContainer->Size().y, menuMovementSpeed / 2,
                {.ease = Ease::InOutCirc, .realTime = true, .onComplete = {this, hidden}});
}

// ---- What brings it up and down

void RetryMenu::MenuHover() {
  if (m_menuState == MenuState::Minimized) ShowMenu();
}

void RetryMenu::MenuDismiss() {
  const GameCursor* cursor = GameCursor::Input();
  if (m_menuState == MenuState::Showing && !cursor->IsPointerOverUIObject(MenuTriggerArea->object())) MinimizeMenu();
}

void RetryMenu::Clicked(GameEventData&) {
  if (!IsActiveMenu() || Menus().ModalActive()) return;
  const bool isOnBar = GameCursor::Input()->IsPointerOverUIObject(ButtonsContainer->object());
  if (m_menuState == MenuState::Minimized) ShowMenu();
  else if (m_menuState == MenuState::Showing && !isOnBar) MinimizeMenu();
}

void RetryMenu::ModalActivated(GameEventData&) {
  if (m_menuState == MenuState::Showing) MinimizeMenu();
}

void RetryMenu::ModalDismissed(GameEventData&) {
  if (m_menuState == MenuState::Minimized) ShowMenu();
}

RectTransform* RetryMenu::FirstItem() const {
  const std::vector<RectTransform*> items = GetActiveMenuItems();
  return items.empty() ? nullptr : items.back();  // it may rise just as it is left
}

// The arrow down pushes it down, too, and any key brings it back. It means the button to go on then, wherever that is
// just now.
void RetryMenu::HandleInput() {
  GameCursor* cursor = GameCursor::Input();
  const Vec2 way = Menus().Direction();
  const Vec2 arrows = Menus().ArrowsChoose() ? GameCursor::MovementAxis() : Vec2();
  if (m_menuState == MenuState::Showing && arrows.y < -std::abs(arrows.x)) return StartCooldown(), MinimizeMenu();
  const bool isAsked = InputHelpers::IsQuickSelection() || way != Vec2();
  const bool brings =
      m_menuState == MenuState::Minimized && isAsked && !cursor->CursorIsPositioning() && !Menus().ModalActive();
  if (!brings) return Menu::HandleInput();
  const float rise = m_shownAt - ButtonsContainer->AnchoredPosition().y;
  const Vec2 now = FirstItem()->object().Position().xy();
  cursor->SetCursorPosition(now + Vec2{0, Helpers::PixelsToUnits(rise)});
  ShowMenu();
}

// ---- Its buttons

// Everything goes back while the sheets that fall between the screens hide it.
void RetryMenu::RetryLevel() {
  if (Menus().IsTransitioning()) return;
  constexpr float kUntilHidden = 0.35f;
  SetInteractive(false);
  GameManager& game = TheGame();
  game.SetGameState<Gameplay_GameState>();
  LevelManager& levels = *game.levelManager;
  auto reset = [&levels] { levels.ResetLevel(false); };
  TheTweens.Call(kUntilHidden, {&levels, reset}, {.realTime = true, .on = &levels.object()});
}

void RetryMenu::MainMenu() {
  if (!Menus().IsTransitioning()) GameManager::Instance()->SetGameState<Menu_GameState>();
}

void RetryMenu::NextLevel() {
  if (Menus().IsTransitioning()) return;
  HideMenu();
  GameManager& game = TheGame();
  game.GameplayState()->GameplayStateData()->SetProceedToNextLevel(true);
  game.SetGameState<Gameplay_GameState>();
}
