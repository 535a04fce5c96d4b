#pragma once
#include <set>

#include "engine/platform/Device.h"
#include "game/services/achievements/MobileAchievementManager.h"
#include "tests/Player.h"
#include "tests/TestServices.h"

// The account of a player who signs in as it is made, in the middle of the game. Nothing has been achieved yet, but for
// what the test says, in percent.
class Account {
 public:
  using Names = std::set<std::string>;

  explicit Account(const std::map<std::string, double>& percents = {}) {
    m_service.isSignedIn = true;
    m_service.report.Complete(true);
    m_service.open.Complete(GameService::Status::Success);
    m_service.read.Complete(GameService::SavedGame());
    m_service.write.Complete(GameService::Status::Success);
    auto& manager = *World::TheOne<MobileAchievementManager>();
    std::vector<GameService::Achievement> known;
    for (const AchievementData& data : manager.localAchievements) {
      const std::string& id = data.androidAchievementID;
      const double percent = percents.contains(id) ? percents.at(id) : 0;
      known.push_back({id, percent, percent >= 100});
    }
    m_service.achievements.Complete(known);
    manager.StandUpAchievements();
  }

  Names Earned() const {  // since then
    Names earned;
    for (const std::string& call : m_service.calls)
      if (call.starts_with("report ") && call.ends_with(" 100")) earned.insert(call.substr(7, call.size() - 11));
    return earned;
  }
  const std::vector<std::string>& Calls() const { return m_service.calls; }

 private:
  TestGameService& m_service = Install(Device::Get().gameService, new TestGameService);
};
