#include <filesystem>

#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveFile.h"
#include "game/flow/SaveSystem.h"
#include "game/flow/SaveText.h"
#include "game/menus/MenuManager.h"
#include "game/services/IntroManager.h"
#include "game/services/MobileLicenseManager.h"
#include "game/services/NotificationManager.h"
#include "tests/Player.h"
#include "tests/TestServices.h"

namespace {

using Status = GameService::Status;
constexpr double kCard = 1.6;  // seconds, of the credits before there is anything to do

// The game as a player starts it, with services that answer when the test says so.
struct Boot {
  LogCatcher log;
  App app{"", App::Seen::NotAtAll};
  TestHand hand;
  TestGameService& service = Install(Device::Get().gameService, new TestGameService);
  TestNotifications& reminders = Install(Device::Get().notifications, new TestNotifications);

  Boot() {
    SaveFile::Forget();
    for (const auto& file : std::filesystem::directory_iterator(Files::Folder())) std::filesystem::remove_all(file);
    reminders.permission.Complete(Notifications::Permission::Granted);
  }
  ~Boot() { SaveSystem::Forget(); }

  static std::string Text(int guid, int days, const char* savedAt, int language = -1) {
    SaveData save;
    save.guid = guid;
    save.saveTimestamp = savedAt;
    save.ruzirEdozProgress.CompleteCount = days;
    save.playerPrefs.language = language;
    return SaveSystem::Obfuscate(ToText(save));
  }
  static void SaveHere(const std::string& text) { Files::Write(Files::Folder() + "/save1.json", text); }
  void SignIn() { service.signIn.Complete(service.isSignedIn = true); }
  void CloudHolds(const std::string& text) {
    service.open.Complete(Status::Success);
    service.read.Complete(GameService::SavedGame{Status::Success, text});
  }

  void Start() { Content::Get().ChangeScene("first_light"); }
  void Pass(double seconds) {
    for (double frames = std::round(seconds * 60); frames > 0; --frames) app.Frame(1 / 60.0f);
  }
  double UntilGame() {  // in seconds
    int frames = 0;
    for (; World::Get().SceneName() != "MainScene" && frames < 60 * 30; ++frames) app.Frame(1 / 60.0f);
    return frames / 60.0;
  }
  SceneObject& Thing(const char* name) { return *World::Get().FindObject(name); }
  Vec2 OnScreen(const char* name) { return Camera::Main()->WorldToScreen(Thing(name).Position().xy()); }
};

TEST(FirstLight, WaitsForNoServiceLongerThanItSays) {
  struct Case {
    const char* when;
    void (*answer)(Boot&);
    double seconds;
  };
  for (const Case& c :
       {Case{"all answer at once", [](Boot& boot) { boot.SignIn(), boot.CloudHolds(""); }, 3 + 1},
        Case{"there is no network",
             [](Boot& boot) { boot.service.hasNetwork = false, boot.service.signIn.Complete(false); }, 4 + 1},
        Case{"the account never answers", [](Boot&) {}, 3 + 9 + 1},
        Case{"the cloud never answers", [](Boot& boot) { boot.SignIn(); }, 3 + 4 + 1}}) {
    SCOPED_TRACE(c.when);
    Boot boot;
    c.answer(boot);
    boot.Start();
    EXPECT_NEAR(boot.UntilGame(), c.seconds, 0.15);
    boot.Pass(1.5);
    EXPECT_TRUE(boot.Thing("Play").IsActive());
    EXPECT_FALSE(World::Get().FindObject("Dark")) << "the blind has gone up";
    EXPECT_EQ(boot.reminders.reminders.size(), 3u);
  }
}

TEST(FirstLight, BeginsWithACardThatAnyPressSendsAway) {
  for (const bool isPressed : {false, true}) {
    Boot boot;
    boot.SignIn(), boot.CloudHolds("");
    boot.Start();
    boot.Pass(0.4);
    boot.hand.MoveMouse(boot.OnScreen("Ring"));
    boot.Pass(0.1);
    EXPECT_TRUE(boot.Thing("Made at Home").IsActive());
    if (isPressed) boot.hand.PressMouse(), boot.Pass(0.1), boot.hand.ReleaseMouse();
    boot.Pass(isPressed ? 0.2 : kCard - 0.5);
    EXPECT_FALSE(boot.Thing("Made at Home").IsActive());
    EXPECT_GT(boot.UntilGame(), 2) << "the press was not for the ring behind it";
  }
}

TEST(FirstLight, APressBeforeTheCardRisesLeadsOnToo) {
  Boot boot;
  Boot::SaveHere(Boot::Text(7, 3, "2026-12-24 9:00:00 AM"));
  boot.SignIn(), boot.CloudHolds("");
  boot.Start();
  boot.Pass(1 / 60.0);
  boot.hand.PressKey("Escape"), boot.Pass(0.1), boot.hand.ReleaseKey("Escape");
  boot.UntilGame();
  boot.Pass(4);
  EXPECT_FALSE(World::Get().FindObject("Dark"));
}

TEST(FirstLight, FillsTheScreenAtOnceIfTheGameDid) {
  for (const bool isFull : {true, false}) {
    Boot boot;
    SaveData save;
    save.playerPrefs.fullscreen = isFull;
    Boot::SaveHere(SaveSystem::Obfuscate(ToText(save)));
    boot.Start();
    boot.Pass(1 / 60.0);
    EXPECT_EQ(Device::Get().IsFullScreen(), isFull);
  }
}

TEST(FirstLight, WhatStandsInTheDarkAnswersTheHand) {
  Boot boot;
  boot.Start();
  boot.Pass(kCard + 1.2);  // the ring hangs still when its turn comes
  for (const char* thing :
       {"Portrait", "Plant", "Book of Waves", "Book of Leaves", "Cinnamon", "Shut Drawer 2", "Ring"}) {
    const SceneObject& touched = boot.Thing(thing);
    const Rect shape = touched.Get<RectTransform>()->Area();
    const float before = touched.LocalRotation();
    constexpr float kUnit = 108;
    const Vec2 lowerHalf{(shape.min.x + shape.max.x) / 2, Lerp(shape.min.y, shape.max.y, 0.3f)};
    boot.hand.MoveMouse(Camera::Main()->WorldToScreen(touched.Position().xy() + lowerHalf * (1 / kUnit)));
    boot.Pass(0.1);
    boot.hand.PressMouse();
    boot.Pass(0.1);
    boot.hand.ReleaseMouse();
    EXPECT_NE(touched.LocalRotation(), before) << thing;
    boot.Pass(0.1);
  }
}

TEST(FirstLight, OutlastsAnyPress) {
  const char* const keys[] = {"Escape", "Backspace", "Return", "E", "Down", "Escape", "Escape"};
  for (const bool isKnown : {false, true}) {
    Boot boot;
    if (isKnown) Boot::SaveHere(Boot::Text(7, 3, "2026-12-24 9:00:00 AM"));
    boot.SignIn(), boot.CloudHolds("");
    boot.Start();
    for (int i = 0; i < 60; ++i) {
      const char* key = keys[i % std::size(keys)];
      boot.hand.PressKey(key);
      boot.Pass(0.05);
      boot.hand.ReleaseKey(key);
      boot.Pass(0.05);
    }
    EXPECT_EQ(World::Get().SceneName(), "MainScene");
  }
}

// The hand pulls the blind up, and the cat stays where it is. Who has seen that before may press anything.
TEST(FirstLight, GivesWayToTheHand) {
  struct Case {
    const char* by;
    bool isKnown;
    void (*pull)(Boot&);
    bool isTaken;
  };
  static const auto press = [](Boot& boot, Vec2 at) {
    boot.hand.MoveMouse(at);
    boot.Pass(0.1);
    boot.hand.PressMouse();
    boot.Pass(0.1);
  };
  static const auto ring = [](Boot& boot) {
    return Camera::Main()->WorldToScreen(boot.Thing("Ring").Position().xy() - Vec2{0, 0.6f});
  };
  static const auto click = [](Boot& boot, Vec2 at) { press(boot, at), boot.hand.ReleaseMouse(); };
  for (const Case& c :
       {Case{"a click", false, [](Boot& boot) { click(boot, ring(boot)); }, true},
        Case{"a pull", false,
             [](Boot& boot) {
               const Vec2 at = ring(boot);
               const float before = boot.Thing("Ring").Position().y;
               press(boot, at);
               boot.hand.MoveMouse(at - Vec2{0, 90});
               boot.Pass(0.4);
               EXPECT_LT(boot.Thing("Ring").Position().y, before - 0.7f) << "it follows the hand";
               boot.hand.ReleaseMouse();
             },
             true},
        Case{"a finger", false,
             [](Boot& boot) {
               const Vec2 at = ring(boot);
               boot.hand.Touch(at), boot.Pass(0.1), boot.hand.Lift(at);
             },
             true},
        Case{"Space", false,
             [](Boot& boot) { boot.hand.PressKey("Space"), boot.Pass(0.1), boot.hand.ReleaseKey("Space"); }, true},
        Case{"a pad", false,
             [](Boot& boot) {
               boot.hand.PlugIn();
               boot.hand.PressPad("a"), boot.Pass(0.1), boot.hand.ReleasePad("a");
             },
             true},
        Case{"a click beside it", false, [](Boot& boot) { click(boot, boot.OnScreen("Plant")); }, false},
        Case{"any click", true, [](Boot& boot) { click(boot, boot.OnScreen("Plant")); }, true},
        Case{"Escape", true,
             [](Boot& boot) { boot.hand.PressKey("Escape"), boot.Pass(0.1), boot.hand.ReleaseKey("Escape"); }, true}}) {
    SCOPED_TRACE(c.by);
    Boot boot;
    if (c.isKnown) Boot::SaveHere(Boot::Text(7, 3, "2026-12-24 9:00:00 AM"));
    boot.SignIn(), boot.CloudHolds("");
    boot.Start();
    boot.Pass(c.isKnown ? 0.5 : kCard);
    c.pull(boot);
    EXPECT_NEAR(boot.UntilGame(), c.isTaken ? 0.3 : 2, 0.3);
    boot.Pass(1.5);
    EXPECT_FALSE(World::Get().FindObject("Dark")) << "the blind has gone up";
    EXPECT_TRUE(boot.Thing("Play").IsActive());
  }
}

TEST(FirstLight, TheCloudsSaveServesANewDevice) {
  Boot boot;
  boot.SignIn(), boot.CloudHolds(Boot::Text(7, 3, "2026-12-24 9:00:00 AM"));
  boot.Start();
  boot.UntilGame();
  boot.Pass(0.1);
  EXPECT_EQ(SaveSystem::data->guid, 7);
}

TEST(FirstLight, ALateCloudIsNotWrittenOverUnread) {
  Boot boot;
  boot.Start();
  boot.UntilGame();
  boot.Pass(0.1);
  boot.SignIn(), boot.CloudHolds(Boot::Text(7, 3, "2026-12-24 9:00:00 AM"));
  SaveSystem::SaveGame();
  SaveSystem::SaveGame();
  EXPECT_EQ(boot.service.calls, (std::vector<std::string>{"sign in", "open BRNDL_Data", "read BRNDL_Data"}));
}

// As ./run Pencils begins: there is a save before anybody has asked the cloud for one.
TEST(FirstLight, IsNotNeededByWhoeverStartsInALevel) {
  Boot boot;
  boot.SignIn(), boot.CloudHolds("");
  Content::Get().LoadScene("templates/services");
  Content::Get().ChangeScene("MainScene");
  boot.Pass(9);
  EXPECT_EQ(boot.log.errors, std::vector<std::string>());
}

// Both albums, with whatever the player holds.
TEST(FirstLight, ThePlayerChoosesBetweenTwoSaves) {
  struct Case {
    const char* by;
    void (*choose)(Boot&);
    int taken;
  };
  constexpr int here = 7, cloud = 8;
  const auto tap = [](Boot& boot, const char* key) {
    boot.hand.PressKey(key);
    boot.Pass(0.1);
    boot.hand.ReleaseKey(key);
    boot.Pass(0.5);
  };
  static const auto press = tap;
  for (const Case& c :
       {Case{"mouse",
             [](Boot& boot) {
               boot.hand.MoveMouse(boot.OnScreen("Cloud"));
               boot.Pass(0.1);
               boot.hand.PressMouse();
               boot.Pass(0.1);
               boot.hand.ReleaseMouse();
             },
             cloud},
        Case{"finger",
             [](Boot& boot) {
               const Vec2 at = boot.OnScreen("Here");
               boot.hand.Touch(at);
               boot.Pass(0.1);
               boot.hand.Lift(at);
             },
             here},
        Case{"keys", [](Boot& boot) { press(boot, "Left"), press(boot, "Right"), press(boot, "Space"); }, cloud},
        Case{"pad",
             [](Boot& boot) {
               boot.hand.PlugIn();
               for (const char* button : {"dpleft", "a"}) {
                 boot.hand.PressPad(button);
                 boot.Pass(0.1);
                 boot.hand.ReleasePad(button);
                 boot.Pass(0.5);
               }
             },
             here}}) {
    SCOPED_TRACE(c.by);
    Boot boot;
    const std::string texts[] = {Boot::Text(here, 3, "2026-12-25 9:00:00 AM", 2),
                                 Boot::Text(cloud, 5, "2026-12-24 9:00:00 AM", 1)};
    Boot::SaveHere(texts[0]);
    boot.SignIn(), boot.CloudHolds(texts[1]);
    boot.Start();
    boot.Pass(5);
    press(boot, "Escape");
    EXPECT_EQ(boot.Thing("Here").Child("Details")->Get<Label>()->text, "Neuer\n25.12.2026 09:00 \nRätsel des Tages: 3");
    c.choose(boot);
    EXPECT_NEAR(boot.UntilGame(), 2, 1);
    boot.Pass(0.1);
    EXPECT_EQ(SaveSystem::data->guid, c.taken);
    SaveSystem::SaveGame();
    EXPECT_EQ(Files::Read(Files::Folder() + "/save1.json.kept1"), texts[c.taken == here]) << "the other one";
  }
}

}  // namespace
