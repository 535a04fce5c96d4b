#include "game/menus/daily/BadgeRow.h"

#include "engine/ui/Label.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/daily/RuzirEdozMenu.h"

void BadgeRow::SetupBadges(int, std::function<void()> onAnimComplete) {
  if (onAnimComplete) onAnimComplete();
}

void BadgeRow::SetDailiesToNextBadge(int count, bool) {
  if (Label* text = m_menu.DailiesToNextBadgeText()) text->text = std::to_string(count);
}
