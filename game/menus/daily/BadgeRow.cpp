#include "game/menus/daily/BadgeRow.h"

#include "engine/ui/Label.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/daily/RuzirEdozMenu.h"

void BadgeRow::SetupBadges(int, std::function<void()> onAnimComplete) {
  if (onAnimComplete) onAnimComplete();
}

void BadgeRow::SetDailiesToNextBadge(int count, bool) {
  if (Label* text = m_menu.DailiesToNextBadgeText()) text->text = std::to_string(count);
}

// What it has to tell is still to come.
bool BadgeRow::NewBadgeGained() const { return false; }
bool BadgeRow::FinalBadgeEarned() const { return false; }
bool BadgeRow::YearOfPlayMet() const { return false; }
bool BadgeRow::BadgeSelectorActive() const { return false; }
void BadgeRow::BadgesCountReductionUnlock() { m_menu.Days().BadgesCountReductionResolved(); }
void BadgeRow::UpgradeBadgeResolutionsToCustomTable() {}
void BadgeRow::DisplayWidgetIntroPrompts() {}
void BadgeRow::FitToLabels() {}
void BadgeRow::OnBadgeAnimComplete() {
  m_menu.ClearQueuedPrompts();
  m_menu.SetInteractive(true);
}
