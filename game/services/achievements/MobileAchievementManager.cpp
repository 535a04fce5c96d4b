/*
 * Keeps the local list of achievements in step with the game service of the platform. Created
 * gives the entries their ids, and Started waits for the save, works out targets and takes over
 * what the account reports. From then on game code calls the static methods, which find the one
 * manager in the world and pass through Report. Progress is held twice: as a whole percentage,
 * which the service knows, and as a local count from which the next percentage is worked out.
 */
#include "game/services/achievements/MobileAchievementManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/DesktopServices.h"
#include "engine/platform/Device.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/dialogs/UIModalContent.h"

REGISTER_COMPONENT(MobileAchievementManager)

static GameService& Service() { return *Device::Get().gameService; }

MobileAchievementManager* MobileAchievementManager::Instance() { return World::TheOne<MobileAchievementManager>(); }

AchievementData* MobileAchievementManager::Find(Achievement achievement) {
  const auto found = std::ranges::find(localAchievements, achievement, &AchievementData::m_eAchievementID);
  return found == localAchievements.end() ? nullptr : &*found;
}

bool MobileAchievementManager::IsSignedIn() {
  const bool isSignedIn = Service().IsSignedIn();
  // The exchange is only reached while nobody is signed in, and lets the message through once,
  // though this is asked at every report.
  if (!isSignedIn && !std::exchange(m_hasToldThatNobodyIsSignedIn, true))
    LogInfo("User is not authenticated, cannot access achievements.");
  return isSignedIn;
}

// ---- The start

void MobileAchievementManager::Created() {
  std::vector<std::string> ids;
  // The ids are derived from the enum, whatever the settings hold. They must be there before
  // StandUpAchievements, which matches the answers of the service by them.
  for (AchievementData& data : localAchievements)
    ids.push_back(data.androidAchievementID = WordFor(data.m_eAchievementID));
  auto* desktop = dynamic_cast<DesktopGameService*>(&Service());
  if (!desktop) return;  // any other service has been told by its maker
  desktop->knownAchievements = std::move(ids);
  desktop->achievementsScreen = {this, [this] { achievementsScreen->Show(); }};
}

void MobileAchievementManager::Started() {
  // A second manager, as when another scene brings one along, removes its whole object and leaves
  // the first with its progress.
  if (Instance() != this) return DestroyAtFrameEnd(&object());
  StandUpAchievements();
}

Task<> MobileAchievementManager::StandUpAchievements() {
  // The levels and the daily count are only read once the save has been loaded.
  co_await SaveSystem::DataLoaded();
  const LevelList& house = TheGame().levelManager->LevelInterfaces;
  const auto canBeSkipped = [](const LevelInterface* level) { return level && level->SolutionCount > 0; };
  // The target follows the number of levels that have a solution: with 30 levels, 2 of them
  // without any, it is 28. It must be set before TakeOver, which turns percentages into counts by
  // it.
  for (AchievementData& data : localAchievements)
    if (data.m_mobileStatTrackingID == TrackingValue::CAMPAIGN_SKIPPED_TRACKING)
      data.mobileAchievementTarget = static_cast<int>(std::ranges::count_if(house, canBeSkipped));
  if (!IsSignedIn()) co_return;
  const std::vector<GameService::Achievement> remote = co_await Service().Achievements();
  if (remote.empty()) LogWarning("No achievements found.");
  for (const GameService::Achievement& achievement : remote) {
    LogInfo("Achievement ID: " + achievement.id +
            ", Progress: " + std::to_string(static_cast<int>(achievement.percent)) + "%");
    const auto data = std::ranges::find(localAchievements, achievement.id, &AchievementData::androidAchievementID);
    if (data != localAchievements.end()) TakeOver(*data, achievement);
    else LogWarning("Remote achievement does not have a local match: " + achievement.id);
  }
}

void MobileAchievementManager::TakeOver(AchievementData& data, const GameService::Achievement& remote) {
  data.m_bAchieved = remote.isComplete;
  data.m_isTracked = data.m_mobileStatTrackingID != TrackingValue::NO_TRACKING;
  data.mobileAchievementProgress = static_cast<int>(remote.percent);
  data.mobileAchievementProgressLocal =
      data.m_mobileStatTrackingID == TrackingValue::DAILY_RUVA_COMPLETE_TRACKING  // which the save counts, too
          ? GameManager::Instance()->RuzirEdozCompleteCount()
          : GetProgressFromRemoteAchievementPercentage(data.mobileAchievementProgress, data.mobileAchievementTarget);
}

// ---- What has been achieved

bool MobileAchievementManager::IsAchieved(Achievement achievement) {
  MobileAchievementManager* manager = Instance();
  // Without a manager or an entry the answer is no, so a checker will rather watch in vain than
  // miss a feat.
  const AchievementData* data = manager ? manager->Find(achievement) : nullptr;
  return data && data->m_bAchieved;
}

void MobileAchievementManager::SetAchievementMet(Achievement achievement) {
  if (MobileAchievementManager* manager = Instance()) manager->Report(achievement, 100);
}

void MobileAchievementManager::IncrementTrackingAchievement(TrackingValue target, int incrementValue) {
  MobileAchievementManager* manager = Instance();
  if (!manager || !manager->IsSignedIn()) return;
  for (AchievementData& data : manager->localAchievements) {
    if (data.m_mobileStatTrackingID != target || !data.m_isTracked) continue;
    int& count = data.mobileAchievementProgressLocal;
    // A streak comes as its present length and replaces the count, so it can also fall; anything
    // else is added up.
    count = target == TrackingValue::DAILY_RUVA_STREAK_TRACKING ? incrementValue : count + incrementValue;
    const int percentage = ConvertLocalProgressToAchievementPercentage(count, data.mobileAchievementTarget);
    // Only a higher whole percentage is sent. With a target of 365, a count of 4 gives 1 and is
    // reported, 5 to 7 still give 1 and are not, and 8 gives 2.
    if (percentage > data.mobileAchievementProgress) manager->Report(data.m_eAchievementID, percentage);
  }
}

Task<> MobileAchievementManager::Report(Achievement achievement, int percentage) {
  AchievementData* data = Find(achievement);
  if (!data || data->m_bAchieved || !IsSignedIn()) co_return;
  const std::string& id = data->androidAchievementID;
  // Written before the wait, so that increments arriving meanwhile compare with this percentage
  // and don't send it again. Both data and id point into localAchievements, which must not be
  // resized until the answer is there.
  data->mobileAchievementProgress = percentage;
  const bool isTaken = co_await Service().ReportAchievement(id, percentage);
  if (isTaken) {
    LogInfo(id + " Updated with a value of " + std::to_string(percentage));
    // Only what the service has taken counts as achieved; after a failure SetAchievementMet can
    // still send it again.
    data->m_bAchieved |= percentage == 100;
  } else {
    LogError(id + " failed to updated with a value of " + std::to_string(percentage));
  }
}

int MobileAchievementManager::ConvertLocalProgressToAchievementPercentage(int numerator, int denominator) {
  // Multiplied in 64 bits, as 100 times a large count could overflow an int. It rounds down: 1 of
  // 3 is 33, and 5 of 4 is held at 100. A target of zero gives no progress.
  return denominator > 0 ? std::min(100, static_cast<int>(100LL * numerator / denominator)) : 0;
}

int MobileAchievementManager::GetProgressFromRemoteAchievementPercentage(int percentage, int maxValue) {
  // Rounds up to undo the rounding down above: 33% of 3 is (99 + 99) / 100 = 1, where plain
  // division would give 0.
  return (percentage * maxValue + 99) / 100;
}
