#include <filesystem>

#include "engine/platform/Files.h"
#include "engine/render/Renderer.h"
#include "game/developer/DebugPrioritySortGroups.h"
#include "game/developer/LevelSurveys.h"
#include "game/developer/StartAtLevel.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelManager.h"
#include "game/objects/ObscureCollider.h"
#include "tests/TestFolder.h"
#include "tests/game/objects/Tray.h"

namespace {

TEST(Developer, ListsWhichLevelHasWhichPuzzle) {
  World world;
  LogCatcher log;
  TestFolder folder;
  folder.Write("levels/a.json", R"({ "name": "A", "Level": {}, "children": [{ "name": "Tray", "Draggables": {} }] })");
  folder.Write("levels/b.json", R"({ "name": "B", "Level": {}, "children": [
    { "name": "Box", "Draggables": {} }, { "name": "Lamp", "active": false, "Containables": {} },
    { "name": "Sketches", "Note": { "Message": "lower?" }, "DrawBox": { "boxColor": "tomato", "hideDisabled": true },
      "TweenVisualizer": { "from": 1, "to": 2, "tweenTime": 0.5, "tweenType": "OutBack" }, "DevDebugMenu": {} }] })");
  folder.Write("survey.json",
               R"({ "name": "Survey", "FindPrefabsWithComponent": { "prefabs": ["levels/a", "levels/b"] },
    "ObjectControllersLevelsListExporter": { "levelsSearch": "Survey" } })");
  Content content(folder.path);
  content.LoadScene("survey");
  const std::filesystem::path before = std::filesystem::current_path();
  std::filesystem::current_path(folder.path);
  world.Frame(1 / 60.0f);
  std::filesystem::current_path(before);
  EXPECT_EQ(Files::Read(folder.path + "/ObjectControllers.csv"),
            "Draggables,Containables\nA (Tray),B (Lamp)\nB (Box),\n");
  EXPECT_EQ(log.errors, std::vector<std::string>());
  EXPECT_NE(std::find(log.infos.begin(), log.infos.end(), "Found component on B in B"), log.infos.end());
}

TEST(Developer, StartsInAnyLevelAsIfThePlayerHadComeThatFar) {
  Player player({.level = "pressed_leaves"});
  player.Until("the level is there", [&] { return player.Level(); });
  EXPECT_EQ(player.Level()->LevelId(), "Pressed Leaves");
  for (LevelInterface* level : player.Manager().levelManager->LevelInterfaces) {
    EXPECT_EQ(level->IsUnlocked(), level->LevelIndex <= player.Level()->LevelIndex) << level->LevelId();
  }
}

TEST(Developer, IsToldWhyALevelIsNotFound) {
  Player player({.folder = std::string(CONTENT) + "/../tests/flow/content"});
  struct Case {
    const char *name, *what;
  };
  for (const Case& c :
       {Case{"Wreath", "levels/wreath.json has no line in campaign.json yet: copy that of another level"},
        {"Pensils", "no level \"Pensils\"; did you mean \"Pencils\"?"}}) {
    try {
      ADD_FAILURE() << FindLevel(c.name).LevelId();
    } catch (const std::exception& error) { EXPECT_STREQ(error.what(), c.what); }
  }
}

TEST_F(Tray, ADeveloperSeesInWhichGroupThingsAre) {
  auto& lid = Box("Lid", {3, 0}, {1, 1}, "Object", *tray);
  auto& cup = Piece("Cup", {0, 0});
  Piece("Pot", {-3, 0}).object().Add<ObscureCollider>()->obscuringObjects = {&lid};
  auto& group = *cup.object().Add<SortingGroup>();
  group.sortingLayer = SortingLayer::Object;
  group.sortingOrder = 7;
  Begin();
  auto& list = *NewObject("List", tray)->Add<DebugPrioritySortGroups>();
  auto listed = [&] {
    GameEventManager::AddGameEvent<GameEvent_ObjectDropped>();
    Wait(0.6f);
    std::string text;
    for (const auto& entry : list.prioritySortingGroups)
      text += entry.obj->name + " " + entry.sortGroupLayer + std::to_string(entry.sortOrder) + ", ";
    return text;
  };
  Frames(2);
  EXPECT_EQ(listed(), "Cup Object7, Pot 0, Lid 0, ");
  DestroyNow(&lid.object());
  EXPECT_EQ(listed(), "Cup Object7, Pot 0, ");
}

}  // namespace
