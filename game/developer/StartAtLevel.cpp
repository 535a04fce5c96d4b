#include "game/developer/StartAtLevel.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/AssetFiles.h"
#include "engine/content/Content.h"
#include "engine/core/NotKnown.h"
#include "engine/core/Tweens.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

static bool IsCalled(std::string name, std::string wanted) {
  for (std::string* text : {&name, &wanted})
    for (char& letter : *text) letter = letter == '_' ? ' ' : static_cast<char>(std::tolower(letter));
  return name == wanted;
}

std::vector<std::string> LevelsInContent() {
  std::vector<std::string> levels = Content::Get().Names();
  std::erase_if(levels,
                [](const std::string& name) { return !("/" + name).ends_with("/levels/" + WithoutFolder(name)); });
  return levels;
}

LevelInterface& FindLevel(const std::string& name) {
  std::vector<std::string> names;
  for (LevelInterface* level : GameManager::Instance()->levelManager->AllLevelInterfaces()) {
    names.push_back(level->LevelId());
    if (IsCalled(names.back(), name) || IsCalled(level->FileName(), name)) return *level;
  }
  const Content& content = Content::Get();
  for (const std::string& level : LevelsInContent())
    if (IsCalled(WithoutFolder(level), name)) {
      const std::string expansion = level.substr(0, level.rfind("/levels/") + 1);
      const std::string catalogue = expansion.empty() ? "campaign" : expansion.substr(0, expansion.size() - 1);
      throw std::runtime_error(content.FileOf(level) + " has no line in " + content.FileOf(catalogue) +
                               " yet: copy that of another level");
    }
  throw std::runtime_error(NotKnown("level", name, names));
}

static void StartDay(LevelInterface& level, int seed, const std::string& found) {
  GameManager& game = TheGame();
  if (game.IsTransitioning) {  // to the title, from which days are played
    TheTweens.Call(0, {&level, [&level, seed, found] { StartDay(level, seed, found); }});
    return;
  }
  RuzirEdozDetails day{.levelIndex = level.LevelIndex, .levelRandomSeed = seed};
  day.dateString = game.RuzirEdozManager->DailyDateString();
  if (!found.empty()) day.solutionIds = {found};
  game.RuzirEdozManager->SetDailyDetails(day);
  game.SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
}

void StartAtLevel(const std::string& name, int seed, const std::string& found) {
  LevelInterface& level = FindLevel(name);
  GameManager& game = TheGame();
  if (level.IsRuzirEdoz()) {
    game.StartGameState = GameStateType::Title;
    TheTweens.Call(0, {&level, [&level, seed, found] { StartDay(level, seed, found); }});
    return;
  }
  game.levelManager->levelIndex = level.LevelIndex;
  game.StartGameState = GameStateType::Game;
  auto unlock = [&levels = *game.levelManager, &level] { levels.UnlockUpTo(level); };
  TheTweens.Call(0, {game.levelManager, unlock});  // as soon as there is a save
}
