#include "engine/render/Screen.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/SettingsMenu.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/services/DynamicResolution.h"
#include "game/services/MobileLicenseManager.h"
#include "game/services/NotificationManager.h"
#include "tests/Player.h"
#include "tests/TestServices.h"

namespace {

TEST(Services, RemindTheNextDaysAsLongAsThePlayerWantsThem) {
  DateTime::SetNow(DateTime(2026, 12, 30, 23, 50));
  Player player;
  TestNotifications& device = Install(Device::Get().notifications, new TestNotifications);
  player.Manager().SetGameState<Settings_GameState>();
  player.Arrive(GameStateType::Settings);
  Toggle& toggle = *player.Thing("Reminders Switch").Get<Toggle>();
  bool& isWanted = SaveSystem::data->playerPrefs.notifications;
  const auto languageChanges = [&] { player.Thing("Language List").Get<Dropdown>()->changed(2); };

  languageChanges(), languageChanges();
  ASSERT_EQ(device.reminders.size(), 3u);
  EXPECT_EQ(device.reminders[0].when, DateTime(2026, 12, 31, 9));
  EXPECT_EQ(device.reminders[2].when, DateTime(2027, 1, 6, 9));
  EXPECT_EQ(device.reminders[0].text, player.Manager().MobileLicenseManager->notifications->notificationBody.Text());

  toggle.changed(false);
  languageChanges();
  EXPECT_TRUE(device.reminders.empty());
  EXPECT_FALSE(isWanted);

  device.areAllowed = false;
  toggle.changed(true);
  EXPECT_FALSE(isWanted) << "the device has to allow it first";
  player.Wait(1);
  player.Click(player.At("Confirm"));
  EXPECT_EQ(device.settingsOpened, 1);
  DateTime::SetNow({});
}

TEST(Services, AskForAReviewOnce) {
  Player player;
  TestReviewPrompt& prompt = Install(Device::Get().reviewPrompt, new TestReviewPrompt);
  MobileLicenseManager& services = *player.Manager().MobileLicenseManager;
  prompt.request.Complete("no network");
  services.ShowReviewPrompt();
  EXPECT_FALSE(SaveSystem::data->hasPromptedForReview);
  prompt.request = {}, prompt.request.Complete("");
  prompt.show.Complete("");
  services.ShowReviewPrompt();
  EXPECT_TRUE(SaveSystem::data->hasPromptedForReview);
}

static Task<bool> At(bool answer) { co_return answer; }

TEST(Services, TryAgainUntilOneAnswersWithYes) {
  Player player;
  for (auto [yesAt, mostTries, tried] : {std::tuple{2, 5, 2}, {9, 3, 3}, {1, 0, 0}}) {
    int tries = 0;
    const auto done = MobileLicenseManager::RetryBoolMethodAsync(
        [&tries, yesAt = yesAt] { return At(++tries == yesAt); }, mostTries, 100);
    player.Wait(1);
    EXPECT_TRUE(done.IsDone());
    EXPECT_EQ(tries, tried);
  }
}

// A picture of the whole size takes the card so many milliseconds.
TEST(Services, ThePictureSettlesAtASizeThatTheCardCanDraw) {
  struct Case {
    float whole, least, most;
    bool isMeasured = true, isPhone = false;
  };
  for (const Case& c : {Case{10, 1, 1},
                        {17.5f, 1, 1},
                        {20, 0.9f, 0.96f},
                        {26, 0.8f, 0.85f},
                        {90, 0.8f, 0.8f},
                        {90, 1, 1, false},
                        {90, 0.8f, 0.8f, false, true}}) {
    SCOPED_TRACE(c.whole);
    World world;
    Device device;
    device.isPhone = c.isPhone;
    TestFrameStatistics& statistics = Install(device.frameStatistics, new TestFrameStatistics);
    statistics.knowsGpu = c.isMeasured;
    NewObject("Resolution")->Add<DynamicResolution>();
    float settled = 0;
    for (int frame = 0; frame < 60 * 120; ++frame) {
      const float tremor = static_cast<float>(frame * 7 % 11 - 5) / 20;
      const float gpu = c.isMeasured ? c.whole * Screen::renderScale * Screen::renderScale + tremor : 0;
      statistics.frames.assign(5, {5, gpu, 1, 2});
      world.Frame(1 / 60.0f);
      if (frame == 60 * 10) settled = Screen::renderScale;
      if (frame > 60 * 10) ASSERT_EQ(Screen::renderScale, settled) << "it swings, in frame " << frame;
    }
    EXPECT_GE(settled, c.least);
    EXPECT_LE(settled, c.most);
  }
  Screen::renderScale = 1;
}

}  // namespace
