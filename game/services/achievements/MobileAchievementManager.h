#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/platform/Services.h"
#include "game/services/achievements/AchievementData.h"

class UIModalContent;

// Tells the player's account what has been achieved. How far each achievement is stands there alone, in whole percent,
// and is asked for at the start: what is done while nobody is signed in counts for none.
class MobileAchievementManager : public Component {
 public:
  static constexpr int startOrder = -10;

  std::vector<AchievementData> localAchievements;  // all that there are
  Ref<UIModalContent> achievementsScreen;          // for an account whose service has none of its own
  SETTINGS(Component, localAchievements, achievementsScreen)

  static bool IsAchieved(Achievement achievement);         // as far as the account has said
  static void SetAchievementMet(Achievement achievement);  // nothing happens when it was before
  // So many more, or for a streak: so many now.
  static void IncrementTrackingAchievement(TrackingValue target, int incrementValue);

  Task<> StandUpAchievements();  // what the account knows counts from now on

  static int ConvertLocalProgressToAchievementPercentage(int numerator, int denominator);
  // The least count that has this percentage, so that a small beginning isn't lost.
  static int GetProgressFromRemoteAchievementPercentage(int percentage, int maxValue);

 protected:
  void Created() override;
  void Started() override;

 private:
  static MobileAchievementManager* Instance();
  AchievementData* Find(Achievement achievement);
  bool IsSignedIn();
  void TakeOver(AchievementData& data, const GameService::Achievement& remote);
  Task<> Report(Achievement achievement, int percentage);

  bool m_hasToldThatNobodyIsSignedIn = false;
};
