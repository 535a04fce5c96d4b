#pragma once
#include <string>
#include <vector>

#include "engine/core/Settings.h"
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"
#include "engine/maths/DateTime.h"

// What the platform offers the game beside screen, sound and input. An answer may come late, or never: whoever awaits
// one sets a limit, as InTime does.

// The player's account with the platform: saved games in the cloud, and achievements.
class GameService {
 public:
  INNER_ENUM(Status, Success, NotSignedIn, Timeout, InternalError)
  struct SavedGame {
    Status status = Status::Success;
    std::string bytes;  // none when nothing was ever stored
  };
  struct Achievement {
    std::string id;
    double percent = 0;
    bool isComplete = false;
  };

  virtual ~GameService() = default;
  virtual bool HasNetwork() const = 0;
  virtual Awaitable<bool> SignIn() = 0;
  virtual bool IsSignedIn() const = 0;

  virtual Awaitable<Status> OpenSavedGame(std::string name) = 0;  // to be done before the other two
  virtual Awaitable<SavedGame> ReadSavedGame(std::string name) = 0;
  virtual Awaitable<Status> WriteSavedGame(std::string name, std::string bytes) = 0;

  virtual Awaitable<std::vector<Achievement>> Achievements() = 0;  // all that the service knows
  virtual Awaitable<bool> ReportAchievement(std::string id, double percent) = 0;
  virtual void ShowAchievements() = 0;
};

// Reminders that the device shows while the game is not running.
class Notifications {
 public:
  INNER_ENUM(Permission, Granted, Denied, DeniedForGood)
  struct Channel {
    std::string id, name, description;
    int importance = 3;
  };
  struct Reminder {
    std::string title, text, smallIcon, largeIcon;
    DateTime when;
  };

  virtual ~Notifications() = default;
  virtual bool AreThere() const = 0;  // this kind of device has any
  virtual Awaitable<Permission> AskPermission() = 0;
  virtual bool AreAllowed() const = 0;
  virtual void OpenSettings() = 0;  // the system's own, for this game
  virtual void Register(const Channel& channel) = 0;
  virtual void Schedule(const std::string& channelId, const Reminder& reminder) = 0;
  virtual void CancelAll() = 0;
};

// Asks the player to rate the game. Both steps answer with the name of what went wrong; empty is fine.
class ReviewPrompt {
 public:
  virtual ~ReviewPrompt() = default;
  virtual Awaitable<std::string> Request() = 0;
  virtual Awaitable<std::string> Show() = 0;
};

class Browser {
 public:
  virtual ~Browser() = default;
  virtual bool Open(const std::string& address) = 0;
};

// How long the latest frames took, for a picture that gets coarser on a slow device.
class FrameStatistics {
 public:
  struct Frame {
    float cpu = 0, gpu = 0;               // milliseconds of work; gpu is 0 where it can't be measured
    double presented = 0, completed = 0;  // seconds
  };
  virtual ~FrameStatistics() = default;
  virtual bool KnowsGpu() const = 0;
  virtual void Add(const Frame& frame) = 0;                // by the program's loop
  virtual std::vector<Frame> Latest(int count) const = 0;  // the latest first
};

// An answer that is there already.
template <class T> Awaitable<T> Answered(T value) {
  Completion<T> completion;
  completion.Complete(std::move(value));
  return completion.Done();
}

// Nothing when there is no answer after so many seconds of real time.
template <class T> Awaitable<std::optional<T>> InTime(Awaitable<T> answer, float seconds) {
  auto first = std::make_shared<Completion<std::optional<T>>>();
  PassOn(answer, first);
  TheTweens.Call(seconds, {nobody, [first] { first->Complete(std::nullopt); }}, {.realTime = true});
  return first->Done();
}
template <class T> Task<> PassOn(Awaitable<T> answer, std::shared_ptr<Completion<std::optional<T>>> to) {
  to->Complete(co_await answer);
}
