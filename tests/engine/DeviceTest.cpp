#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/App.h"
#include "engine/platform/DesktopServices.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "tests/TestServices.h"

namespace {

// ---- Files

struct FilesTest : testing::Test {
  std::string path = Files::Folder() + "/note.txt";
  ~FilesTest() {
    Files::before = nullptr;
    Files::Delete(path);
  }
};

TEST_F(FilesTest, AreWholeWheneverTheGameIsKilled) {
  const std::string before(100000, 'a'), after(200000, 'b');
  for (Files::Step step :
       {Files::Step::Open, Files::Step::Write, Files::Step::Flush, Files::Step::Rename, Files::Step::FlushFolder}) {
    Files::Write(path, before);
    if (pid_t child = fork()) {
      waitpid(child, nullptr, 0);
    } else {
      Files::before = [&](Files::Step now, const std::string&) {
        if (now == step) _exit(0);
      };
      Files::Write(path, after);
      _exit(0);
    }
    EXPECT_EQ(Files::Read(path), step == Files::Step::FlushFolder ? after : before) << static_cast<int>(step);
    Files::Write(path, after);  // what was left lying about is no hindrance
    EXPECT_EQ(Files::Read(path), after);
    Files::Delete(path + ".new");
  }
}

TEST_F(FilesTest, AFailureKeepsTheOldFileAndSaysWhy) {
  Files::Write(path, "old");
  Files::before = [](Files::Step step, const std::string&) {
    if (step == Files::Step::Flush) throw std::system_error(ENOSPC, std::generic_category(), "cannot write");
  };
  EXPECT_THROW(Files::Write(path, "new"), std::system_error);
  EXPECT_EQ(Files::Read(path), "old");
  EXPECT_FALSE(Files::Exists(path + ".new"));
  Files::before = nullptr;
  EXPECT_THROW(Files::Write(Files::Folder() + "/no such folder/x", ""), std::system_error);
  EXPECT_EQ(Files::Read(Files::Folder() + "/nothing"), std::nullopt);
  EXPECT_FALSE(Files::Exists(Files::Folder() + "/" + std::string(300, 'x'))) << "no disk takes such a name";
}

TEST_F(FilesTest, FollowTheirLinks) {
  const std::string target = Files::Folder() + "/elsewhere.txt";
  std::filesystem::create_symlink(target, path);
  EXPECT_TRUE(Files::Exists(path)) << "though it leads nowhere";
  EXPECT_THROW(Files::Read(path), std::system_error);
  Files::Write(target, "old");
  Files::Write(path, "new");
  EXPECT_TRUE(std::filesystem::is_symlink(path));
  EXPECT_EQ(Files::Read(target), "new");
  Files::Delete(target);
  Files::Write(path, "here");
  EXPECT_EQ(Files::Read(path), "here");
}

TEST_F(FilesTest, AreNothingElse) {
  const std::string target = Files::Folder() + "/elsewhere";
  struct Case {
    const char* what;
    std::function<void()> put;
  };
  for (const Case& c : {Case{"a folder", [&] { std::filesystem::create_directory(path); }},
                        {"a pipe", [&] { mkfifo(path.c_str(), 0644); }},
                        {"a link to a pipe",
                         [&] {
                           mkfifo(target.c_str(), 0644);
                           std::filesystem::create_symlink(target, path);
                         }},
                        {"a link to a device", [&] { std::filesystem::create_symlink("/dev/zero", path); }},
                        {"larger than the memory", [&] {
                           Files::Write(path, "");
                           std::filesystem::resize_file(path, 1ull << 40);
                         }}}) {
    SCOPED_TRACE(c.what);
    c.put();
    EXPECT_THROW(Files::Read(path), std::runtime_error);
    if (!std::filesystem::is_directory(path)) {
      Files::Write(path, "here");
      EXPECT_EQ(Files::Read(path), "here");
      EXPECT_TRUE(std::filesystem::is_regular_file(std::filesystem::symlink_status(path)));
    }
    std::filesystem::remove_all(path);
  }
  EXPECT_TRUE(std::filesystem::is_fifo(target)) << "what the link led to stays as it is";
  std::filesystem::rename(target, path + ".new");
  Files::Write(path, "here");
  EXPECT_EQ(Files::Read(path), "here");
}

TEST_F(FilesTest, BelongToOneGameAtATime) {
  int ready[2];
  ASSERT_EQ(pipe(ready), 0);
  pid_t other = fork();
  if (other == 0) {
    bool isFree = Files::ClaimFolder();
    if (write(ready[1], &isFree, 1) == 1) pause();
    _exit(0);
  }
  bool isFree = false;
  EXPECT_EQ(read(ready[0], &isFree, 1), 1);
  EXPECT_TRUE(isFree);
  EXPECT_FALSE(Files::ClaimFolder());
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  EXPECT_TRUE(Files::ClaimFolder());
}

// ---- The device

class Attentive : public Component {
 public:
  static inline std::string story;

 protected:
  void FocusChanged(bool has) override { story += has ? "focus " : "away "; }
  void Suspended(bool is) override { story += is ? "suspended " : "back "; }
  void Quitting() override { story += "quit "; }
};
REGISTER_COMPONENT(Attentive)

struct DeviceTest : testing::Test {
  World world;
  Device device;
  void WindowEvent(Uint8 what) {
    SDL_Event event{SDL_WINDOWEVENT};
    event.window.event = what;
    device.Take(event);
  }
};

TEST_F(DeviceTest, TellsOnlyRealChanges) {
  NewObject("A")->Add<Attentive>();
  Attentive::story.clear();
  for (Uint8 what : {SDL_WINDOWEVENT_FOCUS_GAINED, SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_LOST,
                     SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_GAINED})
    WindowEvent(what);
  device.Take({SDL_QUIT});
  device.Quit();
  EXPECT_EQ(Attentive::story, "away suspended back focus quit ");
  EXPECT_TRUE(device.IsQuitting());
}

TEST_F(DeviceTest, OpensOnlyWebAddresses) {
  LogCatcher log;
  TestBrowser& browser = Install(device.browser, new TestBrowser);
  for (const char* address : {"https://example.org/a?b=c", "http://example.org", "file:///etc/passwd", "--help",
                              "javascript:1", "https://a\n", "https://a b"})
    device.OpenWebAddress(address);
  EXPECT_EQ(browser.opened, (std::vector<std::string>{"https://example.org/a?b=c", "http://example.org"}));
  EXPECT_EQ(log.errors.size(), 5u);
}

TEST_F(DeviceTest, ADesktopsServicesRememberWhatTheyAreGiven) {
  EXPECT_EQ(device.gameService->ReadSavedGame("game").await_resume().status, GameService::Status::NotSignedIn);
  EXPECT_TRUE(device.gameService->SignIn().await_resume());
  EXPECT_EQ(device.gameService->ReadSavedGame("game").await_resume().bytes, "");
  device.gameService->WriteSavedGame("game", "bytes");
  EXPECT_EQ(device.gameService->ReadSavedGame("game").await_resume().bytes, "bytes");

  auto& service = dynamic_cast<DesktopGameService&>(*device.gameService);
  service.knownAchievements = {"first", "second"};
  service.ReportAchievement("second", 100);
  std::vector<GameService::Achievement> achievements = service.Achievements().await_resume();
  ASSERT_EQ(achievements.size(), 2u);
  EXPECT_FALSE(achievements[0].isComplete);
  EXPECT_TRUE(achievements[1].isComplete);

  Files::Write(Files::Folder() + "/service/achievements.json", std::string(5000, '['));
  EXPECT_FALSE(service.Achievements().await_resume()[1].isComplete) << "what can't be read counts as never written";
}

TEST_F(DeviceTest, ADesktopsServicesSayWhatTheyCouldNotKeep) {
  const std::string folder = Files::Folder();
  Files::SetFolder(folder + "/blocked");
  Files::Write(Files::Folder() + "/service", "a file where their folder should be");
  LogCatcher log;
  device.gameService->SignIn();
  EXPECT_EQ(device.gameService->ReadSavedGame("game").await_resume().status, GameService::Status::InternalError);
  EXPECT_EQ(device.gameService->WriteSavedGame("game", "bytes").await_resume(), GameService::Status::InternalError);
  EXPECT_FALSE(device.gameService->ReportAchievement("first", 100).await_resume());
  device.notifications->Schedule("daily", {});
  device.notifications->CancelAll();
  EXPECT_FALSE(log.errors.empty());
  Files::SetFolder(folder);
}

TEST(Program, MeasuresItsFrames) {
  App app("", App::Seen::NotAtAll);
  for (int i = 0; i < 3; ++i) app.Frame(1 / 60.0f);
  std::vector<FrameStatistics::Frame> latest = Device::Get().frameStatistics->Latest(2);
  ASSERT_EQ(latest.size(), 2u);
  EXPECT_GT(latest[0].cpu, 0);
  EXPECT_GT(latest[0].presented, latest[1].presented);
}

}  // namespace
