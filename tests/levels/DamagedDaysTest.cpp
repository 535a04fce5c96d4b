// A day whose templates are damaged is played as far as it goes, or leads to the title, with the file in the log: it
// never ends the game.
#include <set>

#include "engine/content/Content.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/levels/beach_finds/ShellsRandomizerData.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"
#include "game/levels/chocolate_box/ChocolateBoxLevel.h"
#include "game/levels/class_photo/ClassPhotoLevel.h"
#include "game/levels/coat_pockets/SortingItemsRandomizerData.h"
#include "game/levels/crumb_street/BreadTagsRandomizerData.h"
#include "game/levels/dewy_web/FlyPaths.h"
#include "game/levels/on_his_belly/BatteryPuzzleRandomizerData.h"
#include "game/levels/on_his_belly/OnHisBellyLevel.h"
#include "game/levels/tea_time/ClockShadowsRandomizerData.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"

namespace {

struct DamagedDays : testing::Test {
  // By folder, so that two days that share their content count once.
  static std::set<std::string> Folders() {
    DayPlayer player;
    std::set<std::string> folders;
    for (const LevelInterface* day : player.Manager().levelManager->AllLevelInterfaces())
      if (day->IsRandomizable || day->IsHolidayDaily()) folders.insert(day->ContentKey);
    return folders;
  }
  static std::vector<std::string> TemplatesOf(const std::string& day) {
    const std::string file = Content::Get().FileOf(day), folder = file.substr(0, file.rfind('/')) + "/templates/";
    std::vector<std::string> names = Content::Get().Names();
    std::erase_if(names, [&](const std::string& name) { return !Content::Get().FileOf(name).starts_with(folder); });
    return names;
  }

  static void Begin(DayPlayer& player, const std::string& content) {
    const LevelList days = player.Manager().levelManager->AllLevelInterfaces();
    const auto day = std::ranges::find_if(days, [&](const LevelInterface* one) {
      return one->ContentKey == content && (one->IsRandomizable || one->IsHolidayDaily());
    });
    SaveSystem::data->seenColourAssistPrompt = true;
    const RuzirEdozDetails today{
        .levelIndex = (*day)->LevelIndex, .dateString = player.Today().dateString, .levelRandomSeed = 7};
    player.Manager().RuzirEdozManager->SetDailyDetails(today);
    player.Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(today));
    player.Wait(3);
  }

  static void Expect(DayPlayer& player, const std::string& content) {
    const std::vector<std::string> errors = std::exchange(player.log.errors, {});
    player.log.warnings.clear();
    if (player.Level()) return;
    EXPECT_EQ(player.Manager().GameState->GameStateType(), GameStateType::Title);
    const std::string file = Content::Get().FileOf(content);
    EXPECT_TRUE(std::ranges::any_of(errors, [&](auto& error) { return error.find(file) != error.npos; }))
        << testing::PrintToString(errors);
  }
};

TEST_F(DamagedDays, LeadToTheTitleAtWorst) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  for (const std::string& content : Folders()) {
    std::vector<std::string> templates;
    {
      DayPlayer player;
      templates = TemplatesOf(content);
    }
    for (const std::string& name : templates)
      for (const bool lacksAll : {false, true}) {
        SCOPED_TRACE(name + (lacksAll ? " is empty" : " has no pictures"));
        DayPlayer player;
        SceneObject& damaged = *Content::Get().GetTemplate(name);
        for (SpriteRenderer* picture : damaged.AllInChildren<SpriteRenderer>(Inactive::Included)) DestroyNow(picture);
        while (lacksAll && !damaged.Children().empty()) DestroyNow(damaged.Children().back());
        while (lacksAll && !damaged.Components().empty()) DestroyNow(damaged.Components().back());
        Begin(player, content);
        Expect(player, content);
      }
  }
}

template <class Owner, class List> void Clear(SceneObject& day, List Owner::* list) {
  for (Owner* owner : day.AllInChildren<Owner>(Inactive::Included)) (owner->*list).clear();
}
template <auto list> void Without(SceneObject& day) { Clear(day, list); }

TEST_F(DamagedDays, LeadToTheTitleWithoutWhatTheyDrawFrom) {
  for (const auto& [content, damage] : std::vector<std::pair<std::string, void (*)(SceneObject&)>>{
           {"daily/levels/another_coat", Without<&SortingItemsRandomizerData::Places>},
           {"daily/levels/another_web", Without<&FlyPaths::Paths>},
           {"daily/levels/beach_finds", Without<&ShellsRandomizerData::ObjectSets>},
           {"daily/levels/bedtime_stories", Without<&BooksRandomizerData::SymbolSets>},
           {"daily/levels/chocolate_box", Without<&ChocolateBoxLevel::gifts>},
           {"daily/levels/class_photo", Without<&ClassPhotoLevel::Pencils>},
           {"daily/levels/more_crumbs", Without<&BreadTagsRandomizerData::gifts>},
           {"daily/levels/on_his_belly", Without<&BatteryPuzzleRandomizerData::ObjectSprites>},
           {"daily/levels/on_his_belly", Without<&GridLayoutDataSet::GridLayouts>},
           {"daily/levels/on_his_belly", Without<&OnHisBellyLevel::toys>},
           {"levels/tea_time", Without<&ClockShadowsRandomizerData::BranchTextures>}}) {
    SCOPED_TRACE(content);
    DayPlayer player;
    damage(*Content::Get().GetTemplate(content));
    Begin(player, content);
    EXPECT_FALSE(player.Level());
    Expect(player, content);
  }
}

}  // namespace
