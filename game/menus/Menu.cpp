#include "game/menus/Menu.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"

REGISTER_COMPONENT(Menu)

// ---- Coming and going

void Menu::Init(std::shared_ptr<::MenuData> menuData) {
  if (menuItems.empty()) menuItems = ItemsIn(object());
  m_interactive = true;  // so that this locks it
  SetInteractive(false);
  if (menuData) Setup(std::move(menuData));
  SetVisible(false);
}

void Menu::Setup(std::shared_ptr<::MenuData> menuData) {
  m_menuData = std::move(menuData);
  QueueMenuMusic();
}

void Menu::SetVisible(bool visible) {
  object().SetActive(visible);
  Group().alpha = visible ? 1 : 0;
}

void Menu::SetInteractive(bool active) {
  if (active == m_interactive) return;
  m_interactive = active;
  Group().blocksRaycasts = Group().interactable = active;
  if (closeButton) closeButton->object().SetActive(active);
  m_isFresh = active;
}

CanvasGroup& Menu::Group() const {
  auto* group = object().Get<CanvasGroup>();
  return group ? *group : *object().Add<CanvasGroup>();
}

bool Menu::IsActiveMenu() const { return MenuManager::Instance()->ActiveMenu() == this; }

float Menu::TransitionInDelay() const { return GameManager::Instance()->levelManager->crossfadeSpeed; }

void Menu::Close(GameStateType toState) {
  if (IsClosing()) return;
  CloseDropdown();
  auto leave = [toState] {
    GameManager& game = TheGame();
    if (toState == GameStateType::None) game.Back();
    else game.SetGameState(toState);
  };
  SoundFX::Play(closeBtnSfx);
  if (!closeButton) return leave();
  constexpr float kSpinSeconds = 0.75f;
  m_closeSpin = TheTweens.TurnBy(closeButton->object(), -360, kSpinSeconds,
                                 {.ease = Ease::InOutQuad, .realTime = true, .onComplete = {this, leave}});
}

void Menu::QueueMenuMusic() {
  auto* queue = object().Get<QueueMusic>();
  Music* music = Music::Instance();
  const GameState* state = GameManager::Instance()->GameState.get();
  if (!queue || !music || !state || !state->ShouldQueueMusic()) return;
  music->QueueMenuMusic(queue, state->GameStateType() == GameStateType::Menu);
}

// ---- Themes

MenuTheme* Menu::ActiveTheme() const {
  return m_currentThemeIndex < static_cast<int>(Themes.size()) ? static_cast<MenuTheme*>(Themes[m_currentThemeIndex])
                                                               : nullptr;
}

void Menu::SetActiveTheme() {
  if (!ActiveTheme()) return;
  for (MenuTheme* theme : Themes)
    if (theme) theme->object().SetActive(theme == ActiveTheme());
  ApplyThemeColors();
}

void Menu::ApplyThemeColors() {
  backgroundColor = ActiveTheme()->backgroundColor;
  if (!ButtonsContainer) return;
  const std::vector<Asset<Sprite>>& pictures = ActiveTheme()->buttons;
  std::size_t next = 0;
  for (Button* button : ButtonsContainer->object().AllInChildren<Button>(Inactive::Included)) {
    if (button->transition != ControlTransition::None) SetButtonColor(*button);
    auto* picture = dynamic_cast<Image*>(button->TargetGraphic());
    if (picture && next < pictures.size()) picture->sprite = pictures[next++];
  }
}

void Menu::SetButtonColor(Selectable& button) const {
  const MenuTheme& theme = *ActiveTheme();
  if (Graphic* graphic = button.TargetGraphic()) graphic->color = {};
  button.colors = {theme.normalColor,   theme.highlightedColor,   theme.pressedColor,       theme.selectedColor,
                   theme.disabledColor, button.colors.multiplier, button.colors.fadeSeconds};
}

void Menu::SelectNextTheme(int increment) {
  const int count = static_cast<int>(Themes.size());
  for (int tried = 0; tried < count; ++tried) {
    m_currentThemeIndex = (m_currentThemeIndex + (increment < 0 ? count - 1 : 1)) % count;
    if (ActiveTheme() && ActiveTheme()->IsAvailable()) break;
  }
  SetActiveTheme();
  OnThemeSelected();
}
