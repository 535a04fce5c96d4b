// The blanket of the daily menu, as players with so many solved days find it.
#include "engine/content/Texts.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/BadgeResolverWidget.h"
#include "game/menus/daily/BadgeSelectorWidget.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/dialogs/UIModal.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Blanket : LevelPlayer {
  explicit Blanket(int solved, With device = With::Mouse, bool isDrawn = false)
      : LevelPlayer("", device, {1920, 1080}, isDrawn) {
    RuzirEdozData& days = Save().ruzirEdozProgress;
    days.CompleteCount = days.BadgesChosenCount = solved;
    Save().seenDTStreakTutorial = Save().seenDTAllBadgesEarnedPrompt = true;
    Manager().RuzirEdozManager->PerformBadgesCountReductionUnlock = false;
  }

  explicit Blanket(const Setup& later) : LevelPlayer(later) {}

  SaveData& Save() { return *SaveSystem::data; }
  RuzirEdozMenu& Daily() { return *MenuManager::Instance()->GetMenu<RuzirEdozMenu>(); }
  RuzirEdozBadge& Patch(int index) { return *Daily().Blanket().Badges().at(index); }
  std::vector<int> Motifs() { return Save().ruzirEdozProgress.CustomBadges; }

  void Open(std::shared_ptr<GameStateData> how = nullptr) {
    Until("the last screen has gone", [&] { return !Manager().IsTransitioning; });
    Manager().SetGameState<RuzirEdoz_GameState>(how);
    Arrive(GameStateType::RuzirEdoz);
  }
  void ReturnFromSolved() {  // today's puzzle, which it has led to
    if (Manager().GameState->GameStateType() != GameStateType::RuzirEdoz) Open();
    Manager().SetGameState<Title_GameState>();
    Arrive(GameStateType::Title);
    RuzirEdozDetails& today = *Manager().RuzirEdoz();
    today.opened = today.complete = true;
    today.solutionIds = {"Solved_0"};
    ++Save().ruzirEdozProgress.CompleteCount;
    Open(std::make_shared<RuzirEdoz_GameStateData>(false, true));
  }
  std::string Asked() {  // once a dialog wants an answer
    const UIModal& dialog = *MenuManager::Instance()->modalWindow;
    Until("a dialog", [&] { return dialog.Content() && !dialog.IsTransitioning(); });
    return dialog.Content() ? dialog.Content()->object().name : "";
  }
  void LeavesFreely() {  // by its button
    Until("the last dialog has gone", [&] { return !MenuManager::Instance()->ModalActive(); });
    Until("it takes input", [&] { return Daily().Interactive(); });
    Choose(Daily().closeButton->object());
    Arrive(GameStateType::Title);
  }
};

TEST(Blanket, GetsAPatchThatTheHandFindsSewnOn) {
  Blanket player(6);
  player.ReturnFromSolved();
  EXPECT_FALSE(player.Patch(2).IsUnlocked());
  player.Until("it has come", [&] { return player.Patch(2).IsUnlocked(); });
  player.LeavesFreely();
  player.Open();
  EXPECT_TRUE(player.Patch(2).IsUnlocked());
  EXPECT_FALSE(player.Patch(3).IsUnlocked());
  EXPECT_EQ(player.Daily().DailiesToNextBadgeText()->text, "7");
  player.LeavesFreely();
}

TEST(Blanket, IsFullAndBeginsAnew) {
  Blanket player(83);
  player.Save().seenDTAllBadgesEarnedPrompt = false;
  player.ReturnFromSolved();
  EXPECT_EQ(player.Asked(), "Blanket Is Full");
  EXPECT_EQ(player.Patch(0).BadgeCompletionCount(), 1) << "the old round is still looked at";
  player.Choose("Confirm");
  player.LeavesFreely();
  player.Open();
  EXPECT_EQ(player.Patch(0).BadgeCompletionCount(), 85);
  player.LeavesFreely();
}

struct BlanketWith : testing::TestWithParam<With> {};

TEST_P(BlanketWith, OffersAnotherMotifForAPatchThatIsEarnedAgain) {
  Blanket player(84, GetParam());
  player.Open();
  player.LeavesFreely();
  for (const char* choice : {"New One", "Old One"}) {
    const int solved = player.Save().ruzirEdozProgress.CompleteCount;
    const int patch = solved == 84 ? 0 : 1;
    const std::vector<int> before = player.Motifs();
    player.ReturnFromSolved();
    EXPECT_EQ(player.Asked(), "Which One");
    const Asset<Sprite> offered = player.Thing(choice).Get<RuzirEdozBadge>()->IconSprite();
    EXPECT_NE(player.Thing("Old One").Get<RuzirEdozBadge>()->IconSprite(),
              player.Thing("New One").Get<RuzirEdozBadge>()->IconSprite());
    player.Choose(choice);
    player.Until("it is chosen", [&] { return !MenuManager::Instance()->ModalActive(); });
    EXPECT_EQ(player.Patch(patch).IconSprite(), offered);
    EXPECT_EQ(player.Motifs() == before, choice == std::string("Old One"));
    EXPECT_EQ(SaveSystem::ReadFile()->ruzirEdozProgress.CustomBadges, player.Motifs());
    player.LeavesFreely();
    player.Save().ruzirEdozProgress.CompleteCount = 86;
  }
}

TEST(Blanket, AsksAgainWhoeverQuitBeforeTheAnswer) {
  {
    Blanket player(84);
    player.ReturnFromSolved();
    EXPECT_EQ(player.Asked(), "Which One");
    player.Save().ruzirEdozProgress.BadgesCountChangeResolved = true;
    SaveSystem::SaveGame();
  }
  LevelPlayer::Setup later;
  later.keepsSave = true;
  Blanket player(later);
  player.Open();
  DateTime::SetNow(DateTime::Now().PlusDays(1));  // and a new day doesn't ask a second time
  EXPECT_EQ(player.Asked(), "Which One");
  DateTime::SetNow(DateTime::Now().PlusDays(1));
  player.Wait(2);
  player.Choose("New One");
  for (int opening = 0; opening < 2; ++opening) {
    player.LeavesFreely();
    player.Open();
    player.Wait(2);
  }
  DateTime::SetNow({});
}

TEST_P(BlanketWith, TakesAnyOfAPatchsOwnMotifsAfterAYear) {
  Blanket player(364, GetParam());
  player.ReturnFromSolved();
  EXPECT_EQ(player.Asked(), "Box Is Open");
  player.Choose("Confirm");
  player.Until("it is told", [&] { return !MenuManager::Instance()->ModalActive(); });
  player.Wait(0.5f);
  player.Choose(player.Patch(6).object());
  EXPECT_EQ(player.Asked(), "Which of All");
  if (GetParam() == With::Keys) {
    player.PressButton("D", "dpright");
    player.Wait(0.6f);
    const SceneObject& neighbour = player.Thing("Motif 2");
    EXPECT_TRUE(GameCursor::Input()->IsPointerOverUIObject(neighbour)) << "right of the first one";
  }
  player.Choose("Motif 3");
  player.Choose("Confirm");
  player.Until("it is sewn on", [&] { return !MenuManager::Instance()->ModalActive(); });
  EXPECT_EQ(player.Patch(6).IconSprite(), GetAsset<Sprite>("thread_spool"));
  player.LeavesFreely();
  player.Open();
  EXPECT_EQ(player.Patch(6).IconSprite(), GetAsset<Sprite>("thread_spool"));
  player.Point(player.Patch(6).object().Position().xy());
  player.Until("it offers the choice", [&] { return player.Patch(6).Text->color.a == 1; });
  player.LeavesFreely();
}

INSTANTIATE_TEST_SUITE_P(Each, BlanketWith, testing::Values(With::Mouse, With::Keys), NameOf);

TEST(Blanket, TellsEachYear) {
  Blanket player(729);
  player.Save().seenDTSelectorPrompt = true;
  player.ReturnFromSolved();
  EXPECT_EQ(player.Asked(), "Another Year");
  EXPECT_NE(MenuManager::Instance()->modalWindow->Content()->message.find("730"), std::string::npos);
  player.Choose("Confirm");
  player.LeavesFreely();
}

TEST(Blanket, AsksASaveWithoutAnIdentityForItsMotifs) {
  {
    Blanket player(5);
    player.Save().guid = 0;
    SaveSystem::SaveGame();
  }
  LevelPlayer::Setup later;
  later.keepsSave = true;
  LevelPlayer player(later);
  player.Manager().SetGameState<RuzirEdoz_GameState>();
  player.Arrive(GameStateType::RuzirEdoz);
  const UIModal& dialog = *MenuManager::Instance()->modalWindow;
  for (const char* answer : {"Confirm", "New One", "Old One"}) {
    player.Until("it is asked", [&] { return dialog.Content() && !dialog.IsTransitioning(); });
    player.Choose(answer);
    player.Wait(0.1f);
  }
  player.Until("all is chosen", [&] { return !MenuManager::Instance()->ModalActive(); });
  EXPECT_NE(SaveSystem::ReadFile()->guid, 0);
  EXPECT_FALSE(player.Manager().RuzirEdozManager->RequiresBadgesResolution);
}

TEST(Blanket, KeepsTheCatWarmAtNight) {
  Blanket player(7);
  const SceneObject& cat = *player.Thing("Campaign").Child("Cat");
  for (const int hour : {12, 23}) {
    DateTime::SetNow(DateTime(2027, 3, 1, hour));
    player.Open();
    player.LeavesFreely();
    EXPECT_EQ(cat.Child("Sitting")->IsActive(), hour == 12);
    EXPECT_EQ(cat.Child("Asleep")->IsActive(), hour == 23);
  }
  DateTime::SetNow({});
  const std::vector<RuzirEdozBadge*> patches = cat.AllInChildren<RuzirEdozBadge>();
  ASSERT_EQ(patches.size(), 3u) << "as many as are earned";
  for (int i = 0; i < 3; ++i) EXPECT_EQ(patches[i]->IconSprite(), player.Patch(i).IconSprite());
}

// Nobody is left held, whatever is missing.
TEST(Blanket, LetsThePlayerGoWithoutWhatItWouldTell) {
  for (const int solved : {83, 84, 364, 729}) {
    Blanket player(solved);
    player.Save().seenDTAllBadgesEarnedPrompt = solved != 83;
    player.Save().seenDTSelectorPrompt = solved == 729;
    player.Daily().BadgeResolver = nullptr;
    player.Daily().BadgeSelector = nullptr;
    player.ReturnFromSolved();
    player.LeavesFreely();
  }
  Blanket player(83);
  player.Save().seenDTAllBadgesEarnedPrompt = false;
  player.Daily().BadgeResolver->CelebrationEffectAssetBundleKey = "menus/parts/none";
  player.ReturnFromSolved();
  player.Until("the failure", [&] { return !player.log.errors.empty(); });
  EXPECT_EQ(std::exchange(player.log.errors, {}).size(), 1u);
  player.LeavesFreely();
}

TEST(Blanket, SewsOnWhatNowTakesFewerDays) {
  Blanket player(29);
  player.Manager().RuzirEdozManager->PerformBadgesCountReductionUnlock = true;
  player.Open();
  EXPECT_FALSE(player.Patch(4).IsUnlocked()) << "it took 30";
  player.Choose(player.Daily().closeButton->object());
  player.Until("all is sewn on", [&] { return !player.Manager().RuzirEdozManager->PerformBadgesCountReductionUnlock; });
  EXPECT_TRUE(player.Patch(4).IsUnlocked());
  player.LeavesFreely();
  EXPECT_TRUE(SaveSystem::ReadFile()->ruzirEdozProgress.BadgesCountChangeResolved);
}

}  // namespace
