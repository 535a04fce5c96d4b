#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/power_cut/CandlesLevel.h"
#include "game/levels/quilt/PatchSeams.h"
#include "game/levels/radio/Radio.h"
#include "game/levels/who_was_that/PawPrintsLevel.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Damage {
  const char* level;
  void (*by)(SceneObject& level);
  unsigned complaints = 0;
};

const Damage s_damages[] = {
    {"Power Cut", [](SceneObject& it) { it.Get<CandlesLevel>()->CandleHolders.pop_back(); }, 1},
    {"Quilt", [](SceneObject& it) { it.GetInChildren<PatchSeams>(Inactive::Included)->seam = {}; }},
    {"Radio", [](SceneObject& it) { it.GetInChildren<Radio>(Inactive::Included)->listeners.push_back(nullptr); }},
    {"Who Was That?", [](SceneObject& it) { it.Get<PawPrintsLevel>()->SectionViewControllers.clear(); }, 1}};

TEST(DamagedLevels, DontEndTheGame) {
  for (const Damage& damage : s_damages) {
    SCOPED_TRACE(damage.level);
    LevelPlayer player(damage.level);
    SceneObject& level = player.Level()->Level()->object();
    level.SetActive(false);
    damage.by(level);
    Instantiate(level, level.Parent())->SetActive(true);
    player.Wait(2);
    EXPECT_EQ(player.log.errors.size(), damage.complaints) << testing::PrintToString(player.log.errors);
    player.log.errors.clear();
  }
}

}  // namespace
