#include "game/services/achievements/AchievementList.h"

#include <algorithm>

#include "engine/content/Texts.h"
#include "engine/maths/StableSort.h"
#include "engine/platform/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/helpers/Localisation.h"

REGISTER_COMPONENT(AchievementEntry)
REGISTER_COMPONENT(AchievementList)

void AchievementEntry::Show(const GameService::Achievement& achievement) {
  const auto text = [&](const char* kind) {
    return Texts::Get().Find("Achievements", achievement.id + kind).value_or(achievement.id);
  };
  title->text = text("");
  description->text = text("_text");
  rosette->SetActive(achievement.isComplete);
  progress->SetActive(achievement.percent > 0 && !achievement.isComplete);
  progressFill->fillAmount = static_cast<float>(achievement.percent / 100);
  progressLabel->text =
      Helpers::Replaced(progressLabel->text, "{0}", std::to_string(static_cast<int>(achievement.percent)));
}

Task<> AchievementList::Fill() {
  std::vector<GameService::Achievement> all = co_await Device::Get().gameService->Achievements();
  StableSort(all, [](const auto& a, const auto& b) { return a.isComplete > b.isComplete; });
  count->text = std::to_string(std::ranges::count_if(all, &GameService::Achievement::isComplete)) + "/" +
                std::to_string(all.size());
  for (const GameService::Achievement& each : all) Instantiate(*entry, &object())->Need<AchievementEntry>().Show(each);
}
