#include "game/menus/widgets/GotoState.h"

#include <cstdio>

#include "engine/core/Log.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(GotoState)

// Which will have been left.
static bool NeedsLevel(GameStateType state) {
  using enum GameStateType;
  if (state == Game || state == Credits) return LevelInterface::Active();  // elsewhere they begin one
  return state == Menu || state == Hint || state == Replay || state == Retry || state == GameplayModal;
}

void GotoState::GoToState(const std::string& stateName) {
  if (stateName.empty()) return;
  for (int type = 1; type <= static_cast<int>(GameStateType::GameplayModal); ++type) {
    const auto state = static_cast<GameStateType>(type);
    if (stateName != WordFor(state) && stateName != std::to_string(type)) continue;
    if (NeedsLevel(state)) return LogError(object().name + " can't leave a level for " + WordFor(state));
    TheGame().AddGameStateToHistory(std::make_shared<Title_GameState>());  // for the way back
    return TheLevels().GoToState(state);
  }
  std::printf("'%s' is not a member of the GameStateType enumeration.\n", stateName.c_str());
}
