#include "game/menus/MenuManager.h"

#include "engine/core/FieldTypes.h"
#include "engine/core/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/menus/MenuTransitionWipe.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(MenuManager)

MenuManager* MenuManager::Instance() { return World::TheOne<MenuManager>(); }

static GameStateType StateNow() {
  const GameManager* game = GameManager::Instance();  // none in the boot scene
  return game && game->GameState ? game->GameState->GameStateType() : GameStateType::None;
}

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

// ---- What is open

bool MenuManager::ModalActive() const { return modalWindow && modalWindow->Content(); }

Menu* MenuManager::MenuInCharge() const {
  if (ModalActive()) return modalWindow->object().Get<Menu>();
  return IsTransitioning() ? nullptr : ActiveMenu();
}

bool MenuManager::ArrowsChoose() const {
  const GameCursor* hand = GameCursor::Input();
  const Controller* device = PadloomPlayer::ActiveController();
  return (m_activeMenu || ModalActive()) && hand && hand->QuickSelectActive() && !hand->isHoldingDragObject && device &&
         device->type == Controller::Type::Keyboard;
}

Vec2 MenuManager::Direction() const {
  using Input = InputHelpers;
  Vec2 way{Input::InputSelectHorizontal() + Input::InputSelectRight() + Input::InputSelectLeft(),
           Input::InputSelectVertical() + Input::InputSelectUp() + Input::InputSelectDown()};
  if (ArrowsChoose()) way += GameCursor::MovementAxis();
  constexpr float kLeast = 0.075f;  // a stick at rest isn't quite in its middle
  return Length(way) > kLeast ? way : Vec2();
}

Menu* MenuManager::GetMenuForState(const GameState& gameState) const {
  const ComponentClass* wanted = gameState.GetMenuType();
  for (Menu* menu : Menus)
    if (wanted && &menu->Class() == wanted) return menu;
  return nullptr;
}

// What the menu shows, in place of its class, which may not be there yet.
static bool Shows(const Menu& menu, GameStateType type) {
  return GameStateTypeFuncs::GetGameStateTypeForMenu(menu) == type;
}

static bool IsSecondary(GameStateType state) {
  switch (state) {
    case GameStateType::Levels:
    case GameStateType::DLCLevels:
    case GameStateType::Archive:
    case GameStateType::Hint:
    case GameStateType::Settings:
    case GameStateType::RuzirEdoz: return true;
    default: return false;
  }
}

bool MenuManager::SecondaryMenuActive() const { return IsSecondary(StateNow()); }

// ---- Transitions. Each is made of steps, and over once all of them are.

int MenuManager::StepCount() const {
  return static_cast<int>(
      std::count_if(m_steps.begin(), m_steps.end(), [](const Step& step) { return TheTweens.IsRunning(step.tween); }));
}

bool MenuManager::IsTransitioning() const { return StepCount() > 0 || (m_activeMenu && m_activeMenu->IsClosing()); }

void MenuManager::LateUpdate() {
  std::erase_if(m_steps, [](const Step& step) { return !TheTweens.IsRunning(step.tween); });
  if (screens) screens->interactable = !IsTransitioning();
}

// Whatever still leads it in or out gives way to what is asked for now.
void MenuManager::CancelSteps(const Menu& menu) {
  for (const Step& step : m_steps)
    if (step.menu == &menu) TheTweens.Cancel(step.tween);
}

void MenuManager::After(float seconds, Menu& menu, std::function<void(Menu&)> then) {
  auto act = [menu = Ref(&menu), then = std::move(then)] {
    if (menu) then(*menu);
  };
  AddStep(&menu, TheTweens.Call(seconds, {this, act}, {.realTime = true, .on = &object()}));
}

MenuManager::Transition MenuManager::GetMenuTransition() const {
  GameState* previous = TheGame().GetPreviousState();
  const GameStateType from = previous ? previous->GameStateType() : GameStateType::None;
  for (const Transition& transition : transitions)
    if (transition.fromState == from && transition.toState == StateNow()) return transition;
  return {};
}

static void PlaySlide(const std::vector<Asset<AudioClip>>& own, const std::vector<Asset<AudioClip>>& usual) {
  SoundFX::Play(own.empty() ? usual : own);
}

static float OffScreen(const Menu& menu, MenuTransition::Direction direction) {
  const Helpers::Edges edges = Helpers::CanvasScreenEdges();
  const float height = menu.object().Need<RectTransform>().Size().y;
  return direction == MenuTransition::Direction::Top ? edges.top + height : edges.bottom - height;
}

// ---- Coming in

void MenuManager::Open(GameEventData& data) {
  if (!data.Menu) return;
  Menu& menu = *data.Menu;
  CancelSteps(menu);
  m_activeMenu = &menu;
  menu.Setup(data.MenuData);
  menu.SetInteractive(false);
  const Transition transition = GetMenuTransition();
  if (debugTransitions)
    LogInfo("TransitionMenuIn for " + menu.object().name + " of type: " + WordFor(transition.inType));
  switch (transition.inType) {
    case Transition::Type::None:
      menu.SetVisible(true);
      TheGame().SetBackgroundColor(menu.backgroundColor);
      Activate(menu);
      break;
    case Transition::Type::Fade: FadeIn(menu, transition); break;
    case Transition::Type::Slide: SlideIn(menu, transition); break;
    case Transition::Type::Wipe: Wipe(menu, &MenuManager::Reveal); break;
  }
  if (GameCursor* cursor = GameCursor::Input()) cursor->SetCursorMode(GameCursor::CursorMode::Human);
  menu.OnMenuTransitionIn(transition);
}

void MenuManager::Activate(Menu& menu) {
  menu.SetInteractive(true);
  // Wherever the hand was before, it shall lie on something, and not on the button to start over.
  const GameState* previous = TheGame().GetPreviousState();
  const bool looksAfterItself = Shows(menu, GameStateType::Retry) || Shows(menu, GameStateType::RuzirEdoz);
  if (!looksAfterItself) menu.LeadToFirstItem();
  const GameStateType from = previous ? previous->GameStateType() : GameStateType::None;
  if (IsSecondary(from) && from != GameStateType::Hint) menu.LeadBack();  // who has seen how it goes wants to try
  GameEventManager::AddGameEvent<GameEvent_MenuActivated>({.Menu = &menu, .MenuData = menu.SharedMenuData()});
}

void MenuManager::FadeIn(Menu& menu, const Transition& transition) {
  After(transition.OutTime(), menu, [this, seconds = transition.inSpeed](Menu& menu) {
    menu.SetVisible(true);
    menu.Group().alpha = 0;
    CrossfadeBackground(menu);
    auto activate = [this, &menu] { Activate(menu); };
    AddStep(&menu, Fade(menu.Group(), 1, seconds, {.realTime = true, .onComplete = {&menu, activate}}));
  });
}

void MenuManager::SlideIn(Menu& menu, const Transition& transition) {
  menu.SetVisible(true);
  menu.object().Need<RectTransform>().SetAnchoredPosition({0, OffScreen(menu, transition.inDirection)});
  After(transition.OutTime(), menu, [this, transition](Menu& menu) {
    CrossfadeBackground(menu);
    PlaySlide(transition.inSFX, defaultInSFX);
    auto activate = [this, &menu] { Activate(menu); };
    AddStep(&menu, MoveAnchoredY(menu.object().Need<RectTransform>(), 0, transition.inSpeed,
                                 {.ease = Ease::OutQuint,
                                  .delay = transition.inDelay + menu.TransitionInDelay(),
                                  .realTime = true,
                                  .onComplete = {&menu, activate}}));
  });
}

void MenuManager::CrossfadeBackground(Menu& menu) {
  if (menu.backgroundColor == Color{0, 0, 0, 0}) return;
  auto blend = [from = TheGame().BackgroundColor(), to = menu.backgroundColor](float part, float) {
    TheGame().SetBackgroundColor(Lerp(from, to, part));
  };
  AddStep(&menu, TheTweens.Value(0, 1, TheLevels().crossfadeSpeed,
                                 {.realTime = true, .onStep = {this, blend}, .on = &object()}));
}

// ---- Leaving

Menu* MenuManager::CloseActiveMenu() {
  Menu* menu = m_activeMenu;
  if (menu) GameEventManager::AddGameEvent<GameEvent_MenuClose>({.Menu = menu});
  return menu;
}

void MenuManager::Close(GameEventData& data) {
  if (!data.Menu) return;
  Menu& menu = *data.Menu;
  menu.RememberItem();
  CancelSteps(menu);
  menu.Group().blocksRaycasts = menu.Group().interactable = false;
  const Gameplay_GameState* play = TheGame().GameplayState();
  if (Shows(menu, GameStateType::Retry) && play && play->ProceedToNextLevel()) return;  // it goes by itself

  const Transition transition = GetMenuTransition();
  if (debugTransitions)
    LogInfo("TransitionMenuOut for " + menu.object().name + " of type: " + WordFor(transition.outType));
  switch (transition.outType) {
    case Transition::Type::None: DeactivateMenu(menu); break;
    case Transition::Type::Fade: {
      auto hide = [this, &menu] { DeactivateMenu(menu); };
      AddStep(&menu, Fade(menu.Group(), 0, transition.outSpeed, {.realTime = true, .onComplete = {&menu, hide}}));
      break;
    }
    case Transition::Type::Slide: SlideOut(menu, transition); break;
    case Transition::Type::Wipe: Wipe(menu, &MenuManager::Uncover); break;
  }
  const bool wasPaused = Shows(menu, GameStateType::Menu);
  Music* music = Music::Instance();
  if (TheGame().IsPlayingState() && TheLevels().Active() && wasPaused && music && music->QueuePaused())
    music->RestorePausedQueue();
  menu.OnMenuTransitionOut(transition);
}

void MenuManager::SlideOut(Menu& menu, const Transition& transition) {
  PlaySlide(transition.outSFX, defaultOutSFX);
  auto& rect = menu.object().Need<RectTransform>();
  auto hide = [this, &menu, &rect] {
    DeactivateMenu(menu);
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, 0});
  };
  constexpr float kBackswing = 0.33f;
  AddStep(&menu, MoveAnchoredY(rect, OffScreen(menu, transition.outDirection), transition.outSpeed,
                               {.ease = Ease::InBack,
                                .overshoot = kBackswing,
                                .delay = transition.outDelay,
                                .realTime = true,
                                .onComplete = {&menu, hide}}));
}

void MenuManager::DeactivateMenu(Menu& menu) {
  menu.SetVisible(false);
  menu.SetInteractive(false);
  if (m_activeMenu == &menu) m_activeMenu = nullptr;
  EventSystem::Get().Select(nullptr);
  GameEventManager::AddGameEvent<GameEvent_MenuDeactivated>({.Menu = &menu});
}

// ---- Behind falling sheets, which hide the change from the level to a menu and back

void MenuManager::Wipe(Menu& menu, void (MenuManager::*whenCovered)(Menu&)) {
  DoSuperficialTransitionWipe();
  After(menuWipeEffect ? menuWipeEffect->CoveredAfter() : 0, menu,
        [this, whenCovered](Menu& menu) { (this->*whenCovered)(menu); });
}

void MenuManager::DoSuperficialTransitionWipe() {
  if (!menuWipeEffect) return;
  for (TweenId fall : menuWipeEffect->Sweep()) AddStep(nullptr, fall);
}

void MenuManager::Reveal(Menu& menu) {
  menu.SetVisible(true);
  Activate(menu);
  const bool isPlaying = TheGame().IsPlayingState();
  if (TheLevels().Active()) isPlaying ? TheLevels().OnShowLevel() : TheLevels().OnHideLevel();
  if (isPlaying) return;
  TheGame().SetBackgroundColor(menu.backgroundColor);
  if (menuWipeEffect) SoundFX::Play(menuWipeEffect->wipeOpenSFX);
}

void MenuManager::Uncover(Menu& menu) {
  if (m_activeMenu && m_activeMenu != &menu) TheGame().SetBackgroundColor(m_activeMenu->backgroundColor);
  DeactivateMenu(menu);
  if (!TheLevels().Active() || !TheGame().IsPlayingState()) return;
  TheLevels().OnShowLevel();
  if (menuWipeEffect) SoundFX::Play(menuWipeEffect->wipeCloseSFX);
}

// ---- The start button

void MenuManager::Update() {
  if (InputHelpers::InputStartPress()) StartPressed();
  const GameCursor* cursor = GameCursor::Input();
  const bool hasNoKeys = cursor && (cursor->isTouchDevice || !cursor->joystickController());
  if (touchMenuElements)
    touchMenuElements->SetActive(hasNoKeys && StateNow() == GameStateType::Game && !ModalActive() && MayPause());
}

bool MenuManager::MayPause() const {
  const LevelInterface* level = LevelInterface::Active();
  return level && level->ShowMainMenu() && level->AllowPause();
}

void MenuManager::StartPressed() {
  const auto ignore = [](const std::string& why) { LogInfo("INPUT IGNORED: " + why); };
  if (IsTransitioning()) return ignore("Menu is Transitioning (count = " + std::to_string(StepCount()) + ")");
  if (ModalActive()) {  // which looks after itself
    if (!modalWindow->AllowsDismissal()) ignore("Modal active and does not allow dismissal");
    return;
  }
  if (m_activeMenu && !m_activeMenu->Interactive()) return ignore("Menu is not Active");
  if (m_activeMenu && m_activeMenu->CloseDropdown()) return;
  if (SecondaryMenuActive()) {
    if (m_activeMenu) m_activeMenu->CloseMenu();
  } else if (GameManager::Instance() && TheLevels().Active()) {
    switch (StateNow()) {
      case GameStateType::Menu: return TheGame().ResumeGame();
      case GameStateType::Retry: return TheGame().SetGameState<Menu_GameState>();
      case GameStateType::Game:
        if (MayPause()) TheGame().SetGameState<Menu_GameState>();
        else ignore("MainMenu is currently Disabled");
        break;
      default: break;
    }
  }
}
