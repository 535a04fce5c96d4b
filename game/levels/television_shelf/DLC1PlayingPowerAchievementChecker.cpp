#include "game/levels/television_shelf/DLC1PlayingPowerAchievementChecker.h"

#include "game/levels/television_shelf/GameboyMiniGame.h"

REGISTER_COMPONENT(DLC1PlayingPowerAchievementChecker)

bool DLC1PlayingPowerAchievementChecker::IsDone(const GameEventData& data) {
  const auto* game = LevelTree().GetInChildren<GameboyMiniGame>();
  return game && game->IsOn() && data.SceneObject && data.SceneObject->IsIn(game->object());
}
