#include "game/menus/daily/BadgeResolverWidget.h"

#include "engine/core/Log.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Localisation.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(BadgeResolverWidget)

void BadgeResolverWidget::Enabled() {
  if (!SaveSystem::HasData()) return;
  m_guid = SaveSystem::data->guid ? SaveSystem::data->guid : SaveSystem::GenerateSaveGuid();
  if (!Days().RequiresBadgesResolution) return;
  const BadgeRow& blanket = Daily().Blanket();
  m_badgesToResolve.clear();
  for (const RuzirEdozBadge* badge : blanket.Badges())
    if (badge->IsUnlocked())
      m_badgesToResolve.push_back({badge->BadgeIndex(), blanket.Rounds().LastRoundOf(badge->BadgeIndex())});
  Show(Introduction, BadgeResolverDelay);
}

void BadgeResolverWidget::Disabled() {
  if (AllBadgesEarned) AllBadgesEarned->behindModalElement = {};
  m_celebrationEffect = nullptr;
}

// ---- The blanket is full

Task<> BadgeResolverWidget::ShowAllBadgesEarnedPrompt() {
  try {
    m_celebrationEffect = co_await Content::LoadTemplate(CelebrationEffectAssetBundleKey);
  } catch (const std::runtime_error&) {
    LogError("Failed to load Celebration addressable assets.");
    co_return Daily().Blanket().Release();
  }
  AllBadgesEarned->behindModalElement = {m_celebrationEffect.get()};
  co_await AllElseTold();
  co_await Show(AllBadgesEarned, AllBadgesEarnedPromptDelay);
}

void BadgeResolverWidget::CompleteAllBadgesEarnedPrompt() { Daily().Blanket().OnConfirmAllBadgesEarnedPrompt(); }

// ---- One of two

void BadgeResolverWidget::Resolve(std::vector<BadgeRounds::Gain> badges) {
  m_badgesToResolve = std::move(badges);
  DoBadgesResolution();
}

void BadgeResolverWidget::DoBadgesResolution() {
  Dialog().Close();
  if (m_badgesToResolve.empty()) CompleteResolution();
  else Offer(m_badgesToResolve.front());
}

Task<> BadgeResolverWidget::Offer(BadgeRounds::Gain badge) {
  const RuzirEdozMenu::BadgeDetails& details = Daily().Badges[badge.badge];
  const std::string days = std::to_string(details.dailyCompleteCount);
  Resolver->title = Helpers::Replaced(Resolver->localizedTitle.Text(), "{int}", days);
  co_await Show(Resolver, 0);

  const BadgeRow& blanket = Daily().Blanket();
  const int earnedAt = blanket.Rounds().GetBadgeDTCompletionCountForRound(badge.badge, badge.round);
  const std::vector<RuzirEdozBadge*> shown = Dialog().object().AllInChildren<RuzirEdozBadge>();
  CurrentBadge = shown.at(0), RevisedBadge = shown.at(1);
  for (RuzirEdozBadge* one : shown) {
    one->Init(details, std::to_string(earnedAt), true);
    one->SetBadgeClickable(true, {this, [this, one] { TakeBadge(RevisedBadge == one); }});
  }
  // Saves without an identity have shown what the seed 0 picks.
  if (Days().RequiresBadgesResolution) CurrentBadge->SetBadgeIconBySeed(0);
  else CurrentBadge->SetBadgeIconBySpriteIndex(blanket.Badges()[badge.badge]->SpriteIndex());
  RevisedBadge->SetBadgeIconBySpriteIndex(
      NewBadgeIcon(m_guid, badge.round, CurrentBadge->SpriteIndex(), details.ownIcons));
}

void BadgeResolverWidget::TakeBadge(bool take) {
  if (m_badgesToResolve.empty() || Dialog().IsTransitioning()) return;
  const int badge = m_badgesToResolve.front().badge;
  m_badgesToResolve.erase(m_badgesToResolve.begin());
  Days().UpdateCustomBadge(badge, (take ? RevisedBadge : CurrentBadge)->SpriteIndex());
  Daily().Blanket().BadgeResolved();
  if (take) ShowNewIcon(badge);
  DoBadgesResolution();
}

void BadgeResolverWidget::CompleteResolution() {
  Dialog().Close();
  Days().BadgesResolutionComplete(m_guid);
  Daily().Blanket().Release();
  if (Days().PerformBadgesCountReductionUnlock) Daily().Blanket().BadgesCountReductionUnlock();
  else if (!SaveSystem::data->seenDTStreakTutorial) Daily().DisplayStreakUITutorial(false);
}
