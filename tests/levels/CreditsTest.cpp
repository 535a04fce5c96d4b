#include "engine/content/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/answers/Answers.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/levels/credits/Credits.h"
#include "game/levels/credits/CreditsData.h"
#include "game/levels/credits/CreditsScatterObject.h"
#include "game/levels/credits/CreditsSections.h"
#include "game/levels/credits/ScrollingCreditsSection.h"
#include "game/menus/MenuManager.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct CreditsLevel : testing::Test {
  LevelPlayer player{{.level = "Credits"}};
  Credits& credits = dynamic_cast<Credits&>(*player.Level()->Level());

  void OpenEyes() {
    player.Until("a paw", [&] { return GameCursor::Input()->cursorMode == GameCursor::CursorMode::Cat; });
  }
  void AwaitSection(const std::string& name) {
    player.Until(name.c_str(), [&] { return credits.Sections->CurrentSection()->object().name == name; }, 70);
  }
  ScrollingCreditsSection& Dream() { return *player.Thing("Dream").Get<ScrollingCreditsSection>(); }
  void PauseFor(float seconds) {
    for (const float wait : {seconds, 1.0f}) {
      player.hand.PressKey("Escape");
      player.Frames(3);
      player.hand.ReleaseKey("Escape");
      player.Wait(wait);
    }
    ASSERT_FALSE(player.Manager().Paused());
  }
};

TEST_F(CreditsLevel, MakeThePlayerACatWhoBatsThingsOffTheTable) {
  OpenEyes();
  auto thing = [&](int i) { return player.Thing("Things").Children()[i]->Get<CreditsScatterObject>(); };
  const Vec2 tapped = thing(1)->object().Position().xy();
  player.Click(tapped);
  EXPECT_TRUE(thing(1)->IsScattering());
  player.Point({-6, 0});
  player.Press();
  player.Point({6.5f, 0});  // over all others
  player.Release();
  player.Wait(2);
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(thing(i)->Placed() && !thing(i)->IsScattering()) << i;
  EXPECT_GT(Length(thing(1)->object().Position().xy() - tapped), 2);
}

TEST_F(CreditsLevel, LetThePawRestAtTheEdgeOfTheTable) {
  OpenEyes();
  player.Frames(2);
  const float edge = player.At("Arm").y;
  EXPECT_LT(edge, -4) << "it hides nothing before the player moves it";
  player.Point({2, 1});
  player.Wait(0.3f);
  EXPECT_NEAR(player.At("Arm").y, 1, 0.1f);
  player.Wait(2.2f);
  EXPECT_NEAR(player.At("Arm").y, edge, 0.2f);
}

TEST_F(CreditsLevel, ChangeBehindSheetsThatCoverTheWholeTable) {
  OpenEyes();
  const SceneObject& lastSheet = player.Thing("Stripe 1");
  player.Until("it falls", [&] { return DrawnAt(lastSheet) > 0; }, 12);
  EXPECT_GT(DrawnAt(lastSheet), DrawnAt(player.Thing("Own Paw")));
}

TEST_F(CreditsLevel, LayOutTheNamesInLettersThatFly) {
  player.Until("the first names", [&] { return player.Thing("Names").IsActive(); });
  player.Until("they can be touched", [&] { return player.Level()->interactable(); });
  const std::vector<CreditsScatterObject*> letters =
      credits.GetScatterableNames().at(1)->AllInChildren<CreditsScatterObject>();
  ASSERT_EQ(letters.size(), 5u);
  player.Click(letters[2]->object().Position().xy());
  EXPECT_TRUE(letters[2]->Placed());
  EXPECT_FALSE(letters[0]->Placed());
}

TEST_F(CreditsLevel, EndWithTheSongHoweverLongTheyWerePaused) {
  player.Wait(6);
  PauseFor(20);  // among the first things
  AwaitSection("Dream");
  player.Wait(4);
  const float before = Dream().SongSectionProgress, song = credits.SongTime();
  ASSERT_GT(before, 0);
  PauseFor(200);
  EXPECT_LT(Dream().SongSectionProgress, before + 0.1f);
  EXPECT_NEAR(credits.SongTime(), song + 1, 0.2f);
  EXPECT_NEAR(Music::Instance()->GetTime(), credits.SongTime(), 1) << "and the music has waited, too";
  player.Until("the end", [&] { return Dream().ScrollComplete(); }, 40);
  EXPECT_NEAR(credits.SongTime(), player.Thing("Dream").Get<CreditsData>()->ScrollSongSectionEnd, 0.1f);
  EXPECT_NEAR(player.At("End").y, player.At("Rise").y, 1e-3f);
}

TEST_F(CreditsLevel, AskToBeWishedGoodNight) {
  const MenuManager& menus = *MenuManager::Instance();
  player.Until("the last card", [&] { return menus.ModalActive(); }, 100);
  player.Wait(20);
  EXPECT_TRUE(menus.ModalActive()) << "it has time";
  EXPECT_TRUE(GameCursor::Input()->cursorActive());
  EXPECT_EQ(GameCursor::Input()->cursorMode, GameCursor::CursorMode::Human);
  player.SeeCredits();
  EXPECT_FALSE(player.Level());
  EXPECT_TRUE(GameCursor::Input()->cursorActive());
}

TEST_F(CreditsLevel, LeaveAHandBehindWhenTheyAreLeft) {
  OpenEyes();
  player.hand.PressKey("Escape");
  player.Wait(1);
  player.hand.ReleaseKey("Escape");
  player.Choose("Title Screen");
  player.Until("the title", [&] { return !player.Level(); });
  EXPECT_EQ(GameCursor::Input()->cursorMode, GameCursor::CursorMode::Human);
}

TEST_F(CreditsLevel, FitInEveryLanguage) {
  AwaitSection("Dream");
  player.Frames(3);
  const auto& text = *player.Thing("Words").Child("Text")->Get<Label>();
  const float room = text.object().Get<RectTransform>()->Size().x;
  for (std::size_t i = 0; i < Texts::Get().Locales().size(); ++i) {
    Texts::Get().Select(static_cast<int>(i));
    EXPECT_EQ(text.text.find("(Unlocalized)"), std::string::npos) << Texts::Get().Locales()[i].name;
    for (const TextLayout::Line& line : text.Layout().Lines())
      EXPECT_LT(line.width, room) << Texts::Get().Locales()[i].name;
  }
  Texts::Get().Select(0);
}

TEST(NightAtSea, LeavesThePawToPlayWithStarsWhileTheNamesRise) {
  LevelPlayer player{{.level = "Night at Sea"}};
  player.Until("all stars", [&] { return player.Thing("Star 9").IsActive(); });
  player.Wait(8);  // among the names
  const auto& star = *player.Thing("Star 2").Get<CreditsScatterObject>();
  const Vec2 at = star.object().Position().xy();
  player.Point(at);
  player.Wait(0.4f);
  EXPECT_GT(star.object().LocalScale().x, 1.2f) << "it reaches out";
  EXPECT_FALSE(star.Placed());
  player.Click(at);
  EXPECT_TRUE(star.IsScattering());
  player.Click(player.At("Afloat"));
  EXPECT_TRUE(player.Thing("Afloat").Get<Answers>()->IsMoving());
  player.Until("it hangs there again", [&] { return !star.IsScattering(); }, 4);
  EXPECT_LT(Length(star.object().Position().xy() - at), 0.01f);
  player.Until("the end", [&] { return !player.Level() || player.Level()->LevelId() != "Night at Sea"; }, 40);
}

// ---- The mark-up

TEST_F(CreditsLevel, WriteTitlesAndTextsOfTheirOwn) {
  const CreditsData data;
  const std::string end = "<size=4.00>\n</size>";
  for (const auto& [line, markUp] : std::initializer_list<std::pair<const char*, std::string>>{
           {"", end},
           {"BOX2D, SDL 2", "<color=#FFEB04><size=3.00>BOX2D, SDL 2</size></color>" + end},
           {"Erin  Catto", "<color=#FFFFFF><size=4.00>Erin Catto</size></color>" + end},
           {"credits_cat !", "<color=#FFFFFF><size=4.00>The cat !</size></color>" + end},
           {"credits_dog", "<color=#FFFFFF><size=4.00>credits_dog(Unlocalized)</size></color>" + end}})
    EXPECT_EQ(data.MarkUp(line), markUp);
}

TEST(CreditsImages, AreTakenOutOfTheirLine) {
  std::string line = "By <IMAGE: Wool , RIGHT, 1.5,-2>hand<IMAGE:fish,CENTER,0,0><IMAGE:fish,CENTER,0,0>";
  std::vector<CreditsImages::Token> tokens;
  ASSERT_TRUE(CreditsImages::TryParse(line, tokens));
  EXPECT_EQ(line, "By hand");
  ASSERT_EQ(tokens.size(), 2u) << "the same one twice is one";
  EXPECT_EQ(tokens[0].name, "Wool");
  EXPECT_EQ(tokens[0].justify, CreditsImages::Justifiy::RIGHT);
  EXPECT_EQ(tokens[0].offset, Vec2(1.5f, -2));
}

TEST(CreditsImages, AreReportedWhenTheyCantBeRead) {
  for (const auto& [wrong, report] : std::initializer_list<std::pair<const char*, const char*>>{
           {"<IMAGE:cat,RIGHT,1,2", ""},
           {"<IMAGE:cat,RIGHT,1>", ""},
           {"<IMAGE:cat,Right,1,2>", "Unable to parse JUSTIFY for image cat format is: LEFT RIGHT or CENTER"},
           {"<IMAGE:cat,LEFT,one,2>", "Unable to parse X offset for image cat format is EG: 1.0"},
           {"<IMAGE:cat,LEFT,1,2m>", "Unable to parse Y offset for image cat format is EG: 1.0"}}) {
    LogCatcher log;
    std::string line = wrong;
    std::vector<CreditsImages::Token> tokens;
    EXPECT_FALSE(CreditsImages::TryParse(line, tokens)) << wrong;
    EXPECT_EQ(log.errors, *report ? std::vector<std::string>{report} : std::vector<std::string>()) << wrong;
  }
}

}  // namespace
