#pragma once
#include <json/json.h>

#include <deque>

#include "engine/core/Callback.h"
#include "engine/platform/Services.h"

// The services of a computer without any: they keep what they are given in files in the folder "service" beside the
// save.

class DesktopGameService : public GameService {
 public:
  std::vector<std::string> knownAchievements;  // the ids that a real service would have been told by its maker
  Callback<> achievementsScreen;               // which a real one brings along

  bool HasNetwork() const override { return true; }
  Awaitable<bool> SignIn() override;
  bool IsSignedIn() const override { return m_isSignedIn; }
  Awaitable<Status> OpenSavedGame(std::string name) override;
  Awaitable<SavedGame> ReadSavedGame(std::string name) override;
  Awaitable<Status> WriteSavedGame(std::string name, std::string bytes) override;
  Awaitable<std::vector<Achievement>> Achievements() override;
  Awaitable<bool> ReportAchievement(std::string id, double percent) override;
  void ShowAchievements() override { achievementsScreen(); }

 private:
  bool m_isSignedIn = false;
};

// Nobody shows what is kept here while the game is closed.
class DesktopNotifications : public Notifications {
 public:
  bool AreThere() const override { return false; }
  Awaitable<Permission> AskPermission() override { return Answered(Permission::Denied); }
  bool AreAllowed() const override { return false; }
  void OpenSettings() override {}
  void Register(const Channel&) override {}
  void Schedule(const std::string& channelId, const Reminder& reminder) override;
  void CancelAll() override;
};

class DesktopReviewPrompt : public ReviewPrompt {
 public:
  Awaitable<std::string> Request() override { return Answered(std::string("unavailable")); }
  Awaitable<std::string> Show() override { return Answered(std::string("unavailable")); }
};

class DesktopBrowser : public Browser {
 public:
  bool Open(const std::string& address) override;
};

class DesktopFrameStatistics : public FrameStatistics {
 public:
  bool KnowsGpu() const override;
  void Add(const Frame& frame) override;
  std::vector<Frame> Latest(int count) const override;

 private:
  std::deque<Frame> m_frames;
};
