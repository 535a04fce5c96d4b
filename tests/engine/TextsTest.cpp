#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/content/LocalizedText.h"
#include "engine/content/Texts.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "tests/TestFolder.h"

namespace {

class Sign : public Component {
 public:
  LocalizedText title;
  std::string shown;
  SETTINGS(Component, title)

 protected:
  void Enabled() override { shown = title.Text(); }
  void LanguageChanged() override { shown = title.Text(); }
};
REGISTER_COMPONENT(Sign)

struct Languages : testing::Test {
  TestFolder folder;
  World world;
  Content content{folder.path};
  Texts& texts = *content.texts;
  LogCatcher log;

  Languages() {
    folder.Write("texts/locales.json",
                 R"([ { "code": "en" }, { "code": "fr" }, { "code": "zh-CN" }, { "code": "zh-TW" } ])");
    folder.Write("texts/en/UI.json", R"({ "hello": "Hello", "cat": "Cat" })");
    folder.Write("texts/fr/UI.json", R"({ "hello": "Bonjour" })");
  }
};

TEST_F(Languages, AChangeReachesWhatShowsTexts) {
  folder.Write("signs.json", R"({ "children": [ { "Sign": { "title": "UI/hello" } }, { "Sign": { "title": "UI/cat" } },
                                    { "Sign": { "title": "" } }, { "Sign": { "title": "UI/helo" } } ] })");
  std::vector<Sign*> signs = content.LoadScene("signs")->AllInChildren<Sign>();
  auto shown = [&] {
    return signs[0]->shown + ", " + signs[1]->shown + ", " + signs[2]->shown + ", " + signs[3]->shown;
  };
  EXPECT_EQ(shown(), "Hello, Cat, , helo");
  EXPECT_EQ(log.errors,
            std::vector<std::string>{
                R"(signs.json:2: an object > Sign "" > title: no text "UI/helo"; did you mean "UI/hello"?)"});
  texts.Select(7);
  EXPECT_EQ(texts.Selected(), 0);
  texts.Select(1);
  EXPECT_EQ(shown(), "Bonjour, Cat, , helo") << "what French lacks is English";
}

TEST_F(Languages, AMissingOrDamagedTableIsOneLineInTheLog) {
  folder.Write("texts/zh-CN/UI.json", "{ \"hello\": \n");
  texts.Select(2);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(texts.Find("UI", "hello"), "Hello");
  ASSERT_EQ(log.errors.size(), 1u);
  EXPECT_TRUE(log.errors[0].starts_with("texts/zh-CN/UI.json:2: ")) << log.errors[0];
  texts.Select(3);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(texts.Find("UI", "hello"), "Hello");
  EXPECT_EQ(log.errors.size(), 2u);
}

TEST_F(Languages, AnAwaitedTextFailsWhenThereIsNone) {
  EXPECT_EQ(Texts::Await("UI", "cat").await_resume(), "Cat");
  EXPECT_THROW(Texts::Await("UI", "dog").await_resume(), std::runtime_error);
}

TEST_F(Languages, TheDevicesOwnIsTheNearestOne) {
  struct Case {
    const char *device, *found;
  };
  const char* before = std::getenv("LANG");
  std::string kept = before ? before : "";
  for (Case c : {Case{"fr_CA.UTF-8", "fr"}, {"zh_TW", "zh-TW"}, {"zh", "zh-CN"}, {"sv_SE", "en"}}) {
    setenv("LANG", c.device, 1);
    unsetenv("LANGUAGE");
    EXPECT_EQ(texts.Locales()[texts.OfDevice()].code, c.found) << c.device;
  }
  before ? setenv("LANG", kept.c_str(), 1) : unsetenv("LANG");
}

TEST_F(Languages, ATemplateStaysWhileItIsHeld) {
  folder.Write("lamp.json", R"({ "name": "Lamp" })");
  auto loaded = [&] { return world.Shelf().Children().size(); };
  HeldTemplate first = Content::LoadTemplate("lamp").await_resume(),
               second = Content::LoadTemplate("lamp").await_resume();
  EXPECT_EQ(first, second);
  first = nullptr;
  EXPECT_EQ(loaded(), 1u);
  SceneObject* copy = Instantiate(*second);
  second = nullptr;
  world.Frame(0);
  EXPECT_EQ(loaded(), 0u);
  EXPECT_EQ(copy->name, "Lamp(Clone)");

  EXPECT_THROW(Content::LoadTemplate("lmap").await_resume(), std::runtime_error);
  first = Content::LoadTemplate("lamp").await_resume();
  EXPECT_EQ(content.GetTemplate("lamp"), first.get()) << "which keeps it for good";
  first = nullptr;
  EXPECT_EQ(loaded(), 1u);
}

// {0}, {e} and the like, which the game fills.
static std::string PlacesToFill(const std::string& text) {
  std::string places;
  for (std::size_t at = 0; (at = text.find('{', at)) != std::string::npos; ++at)
    places += text.substr(at, text.find('}', at) + 1 - at);
  return places;
}

TEST(GameTexts, OfAllLanguagesFitTheEnglishOnes) {
  LogCatcher log;
  Content content(CONTENT);
  EXPECT_GE(content.texts->Locales().size(), 11u) << "saves hold a language's place, so none may go";
  for (const Locale& locale : content.texts->Locales())
    for (const std::string& table : content.FilesIn("texts/" + locale.code)) {
      ContentFile file{content, "texts/" + locale.code + "/" + table + ".json"};
      const Json::Value texts = file.Load().value_or(Json::Value());
      for (const std::string& key : texts.getMemberNames()) {
        std::optional<std::string> english = content.texts->Find(table, key);
        EXPECT_TRUE(english) << file.name << ": " << key;
        EXPECT_EQ(PlacesToFill(texts[key].asString()), PlacesToFill(english.value_or(""))) << file.name << ": " << key;
      }
    }
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

}  // namespace
