#include <malloc.h>

#include "engine/maths/Random.h"
#include "game/flow/GameEventManager.h"
#include "game/randomizers/LevelRandomizer.h"
#include "tests/flow/Game.h"

// Puts the stamp somewhere.
class StampsRandomizer : public LevelRandomizer {
 public:
  void RandomizeLevel(int randomSeed, int minPaletteColorCount) override {
    LevelRandomizer::RandomizeLevel(randomSeed, minPaletteColorCount);
    object().Child("Stamp")->SetLocalPosition({TheRandom.Float(-5, 5), 0});
  }
};
REGISTER_COMPONENT(StampsRandomizer)

static std::vector<std::string> Solutions(const std::string& levelId) {
  std::vector<std::string> found;
  for (const auto& record : SaveSystem::data->levelCompletionData)
    if (record.levelId == levelId)
      for (const auto& solution : record.solutions) found.push_back(solution.solutionId);
  return found;
}

TEST(Play, GoesFromTheTitleThroughACardAndAPuzzleToTheNextLevel) {
  Game game;
  EXPECT_EQ(game.manager().GameState->GameStateType(), GameStateType::Title);
  game.GoTo<Gameplay_GameState>();
  game.Until("the card", [&] { return game.Title() == "Start"; });
  game.Await("Blocks");  // the card has completed by itself

  game.Place({"Red"});
  EXPECT_FALSE(game.level()->Completed());
  game.Place({"Blue"});
  EXPECT_TRUE(game.level()->Completed());
  EXPECT_EQ(Solutions("Blocks"), std::vector<std::string>{"GenericLevelObjects_0"});
  EXPECT_TRUE(game.levels().GetLevelInterface("Pencils")->IsUnlocked());

  game.GoTo<RetryUI_GameState>();  // which play then is, as long as it is offered
  game.Frames(120);
  EXPECT_EQ(game.Title(), "Blocks");
  game.GoOn();
  game.Await("Pencils");
  EXPECT_EQ(game.log.errors, std::vector<std::string>());
}
