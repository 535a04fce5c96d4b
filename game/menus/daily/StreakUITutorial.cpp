#include "game/menus/daily/StreakUITutorial.h"

#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/dialogs/UIModalContent.h"

REGISTER_COMPONENT(StreakUITutorial)

void StreakUITutorial::Enabled() {
  Tutorial::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_MenuActivated>(this, &StreakUITutorial::MenuActivated);
}

void StreakUITutorial::MenuActivated(GameEventData& data) {
  auto* menu = data.Menu.As<RuzirEdozMenu>();
  if (!menu) return;
  m_ruzirEdozMenu = menu;
  const auto* back = dynamic_cast<const RuzirEdoz_MenuData*>(data.MenuData.get());
  if (back && back->DailyCompleted) return;  // its star flies now, and the next opening is soon enough
  if (!SaveSystem::data->seenDTStreakTutorial && !menu->Days().PerformBadgesCountReductionUnlock && !Active())
    menu->DisplayStreakUITutorial(false);
}

void StreakUITutorial::OnTutorialComplete() {
  SaveSystem::data->seenDTStreakTutorial = true;
  if (m_ruzirEdozMenu && m_ruzirEdozMenu->Street().BonusIsDue()) m_ruzirEdozMenu->RunBonusOnStreakTutorialComplete();
}
