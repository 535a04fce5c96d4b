#include "game/menus/widgets/GotoState.h"

#include <cstdio>

#include "game/flow/GameManager.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(GotoState)

void GotoState::GoToState(const std::string& stateName) {
  if (stateName.empty()) return;
  for (int type = 1; type <= static_cast<int>(GameStateType::GameplayModal); ++type) {
    const auto state = static_cast<GameStateType>(type);
    if (stateName == WordFor(state) || stateName == std::to_string(type))
      return GameManager::Instance()->levelManager->GoToState(state);
  }
  std::printf("'%s' is not a member of the GameStateType enumeration.\n", stateName.c_str());
}
