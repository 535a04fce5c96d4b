#include "game/menus/success/ReplayMenu.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(ReplayMenu)

void ReplayMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  for (RectTransform* item : menuItems) item->object().SetLocalScale({});
  const auto* data = dynamic_cast<ReplayUI_MenuData*>(this->MenuData());
  if (!data) return;
  const Color chosen = SelectBackgroundColor(data->ExcludeBackgroundColors);
  if (chosen == Color{0, 0, 0, 0}) return;
  for (const SceneObject* part : object().Tree())
    if (part->tag == "Background") part->Need<Image>().color = chosen;
}

// Clear black when all are in use.
Color ReplayMenu::SelectBackgroundColor(const std::vector<Color>& exclude) const {
  std::vector<Color> free;
  for (Color color : backgroundColors)
    if (!Helpers::Contains(exclude, color) && !Helpers::Contains(free, color)) free.push_back(color);
  return free.empty() ? Color{0, 0, 0, 0} : Extensions::RandomElement(TheWhim, free);
}

void ReplayMenu::Enabled() {
  Menu::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_MenuActivated>(this, &ReplayMenu::MenuActivated);
}

void ReplayMenu::MenuActivated(GameEventData& data) {
  constexpr float kOvershoot = 0.5f;
  if (data.Menu != this) return;
  for (RectTransform* item : menuItems)
    TheTweens.Scale(item->object(), {1, 1, 1}, buttonsPopupSpeed,
                    {.ease = Ease::OutElastic, .overshoot = kOvershoot, .delay = buttonsPopupDelay, .realTime = true});
}

// ---- Its buttons

void ReplayMenu::RetryLevel() {
  if (MenuManager::Instance()->IsTransitioning()) return;
  SetInteractive(false);
  GameManager::Instance()->ResetLevel();
}

void ReplayMenu::LevelSelect() {
  if (MenuManager::Instance()->IsTransitioning()) return;
  GameManager& game = TheGame();
  if (game.levelManager->IsDLCGamePlay()) game.SetGameState<DLCLevels_GameState>();
  else game.SetGameState<Levels_GameState>();
}

void ReplayMenu::NextLevel() {
  if (MenuManager::Instance()->IsTransitioning()) return;
  GameManager& game = TheGame();
  game.GameplayState()->GameplayStateData()->SetProceedToNextLevel(true);
  game.SetGameState<Gameplay_GameState>();
}
