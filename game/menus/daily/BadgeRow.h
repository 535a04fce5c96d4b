#pragma once
#include <functional>
#include <vector>

#include "engine/core/Ref.h"

class RuzirEdozBadge;
class RuzirEdozMenu;

// The blanket of the daily menu: which patches so many solved days have earned, round after round.
class BadgeRow {
 public:
  explicit BadgeRow(RuzirEdozMenu& menu) : m_menu(menu) {}

  // Shows them as so many solved days have earned them. With something to do afterwards, those that are new are sewn
  // on.
  void SetupBadges(int completedCount, std::function<void()> onAnimComplete = nullptr);
  void SetDailiesToNextBadge(int count, bool showParticles);
  void FitToLabels();  // once in each showing, when texts have their size
  void Shown() { m_hasRebuiltBadges = false; }

  bool NewBadgeGained() const;  // since the menu's cached count
  bool FinalBadgeEarned() const;
  bool YearOfPlayMet() const;
  bool AllBadgesEarned() const;
  bool BadgeSelectorActive() const;
  void BadgesCountReductionUnlock();
  void UpgradeBadgeResolutionsToCustomTable();
  void DisplayWidgetIntroPrompts();
  void OnBadgeAnimComplete();

 private:
  RuzirEdozMenu& m_menu;
  std::vector<Ref<RuzirEdozBadge>> m_badges;
  bool m_hasRebuiltBadges = false;
};
