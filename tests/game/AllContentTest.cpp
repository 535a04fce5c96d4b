#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Texts.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/interludes/AnimSequenceInterlude.h"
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

TEST(AllContent, EachSceneBeginsWithAStateThatItsAnimationHas) {
  World world;
  Content content(CONTENT);
  for (const std::string& name : content.Names())
    for (const auto* scene : content.GetTemplate(name)->AllInChildren<AnimSequenceInterlude>(Inactive::Included)) {
      const bool isChain = scene->sequenceType == AnimSequenceInterlude::SequenceType::Chain;
      for (std::size_t i = 0; i < (isChain ? 1 : scene->animSequence.size()); ++i) {
        const Animator* animator = i < scene->animSequence.size() ? scene->animSequence[i] : nullptr;
        if (!animator || !animator->controller || !animator->IsEnabled()) continue;  // one that is off starts by itself
        EXPECT_GE(animator->controller->FindParameter(scene->startTrigger, true), 0)
            << content.FileOf(name) << ": " << scene->object().Path() << ": its startTrigger \"" << scene->startTrigger
            << "\" leads nowhere in " << animator->controller->name << ".json";
      }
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
