// Worlds of their own beside the campaign.
#include <algorithm>
#include <filesystem>

#include "engine/ui/Label.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/TitleMenu.h"
#include "tests/TestFolder.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<std::string> Unlocked(const LevelList& levels) {
  std::vector<std::string> names;
  for (const LevelInterface* level : levels)
    if (level->IsUnlocked()) names.push_back(level->LevelId());
  return names;
}

TEST(Expansions, AndTheCampaignKeepTheirProgressApart) {
  std::vector<std::string> campaign;
  {
    LevelPlayer player("Postcard");
    campaign = Unlocked(player.Manager().levelManager->LevelInterfaces);
    player.Manager().levelManager->GoToState(GameStateType::Title);
    player.Arrive(GameStateType::Title);
    player.LookAtWorld("DLC1");
    player.Choose("Play");
    player.GoesOnTo("Tins");
    player.Until("it can be played", [&] { return player.Level()->interactable(); });
    player.Solve();
    player.Until("it is saved", [&] { return player.IsSaved(); });
  }
  LevelPlayer player({.keepsSave = true});
  const LevelManager& levels = *player.Manager().levelManager;
  const DLCDetails& expansion = *player.Manager().DLCManager->GetDLCByKey("DLC1");
  EXPECT_EQ(Unlocked(levels.LevelInterfaces), campaign);
  EXPECT_EQ(LevelsCompletionInfo(levels.LevelInterfaces).SolutionsFoundCount(), 0);
  EXPECT_EQ(expansion.CompletionInfo().SolutionsFoundCount(), 1);
  EXPECT_EQ(MenuManager::Instance()->GetMenu<TitleMenu>()->ActiveTheme()->Key(), "DLC1") << "where the player was";

  player.Choose("To Next Door");
  player.Arrive(GameStateType::DLCLevels);
  EXPECT_EQ(player.Thing("Expansion Levels").AtPath("Header/Title")->Get<Label>()->text, "Next Door");
  player.Wait(4);  // what is new is unlocked first
  player.Choose(*player.Thing("Expansion Levels").Child("Leave"));
  player.Arrive(GameStateType::Title);
  player.LookAtWorld(SaveData::kCampaign);
  player.Choose("Play");
  player.GoesOnTo("Postcard");
}

TEST(Expansions, LeadThroughTheirCreditsToTheExtras) {
  {
    LevelPlayer player("Last Star");
    player.Solve();
    player.Until("it is saved", [&] { return player.IsSaved(); });
  }
  LevelPlayer player({.keepsSave = true});
  for (const bool isLeft : {true, false}) {  // whoever leaves them comes back to them
    player.Choose("Play");
    player.GoesOnTo("Night at Sea");
    player.Wait(6);
    if (!isLeft) break;
    player.Manager().levelManager->GoToState(GameStateType::Title);
    player.Arrive(GameStateType::Title);
  }
  player.Until("the extras", [&] { return player.Level()->LevelId() == "Figurines"; }, 60);
}

TEST(Expansions, OpenALevelThatHasComeBetweenThoseThatWerePlayed) {
  {
    LevelPlayer player("Figurines");
    std::erase_if(SaveSystem::data->levelCompletionData, [](auto& record) { return record.levelId == "Night at Sea"; });
    SaveSystem::SaveGame();
  }
  LevelPlayer player({.keepsSave = true});
  const LevelList& levels = player.Manager().DLCManager->GetDLCByKey("DLC2")->levelInterfaces;
  EXPECT_EQ(Unlocked(levels).size(), levels.size());
  player.Choose("Play");
  player.GoesOnTo("Figurines");
}

TEST(Expansions, HaveTheirButtonsOnEveryTitle) {
  LevelPlayer player("");
  for (const char* world : {"DLC1", "DLC2"}) {
    player.LookAtWorld(world);
    for (const auto& [button, levels] :
         {std::pair{"Levels", "Level Select"}, {"To House at Sea", "Expansion Levels"}}) {
      player.Choose(button);
      player.Until(levels, [&] { return MenuManager::Instance()->ActiveMenu() == player.Thing(levels).Get<Menu>(); });
      player.Until("it can be left", [] { return MenuManager::Instance()->ActiveMenu()->Interactive(); });
      if (*button == 'T') EXPECT_EQ(player.Manager().DLCManager->CurrentDLC()->key, "DLC2");
      player.Choose(*player.Thing(levels).Child("Leave"));
      player.Arrive(GameStateType::Title);
    }
  }
}

TEST(Expansions, LieBesideTheTitleForKeysToo) {
  LevelPlayer player("", With::Keys);
  const auto& title = *MenuManager::Instance()->GetMenu<TitleMenu>();
  const auto press = [&](const char* key) {
    player.PressButton(key, "");
    player.Wait(0.6f);
  };
  for (const auto& [key, world] : {std::pair{"Right", "DLC1"}, {"Left", SaveData::kCampaign}}) {
    press(key);
    EXPECT_EQ(title.ActiveTheme()->Key(), world);
  }
  for (const char* key : {"Up", "Up", "Up", "Right"}) press(key);
  EXPECT_TRUE(GameCursor::Input()->IsPointerOverUIObject(player.Thing("To House at Sea")));
  EXPECT_EQ(title.ActiveTheme()->Key(), SaveData::kCampaign) << "the hand went from button to button";
}

// The real content, in which a test puts something else in place of an expansion's.
struct DamagedContent : TestFolder {
  explicit DamagedContent(const std::string& without) {
    for (const auto& entry : std::filesystem::directory_iterator(CONTENT))
      if (entry.path().filename() != without)
        std::filesystem::create_symlink(entry.path(), path + "/" + entry.path().filename().string());
  }
};

TEST(Expansions, ThatAreDamagedOrMissingLeaveTheCampaignToBePlayed) {
  for (const char* catalogue : {"", "{ \"name\": \"Next Door\", \"children\": [ }"}) {
    SCOPED_TRACE(catalogue);
    DamagedContent content("next_door");
    if (*catalogue) content.Write("next_door/next_door.json", catalogue);
    Player player({.folder = content.path});
    auto namesIt = [](const std::string& error) { return error.find("next_door") != error.npos; };
    EXPECT_TRUE(std::ranges::any_of(player.log.errors, namesIt));
    const auto& title = *MenuManager::Instance()->GetMenu<TitleMenu>();
    SaveSystem::data->playerPrefs.titleThemeIndex = 1;
    player.Manager().SetGameState<Title_GameState>();
    player.Wait(1);
    EXPECT_EQ(title.ActiveTheme()->Key(), SaveData::kCampaign);
    EXPECT_FALSE(player.Thing("To Next Door").IsActive());
    EXPECT_TRUE(player.Thing("To House at Sea").IsActive());
    player.Begin("Pencils");
  }
}

}  // namespace
