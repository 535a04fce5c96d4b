#include "game/menus/daily/BadgeRow.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/menus/daily/BadgeResolverWidget.h"
#include "game/menus/daily/BadgeSelectorWidget.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/daily/Sparks.h"
#include "game/menus/widgets/ToggleableImage.h"

using Prompt = RuzirEdozMenu::QueuedDTPrompt;

static int Size(const auto& list) { return static_cast<int>(list.size()); }

// ---- What has been earned

BadgeRounds BadgeRow::Rounds() const {
  BadgeRounds rounds{
      {}, m_menu.BadgeSelectorThreshold, m_menu.CachedCompletionCount(), m_menu.Days().DailyCompleteCount()};
  for (const RuzirEdozMenu::BadgeDetails& badge : m_menu.Badges) rounds.thresholds.push_back(badge.dailyCompleteCount);
  return rounds;
}

bool BadgeRow::NewBadgeGained() const {
  const BadgeRounds rounds = Rounds();
  return !BadgeSelectorActive() &&
         rounds.GetBadgeCountForCompletions(rounds.before) < rounds.GetBadgeCountForCompletions(rounds.now);
}

bool BadgeRow::AllBadgesEarned() const {
  return std::ranges::all_of(m_badges, [](const auto& badge) { return badge->IsUnlocked(); });
}

bool BadgeRow::BadgeResolverActive() const {
  return m_menu.BadgeResolver && AllBadgesEarned() && Rounds().GetNumYearsPlayed() == 0;
}

bool BadgeRow::BadgeSelectorActive() const {
  return m_menu.BadgeSelector && Rounds().GetNumYearsPlayed() > 0 && SaveSystem::data->seenDTSelectorPrompt;
}

// What now takes fewer days stays hidden until it is sewn on.
bool BadgeRow::BadgeIsUnlocked(int completedCount, int badge) const {
  const bool isEarlier = m_menu.Days().PerformBadgesCountReductionUnlock && badge < Size(m_menu.PREV_BADGES_COUNTS);
  return completedCount >= (isEarlier ? m_menu.PREV_BADGES_COUNTS[badge] : m_menu.Badges[badge].dailyCompleteCount);
}

// ---- The row

void BadgeRow::PrepareDetails() {
  if (m_menu.Badges.empty() || m_menu.Badges.front().badgeIndex >= 0) return;
  const std::vector<RuzirEdozMenu::BadgeDetails> own = m_menu.Badges;
  for (int i = 0; i < Size(own); ++i) {
    RuzirEdozMenu::BadgeDetails& details = m_menu.Badges[i];
    details.badgeIndex = i;
    details.ownIcons = Size(details.iconImages);
    for (int next = i + 1; next < i + Size(own); ++next)
      std::ranges::copy(own[next % Size(own)].iconImages, std::back_inserter(details.iconImages));
  }
}

void BadgeRow::MakeBadges() {
  PrepareDetails();
  SceneObject& row = m_menu.BadgesContainer->object();
  for (SceneObject* old : std::vector(row.Children())) DestroyAtFrameEnd(old);
  for (int i = 0; i < Size(m_menu.Badges); ++i) {
    SceneObject* badge = Instantiate(*m_menu.BadgePrefab, &row);
    badge->name += " " + std::to_string(i);
    m_badges.push_back(badge->Get<RuzirEdozBadge>());
  }
}

// It stands before the first badge that is only due after it.
void BadgeRow::PlaceSelectorIndicator() {
  if (m_badgeSelectorIndicator) DestroyNow(m_badgeSelectorIndicator);
  const BadgeRounds rounds = Rounds();
  if (!m_menu.BadgeSelector || !m_menu.BadgeSelector->BadgeSelectorIndicator || BadgeSelectorActive()) return;
  if (rounds.BadgeRound() != rounds.MaxBadgeRound()) return;
  int before = 0;
  while (before < Size(m_badges) && rounds.GetBadgeDTCompletionCountForRound(before) <= rounds.selectorThreshold)
    ++before;
  if (before == Size(m_badges)) return;
  SceneObject* sign = Instantiate(*m_menu.BadgeSelector->BadgeSelectorIndicator, &m_menu.BadgesContainer->object());
  sign->SetSiblingIndex(before);
  if (auto* text = sign->GetInChildren<Label>(Inactive::Included))
    text->text = std::to_string(rounds.selectorThreshold);
  m_badgeSelectorIndicator = sign;
}

// They come after the street's next window.
float BadgeRow::RevealDelay() const {
  const bool isStreetDone = m_menu.Days().StreakComplete() || m_menu.StreakTrackDays.empty();
  return isStreetDone ? 0 : m_menu.StreakTrackDays.front()->onGrowSpeed;
}

void BadgeRow::SetupBadges(int completedCount, std::function<void()> onAnimComplete) {
  if (!m_menu.BadgesContainer || !m_menu.BadgePrefab) return onAnimComplete ? onAnimComplete() : void();
  if (m_badges.empty()) MakeBadges();
  PlaceSelectorIndicator();

  const BadgeRounds rounds = Rounds();
  std::vector<int> isNew;
  if (onAnimComplete && NewBadgeGained())
    for (const BadgeRounds::Gain& gain : rounds.GetGainedBadges())
      if (!m_badges[gain.badge]->IsUnlocked()) isNew.push_back(gain.badge);

  const float scale = m_badgeSelectorIndicator ? m_menu.BadgeSelector->BadgesScaleWhenIndicatorPresent : 1;
  if (m_badgeSelectorIndicator) m_badgeSelectorIndicator->SetLocalScale({scale, scale, 1});
  for (int i = 0; i < Size(m_badges); ++i) {
    RuzirEdozBadge& badge = *m_badges[i];
    const int threshold = rounds.GetBadgeDTCompletionCountForRound(i);
    const bool isNumbered = threshold <= rounds.selectorThreshold && !BadgeSelectorActive();
    const bool isRevealed = Helpers::Contains(isNew, i), isLast = isRevealed && i == isNew.back();
    badge.Init(m_menu.Badges[i], isNumbered ? std::to_string(threshold) : "", BadgeIsUnlocked(completedCount, i),
               isRevealed, RevealDelay(), isLast ? onAnimComplete : nullptr);
    ShowIcon(badge);
    badge.object().SetLocalScale({scale, scale, 1});
  }
  if (m_menu.BadgeSelector) m_menu.BadgeSelector->SetupBadgeButtons();
  if (onAnimComplete && isNew.empty()) onAnimComplete();
}

void BadgeRow::ShowIcon(RuzirEdozBadge& badge) const {
  const RuzirEdozManager& days = m_menu.Days();
  const int index = badge.BadgeIndex();
  if (days.BadgesResolutionUpgraded()) badge.SetBadgeIconBySpriteIndex(days.GetCustomBadgeValue(index));
  else badge.SetBadgeIconBySeed(BadgeSeed(SaveSystem::data->guid, days.GetBadgesResolutionValue(index)));
}

void BadgeRow::ShowAlsoOn(const SceneObject& blanket) {
  PrepareDetails();
  const std::vector<RuzirEdozBadge*> badges = blanket.AllInChildren<RuzirEdozBadge>(Inactive::Included);
  for (int i = 0; i < std::min(Size(badges), Size(m_menu.Badges)); ++i) {
    const bool isUnlocked = BadgeIsUnlocked(m_menu.Days().DailyCompleteCount(), i);
    badges[i]->Init(m_menu.Badges[i], "", isUnlocked);
    ShowIcon(*badges[i]);
    badges[i]->object().SetActive(isUnlocked);
  }
}

void BadgeRow::SetDailiesToNextBadge(int count, bool showParticles) {
  Label* counter = m_menu.DailiesToNextBadgeText();
  if (!counter) return;
  const bool isAllThere = BadgeSelectorActive() || m_menu.QueuedPrompt() == Prompt::Selector;
  counter->text = std::to_string(isAllThere ? 0 : Rounds().DailiesToNextBadge(count));
  if (!isAllThere) ShowSparks(counter->object(), showParticles);
}

// ---- Once for saves from earlier versions

void BadgeRow::BadgesCountReductionUnlock() {
  if (m_menu.Days().RequiresBadgesResolution && m_menu.BadgeResolver) return;  // which comes first, and goes on to it
  const int solved = m_menu.Days().DailyCompleteCount();
  std::vector<int> due;
  for (int i = 0; i < std::min(Size(m_badges), Size(m_menu.PREV_BADGES_COUNTS)); ++i)
    if (solved >= m_menu.Badges[i].dailyCompleteCount && solved < m_menu.PREV_BADGES_COUNTS[i]) due.push_back(i);
  if (due.empty()) return UnlockNext({});
  HideWayOut(true);
  TheTweens.Call(1.5f, {&m_menu, [this, due] { UnlockNext(due); }}, {.realTime = true, .on = &m_menu.object()});
}

void BadgeRow::HideWayOut(bool isHidden) {
  m_menu.HoldUser(isHidden);
  if (m_menu.closeButton) m_menu.closeButton->object().SetActive(!isHidden);
}

void BadgeRow::UnlockNext(std::vector<int> badges) {
  if (!badges.empty()) {
    const int next = badges.front();
    badges.erase(badges.begin());
    RuzirEdozBadge& badge = *m_badges[next];
    const std::string label = std::to_string(Rounds().GetBadgeDTCompletionCountForRound(next));
    return badge.Init(m_menu.Badges[next], label, true, true, 0, [this, badges] { UnlockNext(badges); });
  }
  m_menu.Days().BadgesCountReductionResolved();
  HideWayOut(false);
  m_menu.SetInteractive(true);
  if (!SaveSystem::data->seenDTStreakTutorial) m_menu.DisplayStreakUITutorial(false);
}

void BadgeRow::UpgradeBadgeResolutionsToCustomTable() {
  std::vector<int> icons;
  for (int i = 0; i < Size(m_badges); ++i) {
    const int seed = BadgeSeed(SaveSystem::data->guid, m_menu.Days().GetBadgesResolutionValue(i));
    icons.push_back(m_badges[i]->GetBadgeSpriteIndexBySeed(seed));
  }
  m_menu.Days().CompleteBadgesResolutionsToCustomTable(std::move(icons));
}

// ---- What there is to be told

void BadgeRow::Release() {
  m_menu.ClearQueuedPrompts();
  m_menu.SetInteractive(true);
}

void BadgeRow::DisplayWidgetIntroPrompts() {
  const SaveData& save = *SaveSystem::data;
  if (BadgeResolverActive() && !save.seenDTAllBadgesEarnedPrompt) {
    m_menu.HoldUser(true);
    m_menu.BadgeResolver->ShowAllBadgesEarnedPrompt();
  } else if (m_menu.BadgeSelector && Rounds().GetNumYearsPlayed() > 0 && !save.seenDTSelectorPrompt) {
    m_menu.HoldUser(true);
    m_menu.BadgeSelector->ShowBadgeSelectorPrompt();
  } else if (m_menu.BadgeResolver && save.seenDTAllBadgesEarnedPrompt &&
             !m_menu.Days().PerformBadgesCountReductionUnlock && !BadgesToChoose().empty()) {
    m_menu.HoldUser(true);  // the game was left before the player had chosen
    TheTweens.Call(m_menu.BadgeResolver->BadgeResolverDelay, {&m_menu, [this] { DoBadgesResolution(); }},
                   {.realTime = true, .on = &m_menu.object()});
  }
}

std::vector<BadgeRounds::Gain> BadgeRow::BadgesToChoose() const {
  if (BadgeSelectorActive() || m_menu.Days().RequiresBadgesResolution) return {};
  BadgeRounds rounds = Rounds();
  rounds.before = m_menu.Days().BadgesChosenCount();
  std::vector<BadgeRounds::Gain> gained = rounds.GetGainedBadges();
  std::erase_if(gained, [](const BadgeRounds::Gain& gain) { return gain.round == 0; });
  return gained;
}

void BadgeRow::OnBadgeAnimComplete() {
  if (!m_menu.object().IsActive()) return m_menu.ClearQueuedPrompts();
  const bool isAskedAgain = AllBadgesEarned() && NewBadgeGained() && SaveSystem::data->seenDTAllBadgesEarnedPrompt;
  m_menu.HoldUser(true);
  if (isAskedAgain) return DoBadgesResolution();
  const Prompt prompt = m_menu.QueuedPrompt();
  if (prompt == Prompt::Resolver && m_menu.BadgeResolver) m_menu.BadgeResolver->ShowAllBadgesEarnedPrompt();
  else if (prompt == Prompt::Selector && m_menu.BadgeSelector) m_menu.BadgeSelector->ShowBadgeSelectorPrompt();
  else if (prompt == Prompt::Anniversary && m_menu.BadgeSelector) m_menu.BadgeSelector->ShowAnniversaryPrompt();
  else Release();
}

void BadgeRow::DoBadgesResolution() {
  if (m_menu.BadgeResolver) m_menu.BadgeResolver->Resolve(BadgesToChoose());
  else Release();
}

void BadgeRow::OnConfirmAllBadgesEarnedPrompt() {
  SaveSystem::data->seenDTAllBadgesEarnedPrompt = true;
  const int round = Rounds().MaxBadgeCompletionCount();
  const bool isFirstTime = m_menu.CachedCompletionCount() < round;
  m_menu.ClearQueuedPrompts();
  m_menu.SetCachedCompletionCount(round);
  SetupBadges(m_menu.Days().DailyCompleteCount());
  if (isFirstTime) m_menu.BadgeResolver->CompleteResolution();
  else DoBadgesResolution();
}

void BadgeRow::BadgeSelectorIntroCompleted() {
  SaveSystem::data->seenDTSelectorPrompt = true;
  BadgeResolved();
}

void BadgeRow::BadgeResolved() {
  m_menu.ClearQueuedPrompts();
  SetupBadges(m_menu.Days().DailyCompleteCount());
}
