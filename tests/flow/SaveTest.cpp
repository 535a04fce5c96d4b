#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/ui/Label.h"
#include "game/flow/ErrorHandler.h"
#include "game/flow/SaveFile.h"
#include "game/flow/SaveText.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/services/MobileLicenseManager.h"
#include "tests/TestServices.h"
#include "tests/flow/Game.h"

namespace {

// A save is told from others by its guid here.
static std::string Text(int guid) {
  SaveData save;
  save.guid = guid;
  save.levelCompletionData = {{.levelId = "Bücher \x7F", .solutions = {{"Books_1"}}}};
  return SaveSystem::Obfuscate(ToText(save));
}

struct Accidents : testing::Test {
  std::string folder = Files::Folder() + "/accidents", path = folder + "/save1.json";
  LogCatcher log;
  Accidents() { StartAnew(); }
  ~Accidents() {
    Files::before = nullptr;
    std::filesystem::remove_all(folder);
  }
  void StartAnew() {
    SaveFile::Forget();
    std::filesystem::remove_all(folder);
    std::filesystem::create_directory(folder);
  }
  int Found() {
    std::shared_ptr<SaveData> save = SaveFile::Read(path);
    return save ? save->guid : 0;
  }
  std::set<std::string> Kept() {
    std::set<std::string> texts;
    for (auto& entry : std::filesystem::directory_iterator(folder))
      if (entry.path().string().find(".kept") != std::string::npos) texts.insert(*Files::Read(entry.path().string()));
    return texts;
  }
};

TEST_F(Accidents, TheGameIsKilledWhileItSaves) {
  for (int step = 0; step < 10; ++step) {  // five for the copy and five for the save
    SaveFile::Write(path, Text(1));
    if (pid_t child = fork()) {
      waitpid(child, nullptr, 0);
    } else {
      Files::before = [&, step](Files::Step, const std::string&) mutable {
        if (step-- == 0) _exit(0);
      };
      SaveFile::Write(path, Text(2));
      _exit(0);
    }
    EXPECT_EQ(Found(), step < 9 ? 1 : 2) << "killed before step " << step;
  }
  EXPECT_EQ(Kept(), std::set{Text(2)}) << "what had got into the copy alone";
}

TEST_F(Accidents, WhatLiesThereIsFoundOrKept) {
  const std::string whole = Text(1), copy = Text(2), truncated = whole.substr(0, whole.size() / 2);
  auto json = [](const std::string& text) { return SaveSystem::Obfuscate(text); };
  const std::string few = json(R"({ "guid": 1 })"), odd = json(R"({ "guid": 1, "levelCompletionData": 7 })"),
                    twice = json(R"({ "guid": 1, "guid": 9 })"), endless = json(std::string(100000, '['));
  std::string newer = whole, flipped = whole;
  newer.insert(1, json(R"("medals": [3],)"));
  flipped[whole.find(json("levelCompletionData"))] ^= 1;
  std::string wiped = whole;  // from within one name to within another one
  const std::size_t from = whole.find(json("Books")), to = whole.find(json("levelId"));
  for (std::size_t i = std::min(from, to) + 1; i <= std::max(from, to); ++i) wiped[i] = 0;
  struct Case {
    const char* what;
    std::optional<std::string> save, copy;
    int found;
    std::set<std::string> kept;  // once the game has saved
  };
  for (const Case& c : {
           Case{"the same twice", whole, whole, 1, {}},
           Case{"another copy", whole, copy, 1, {copy}},
           Case{"the save is lost", {}, copy, 2, {}},
           Case{"and its copy is damaged", {}, truncated, 0, {truncated}},
           Case{"few members", few, {}, 1, {}},
           Case{"members of a newer game", newer, copy, 1, {newer, copy}},
           Case{"one bit of a name flipped", flipped, copy, 2, {flipped}},
           Case{"a number where a list belongs", odd, copy, 2, {odd}},
           Case{"and no copy", odd, {}, 1, {odd}},
           Case{"a member twice", twice, copy, 2, {twice}},
           Case{"and no copy", twice, {}, 9, {twice}},
           Case{"truncated", truncated, copy, 2, {truncated}},
           Case{"wiped in the middle", wiped, copy, 2, {wiped}},
           Case{"empty", "", copy, 2, {""}},
           Case{"garbage", "\xFFgarbage", copy, 2, {"\xFFgarbage"}},
           Case{"nested without end", endless, copy, 2, {endless}},
           Case{"both damaged", truncated, "x", 0, {truncated, "x"}},
           Case{"damaged without a copy", truncated, {}, 0, {truncated}},
       }) {
    SCOPED_TRACE(c.what);
    StartAnew();
    if (c.save) Files::Write(path, *c.save);
    if (c.copy) Files::Write(path + ".tmp", *c.copy);
    EXPECT_EQ(Found(), c.found);
    EXPECT_EQ(Found(), c.found) << "at the next start";
    SaveFile::Write(path, Text(3));
    SaveFile::Write(path, Text(4));
    EXPECT_EQ(Kept(), c.kept);
    EXPECT_EQ(Found(), 4);
  }
}

TEST_F(Accidents, NumbersWithoutEnd) {
  SaveData save;
  save.guid = 1;
  save.playerPrefs.musicVolume = std::numeric_limits<float>::infinity();
  SaveFile::Write(path, SaveSystem::Obfuscate(ToText(save)));
  EXPECT_EQ(Found(), 1);
}

TEST_F(Accidents, AnotherGameSavesToTheSamePlace) {
  SaveFile::Write(path, Text(1));
  Files::Write(path, Text(5));
  SaveFile::Write(path, Text(2));
  EXPECT_EQ(Kept(), std::set{Text(5)});
}

// ---- With the game around it

struct Saves : testing::Test {
  const std::string path = Files::Folder() + "/save1.json";
  Saves() { RemoveAll(); }
  ~Saves() {
    Files::before = nullptr;
    RemoveAll();
  }
  static void RemoveAll() {
    for (const auto& file : std::filesystem::directory_iterator(Files::Folder())) std::filesystem::remove_all(file);
  }
};

TEST_F(Saves, AFullDiskIsToldAndTriedAgain) {
  Game game;
  UIModal& modal = *NewObject("Modal")->Add<UIModal>();
  Label& message = *modal.object().Add<Label>();
  modal.verticalLayoutText = &message;
  UIModalContent& content = *NewObject("Not Saved")->Add<UIModalContent>();
  content.message = "Sorry: {e}";
  auto& menus = game.Manager().menuManager;
  if (!menus) menus = NewObject("Menus")->Add<MenuManager>();
  menus->modalWindow = &modal;
  ErrorHandler& errors = *NewObject("Errors")->Add<ErrorHandler>();
  errors.errorModals = {{ErrorHandler::ErrorType::SaveFailed, &content, true}};

  std::string reason = "disk <b>full";
  Files::before = [&](Files::Step step, const std::string&) {
    if (step == Files::Step::Flush) throw std::runtime_error(reason);
  };
  EXPECT_FALSE(game.Manager().SaveGame());
  EXPECT_EQ(modal.Content(), &content);
  EXPECT_EQ(message.text, "Sorry: <b>disk b>full</b>");
  reason = "still full";
  errors.Call("ReattemptSaveGame");
  EXPECT_EQ(message.text, "Sorry: <b>still full</b>");
  EXPECT_TRUE(modal.Content());
  Files::before = nullptr;
  errors.Call("ReattemptSaveGame");
  EXPECT_FALSE(modal.Content());
}

TEST_F(Saves, AreWrittenHoweverThePlayerLeaves) {
  struct Case {
    const char* to;
    std::function<void(Game&)> leave;
  };
  for (const Case& c : {Case{"the title", [](Game& game) { game.Levels().GoToState(GameStateType::Title); }},
                        {"another app", [](Game&) { World::Get().Tell(&Component::Suspended, true); }},
                        {"something else", [](Game&) { Device::Get().Quit(); }}}) {
    Game game;
    game.Play("Blocks");
    SaveSystem::data->playerPrefs.tapToHold = true;
    c.leave(game);
    EXPECT_TRUE(SaveSystem::ReadFile()->playerPrefs.tapToHold) << "for " << c.to;
  }
}

TEST_F(Saves, TheOneWithMoreProgressIsTaken) {
  Game game;
  MobileLicenseManager& services = *game.Manager().MobileLicenseManager;
  auto save = [](int guid, int days, const char* time) {
    auto data = std::make_shared<SaveData>();
    data->guid = guid, data->ruzirEdozProgress.CompleteCount = days, data->saveTimestamp = time;
    return data;
  };
  constexpr int local = 1, cloud = 2;
  auto text = [](const SaveData& data) { return SaveSystem::Obfuscate(ToText(data)); };
  struct Case {
    std::shared_ptr<SaveData> local, cloud;
    int taken;
  };
  for (const Case& c : {
           Case{save(local, 5, "2026-12-24 9:00:00 AM"), save(cloud, 7, "2026-12-01 9:00:00 AM"), cloud},
           Case{save(local, 5, "2026-12-24 9:00:00 AM"), save(cloud, 5, "2026-12-24 9:00:00 AM"), local},
           Case{save(local, 5, "2026-12-24 9:00:00 AM"), save(cloud, 5, "2026-12-24 9:00:00 PM"), cloud},
           Case{save(local, 5, "rubbish"), save(cloud, 5, ""), local},
           Case{nullptr, save(cloud, 0, ""), cloud},
           Case{save(local, 0, ""), nullptr, local},
       }) {
    RemoveAll();
    SaveSystem::Forget();
    if (c.local) Files::Write(path, text(*c.local));
    services.m_localSave = SaveSystem::ReadFile(), services.m_cloudSave = c.cloud;
    services.m_cloudText = c.cloud ? text(*c.cloud) : "";
    std::optional<std::string> other;
    if (c.local && c.cloud) other = text(c.taken == local ? *c.cloud : *c.local);
    EXPECT_EQ(SaveSystem::LoadGame().guid, c.taken);
    EXPECT_TRUE(SaveSystem::data->HasCampaignLevelCompletionData()) << "the first level is unlocked";
    SaveSystem::SaveGame();
    EXPECT_EQ(Files::Read(path + ".kept1"), other);
  }
}

TEST_F(Saves, OddValuesStayAsTheyAreAndHurtNobody) {
  SaveData save;
  save.guid = 77;
  save.playerPrefs = {.musicVolume = -3,
                      .sfxVolume = 1e30f,
                      .language = 99,
                      .resolution = -5,
                      .quality = 1 << 30,
                      .sensitivity = 1000,
                      .titleThemeIndex = -2};
  save.levelCompletionData = {{.levelId = "No such level"}, {}};
  save.lastPlayedLevels = {{"Campaign", "No such level"}, {"No such expansion", ""}};
  save.ruzirEdozProgress.m_ruzirEdozHistory = {{.levelIndex = -9, .dateString = "yesterday"}};
  SaveFile::Write(path, SaveSystem::Obfuscate(ToText(save)));
  Game game({.keepsSave = true});
  game.Play("Blocks");
  EXPECT_EQ(game.log.errors, std::vector<std::string>{});
  EXPECT_EQ(SaveSystem::data->guid, 77);
  EXPECT_EQ(SaveSystem::data->playerPrefs.sensitivity, 1000);
  EXPECT_EQ(SaveSystem::data->playerPrefs.titleThemeIndex, -2);
}

TEST_F(Saves, ThePlayerHearsThatTheOldOneCanNotBeRead) {
  Files::Write(path, "rubbish");
  Player player({.keepsSave = true});
  SceneObject& dialog = player.Thing("Dialog");
  EXPECT_TRUE(dialog.IsActive());
  EXPECT_NE(dialog.Get<UIModal>()->verticalLayoutText->text.find(Files::Folder()), std::string::npos);
  EXPECT_EQ(Files::Read(path + ".kept1"), "rubbish");
  player.Wait(0.5f);
  player.Click(player.At("Confirm"));
  player.Until("it is closed", [&] { return !dialog.IsActive(); }, 2);
  player.Click(player.At("Play"));
  player.Until("the first level runs", [&] { return player.Level(); });
}

TEST_F(Saves, ThePlayerHearsThatAPartIsMissing) {
  Files::Write(path, SaveSystem::Obfuscate(R"({ "guid": 7, "levelCompletionData": 7 })"));
  Player player({.keepsSave = true});
  EXPECT_EQ(SaveSystem::data->guid, 7);
  EXPECT_TRUE(player.Thing("Dialog").IsActive());
  EXPECT_EQ(player.Thing("Dialog").Get<UIModal>()->Content()->object().name, "Partly Loaded");
}

TEST_F(Saves, AreGoneOnceTheyAreDeleted) {
  Game game;
  ASSERT_TRUE(SaveSystem::SaveGame());
  SaveSystem::DeleteSaveData();
  EXPECT_FALSE(Files::Exists(path) || Files::Exists(path + ".tmp"));
}

TEST_F(Saves, OnlyADamagedCopyIsLeft) {
  Files::Write(path + ".tmp", "rubbish");
  Player player({.keepsSave = true});
  EXPECT_EQ(player.Thing("Dialog").Get<UIModal>()->Content()->object().name, "Not Loaded");
}

TEST_F(Saves, ALinkThatLeadsNowhereIsNoNewGame) {
  std::filesystem::create_symlink(Files::Folder() + "/gone/save1.json", path);
  Player player({.keepsSave = true});
  EXPECT_EQ(player.Thing("Dialog").Get<UIModal>()->Content()->object().name, "Not Loaded");
  EXPECT_TRUE(player.Manager().SaveGame());
  EXPECT_TRUE(std::filesystem::is_symlink(path + ".kept1"));
}

TEST_F(Saves, TheCloudGetsOneTextAtATimeAndTheNewestLast) {
  Game game;
  TestGameService& service = Install(Device::Get().gameService, new TestGameService);
  SaveSystem::SaveGame();
  EXPECT_TRUE(service.calls.empty()) << "the player is not signed in";
  service.isSignedIn = true;
  SaveSystem::SaveGame();
  SaveSystem::SaveGame();
  service.open.Complete(GameService::Status::Success);
  service.read.Complete(GameService::SavedGame());
  SaveSystem::SaveGame();
  EXPECT_EQ(service.calls, (std::vector<std::string>{"open BRNDL_Data", "read BRNDL_Data", "write BRNDL_Data"}));
  service.write.Complete(GameService::Status::Timeout);
  EXPECT_EQ(service.calls.size(), 5u) << "what was saved meanwhile";
  EXPECT_EQ(game.log.infos.back(), "Cloud save upload completed with a status of: Timeout");
}

}  // namespace
