#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Texts.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/World.h"
#include "engine/platform/Files.h"
#include "game/flow/Level.h"
#include "game/interludes/AnimSequenceInterlude.h"
#include "game/mechanics/storage/DrawerController.h"
#include "game/objects/ObjectControllerSet.h"
#include "tests/TestFolder.h"

// Loads every scene, template, animation and text of a folder, with all that they refer to.
static std::vector<std::string> ErrorsIn(const std::string& folder) {
  World world;
  LogCatcher log;
  Content content(folder);
  for (const std::string& name : content.Names()) content.GetTemplate(name);
  for (const std::string& name : AssetLibrary<AnimatorController>::Names()) GetAsset<AnimatorController>(name);
  for (std::size_t language = 0; language < content.texts->Locales().size(); ++language) {
    content.texts->Select(static_cast<int>(language));
    for (const std::string& table : content.FilesIn("texts/en")) content.texts->Find(table, "");
  }
  return log.errors;
}

TEST(AllContent, LoadsWithoutAnError) {
  for (const std::string& error : ErrorsIn(CONTENT)) ADD_FAILURE() << error;
}

static std::vector<std::string> FalseStartsIn(const std::string& folder) {
  World world;
  Content content(folder);
  std::vector<std::string> told;
  for (const std::string& name : content.Names()) {
    const SceneObject* level = content.GetTemplate(name);
    if (!level) continue;  // it can't be read, as LoadsWithoutAnError says
    const LogCatcher log;
    for (const auto* scene : level->AllInChildren<AnimSequenceInterlude>(Inactive::Included)) scene->ExpectStart();
    for (const std::string& error : log.errors) told.push_back(content.FileOf(name) + ": " + error);
  }
  return told;
}

TEST(AllContent, EachSceneBeginsWithAStateThatItsAnimationHas) {
  for (const std::string& error : FalseStartsIn(CONTENT)) ADD_FAILURE() << error;

  const TestFolder folder;
  folder.Write("desk.json", R"({ "name": "Bell", "Animator": { "controller": "bell" },
                                 "AnimSequenceInterlude": { "animSequence": ["Bell"] } })");
  folder.Write("animations/bell.json", "{ \"states\": {\n  \"Rest\": {},\n  \"Strat\": {}\n} }");
  EXPECT_EQ(FalseStartsIn(folder.path),
            std::vector<std::string>{"desk.json: AnimSequenceInterlude \"Bell\": in animations/bell.json:3: "
                                     "no state or trigger \"Start\"; did you mean \"Strat\"?"});
}

// All names in the code, and of content those that don't only stand before a colon.
static std::set<std::string> WordsThatAsk() {
  const std::string letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
  std::set<std::string> words;
  for (const char* folder : {"", "/../game"})
    for (const auto& file : std::filesystem::recursive_directory_iterator(CONTENT + std::string(folder))) {
      const std::string ending = file.path().extension().string();
      if (ending != ".cpp" && ending != ".h" && ending != ".json") continue;
      const std::string text = *Files::Read(file.path().string()) + "\n";
      for (std::size_t at = 0, end; (at = text.find_first_of(letters, at)) != text.npos; at = end) {
        end = text.find_first_not_of(letters + " ", at);
        if (text.compare(end, 2, "\":") != 0) words.insert(text.substr(at, end - at));
      }
    }
  return words;
}

TEST(AllContent, SomebodyAsksForEachStateOfAnAnimation) {
  World world;
  Content content(CONTENT);
  const std::set<std::string> words = WordsThatAsk();
  for (const std::string& name : AssetLibrary<AnimatorController>::Names()) {
    const Asset<AnimatorController> animation = GetAsset<AnimatorController>(name);
    for (int i = 1; i < static_cast<int>(animation->states.size()); ++i) {
      const int trigger = animation->states[i].trigger;
      if (trigger < 0 || std::ranges::count(animation->states, i, &AnimatorController::State::then)) continue;
      std::string asked = animation->parameters[trigger].name;
      asked.erase(asked.find_last_not_of("0123456789") + 1);  // of several, code says which
      if (!words.contains(asked))
        ADD_FAILURE() << AssetLibrary<AnimatorController>::FileOf(name) << ": \"" << animation->states[i].name
                      << "\" never comes: " << NotKnown("trigger", asked, {words.begin(), words.end()});
    }
  }
}

TEST(AllContent, NoLevelWaitsForWhatIsNeverSolved) {
  World world;
  Content content(CONTENT);
  for (const std::string& name : content.Names()) {
    const SceneObject* level = content.GetTemplate(name);
    if (!level || !level->Get<Level>()) continue;
    auto isSolvable = [](const auto& controllers) {
      return std::ranges::none_of(controllers, [](auto& one) { return dynamic_cast<const DrawerController*>(&*one); });
    };
    const auto* sets = level->Get<ObjectControllerSet>();
    const bool canBeWon =
        sets ? std::ranges::any_of(sets->sets, isSolvable, &ObjectControllerSet::ControllerSet::controllers)
             : isSolvable(level->AllInChildren<ObjectController>(Inactive::Included));
    EXPECT_TRUE(canBeWon) << content.FileOf(name) << " waits for its DrawerController, which is never solved: an "
                          << "ObjectControllerSet on its root has to say which controllers count";
  }
}

TEST(AllContent, AMistakeAnywhereIsFound) {
  struct Case {
    const char *file, *json, *error;
  };
  for (const Case& c : std::vector<Case>{
           {"desk.json", "{\n \"SpriteRendrer\": {} }",
            "desk.json:2: an object: no component or key \"SpriteRendrer\""},
           {"levels/desk.json", "{ \"children\": [{ \"use\": \"templates/pen\" }] }", "templates/pen"},
           {"animations/bell.json", "{ \"keys\": { \"rotatoin\": 3 } }",
            "bell.json:1: bell: no component or value \"rotatoin\""},
           {"levels/desk/animations/bell.json", "{ \"keys\": { \"rotatoin\": 3 } }",
            "levels/desk/animations/bell.json:1: bell: no component or value \"rotatoin\""},
           {"texts/en/UI.json", "{ \"play\": 7 }", "UI.json:1: UI > play: expected a text"},
       }) {
    TestFolder folder;
    folder.Write("texts/locales.json", "[]");
    folder.Write(c.file, c.json);
    std::vector<std::string> errors = ErrorsIn(folder.path);
    ASSERT_EQ(errors.size(), 1u) << c.file;
    EXPECT_NE(errors[0].find(c.error), std::string::npos) << errors[0];
  }
}
