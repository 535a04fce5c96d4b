#pragma once
#include "engine/platform/Services.h"

// Services that answer when a test says so: at once, late, with a refusal, or never.
//   auto& service = Install(device.gameService, new TestGameService);
//   service.signIn.Complete(false);
class TestGameService : public GameService {
 public:
  bool hasNetwork = true, isSignedIn = false;
  Completion<bool> signIn;
  Completion<Status> open, write;
  Completion<SavedGame> read;
  Completion<std::vector<Achievement>> achievements;
  Completion<bool> report;
  std::vector<std::string> calls;  // "write BRNDL_Data", "report id 50"

  bool HasNetwork() const override { return hasNetwork; }
  Awaitable<bool> SignIn() override { return Note("sign in"), signIn.Done(); }
  bool IsSignedIn() const override { return isSignedIn; }
  Awaitable<Status> OpenSavedGame(std::string name) override { return Note("open " + name), open.Done(); }
  Awaitable<SavedGame> ReadSavedGame(std::string name) override { return Note("read " + name), read.Done(); }
  Awaitable<Status> WriteSavedGame(std::string name, std::string) override {
    return Note("write " + name), write.Done();
  }
  Awaitable<std::vector<Achievement>> Achievements() override { return Note("achievements"), achievements.Done(); }
  Awaitable<bool> ReportAchievement(std::string id, double percent) override {
    return Note("report " + id + " " + std::to_string(static_cast<int>(percent))), report.Done();
  }
  void ShowAchievements() override { Note("show achievements"); }

 private:
  void Note(std::string call) { calls.push_back(std::move(call)); }
};

class TestNotifications : public Notifications {
 public:
  Completion<Permission> permission;
  bool areAllowed = true;
  std::vector<Channel> channels;
  std::vector<Reminder> reminders;  // the scheduled ones
  int settingsOpened = 0;

  bool AreThere() const override { return true; }
  Awaitable<Permission> AskPermission() override { return permission.Done(); }
  bool AreAllowed() const override { return areAllowed; }
  void OpenSettings() override { ++settingsOpened; }
  void Register(const Channel& channel) override { channels.push_back(channel); }
  void Schedule(const std::string&, const Reminder& reminder) override { reminders.push_back(reminder); }
  void CancelAll() override { reminders.clear(); }
};

class TestReviewPrompt : public ReviewPrompt {
 public:
  Completion<std::string> request, show;
  Awaitable<std::string> Request() override { return request.Done(); }
  Awaitable<std::string> Show() override { return show.Done(); }
};

class TestBrowser : public Browser {
 public:
  std::vector<std::string> opened;
  bool Open(const std::string& address) override { return opened.push_back(address), true; }
};

class TestFrameStatistics : public FrameStatistics {
 public:
  std::vector<Frame> frames;  // the latest first
  bool knowsGpu = true;
  bool KnowsGpu() const override { return knowsGpu; }
  void Add(const Frame&) override {}
  std::vector<Frame> Latest(int count) const override {
    return {frames.begin(), frames.begin() + std::min(static_cast<std::size_t>(count), frames.size())};
  }
};

template <class Service, class Scripted> Scripted& Install(std::unique_ptr<Service>& place, Scripted* scripted) {
  place.reset(scripted);
  return *scripted;
}
