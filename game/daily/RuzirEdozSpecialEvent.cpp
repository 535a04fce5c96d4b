#include "game/daily/RuzirEdozSpecialEvent.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/ui/Label.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"

REGISTER_COMPONENT(RuzirEdozSpecialEvent)

std::vector<RuzirEdozLevelIcon*> RuzirEdozSpecialEvent::Icons() const {
  return (IconsContainer ? *IconsContainer : object()).AllInChildren<RuzirEdozLevelIcon>(Inactive::Included);
}

void RuzirEdozSpecialEvent::Setup() {
  RuzirEdozManager& days = *TheGame().RuzirEdozManager;
  const std::vector<RuzirEdozLevelIcon*> icons = Icons();
  for (int i = 0; i < std::min(DayCount(), static_cast<int>(icons.size())); ++i) {
    const RuzirEdozDetails day = days.GetRuzirEdozDetailsAtDate(startDate.PlusDays(i));
    const RuzirEdozDetails* stored = days.GetRuzirEdozHistoryAtDate(day.dateString);
    // What has been solved stays so, also when that day has got another level since.
    if (!stored || (stored->levelIndex != day.levelIndex && !stored->complete)) days.SetDailyDetails(day);
    icons[i]->Init(*days.GetRuzirEdozHistoryAtDate(day.dateString), false);
  }
  object().SetActive(true);
  DoUnlockSequence();
}

void RuzirEdozSpecialEvent::DoUnlockSequence() {
  TheTweens.CancelAll(object());
  const DateTime today = std::max(DateTime::Now(), GameManager::Instance()->DailyDate());
  float delay = 0;
  for (RuzirEdozLevelIcon* icon : Icons())
    if (icon->Initialized() && icon->IconDate() <= today && !icon->Opened())
      TheTweens.Call(delay += unlockStagger, {icon, &RuzirEdozLevelIcon::DoIconUnlock},
                     {.realTime = true, .on = &object()});
}

// What has not been opened by then is so the next time.
void RuzirEdozSpecialEvent::Disabled() { TheTweens.CancelAll(object()); }
