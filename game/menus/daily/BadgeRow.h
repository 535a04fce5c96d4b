#pragma once
#include <functional>
#include <vector>

#include "engine/core/Ref.h"
#include "game/menus/daily/BadgeRounds.h"

class RuzirEdozBadge;
class RuzirEdozMenu;
class SceneObject;

// The blanket of the daily menu: which patches so many solved days have earned, round after round, and what there is to
// be told about them. Whatever is told ends with the player free, and so does what can't be shown.
class BadgeRow {
 public:
  explicit BadgeRow(RuzirEdozMenu& menu) : m_menu(menu) {}

  // Shows them as so many solved days have earned them. With something to do afterwards, those that are new are sewn
  // on.
  void SetupBadges(int completedCount, std::function<void()> onAnimComplete = nullptr);
  void ShowAlsoOn(const SceneObject& blanket);  // a small one, whose badges lie in the same order
  void SetDailiesToNextBadge(int count, bool showParticles);

  BadgeRounds Rounds() const;   // as the player has them now
  bool NewBadgeGained() const;  // since the menu's cached count
  bool FinalBadgeEarned() const { return Rounds().FinalBadgeEarned(); }
  bool YearOfPlayMet() const { return Rounds().YearOfPlayMet(); }
  bool AllBadgesEarned() const;
  bool BadgeResolverActive() const;  // a badge that is earned again is offered another icon
  bool BadgeSelectorActive() const;  // each may get any of its icons, at any time
  bool BadgeIsUnlocked(int completedCount, int badge) const;
  const std::vector<Ref<RuzirEdozBadge>>& Badges() const { return m_badges; }

  // ---- Once for saves from earlier versions
  void BadgesCountReductionUnlock();  // sews on what now takes fewer days
  void UpgradeBadgeResolutionsToCustomTable();

  // ---- What there is to be told
  void DisplayWidgetIntroPrompts();       // on an opening
  void OnBadgeAnimComplete();             // on a return from a solved day
  void OnConfirmAllBadgesEarnedPrompt();  // these are the player's answers
  void BadgeSelectorIntroCompleted();
  void BadgeResolved();
  void Release();  // the player, whom it held

 private:
  void PrepareDetails();
  void MakeBadges();
  void ShowIcon(RuzirEdozBadge& badge) const;  // the chosen one
  void PlaceSelectorIndicator();
  float RevealDelay() const;
  void HideWayOut(bool isHidden);
  void UnlockNext(std::vector<int> badges);
  std::vector<BadgeRounds::Gain> BadgesToChoose() const;  // earned again, and still with the icon of the round before
  void DoBadgesResolution();                              // offers an icon for each that has been earned again

  RuzirEdozMenu& m_menu;
  std::vector<Ref<RuzirEdozBadge>> m_badges;
  Ref<SceneObject> m_badgeSelectorIndicator;  // where the first year ends, in its last round
};
