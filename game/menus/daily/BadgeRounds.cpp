#include "game/menus/daily/BadgeRounds.h"

#include <cstdint>

#include "game/helpers/Lists.h"

bool BadgeRounds::FinalBadgeEarned() const {
  return before < MaxBadgeCompletionCount() && now >= MaxBadgeCompletionCount();
}

int BadgeRounds::GetBadgeDTCompletionCountForRound(int badge, int customRound) const {
  const int shown = FinalBadgeEarned() ? 0 : BadgeRound() - NextSolveWillBadgeWrap();
  return thresholds[badge] + (customRound >= 0 ? customRound : shown) * MaxBadgeCompletionCount();
}

int BadgeRounds::GetBadgeCountForCompletions(int completions) const {
  const int round = MaxBadgeCompletionCount(), all = static_cast<int>(thresholds.size());
  const auto earned = std::ranges::count_if(thresholds, [&](int days) { return completions % round >= days; });
  return static_cast<int>(earned) + all * (completions / round);
}

int BadgeRounds::DailiesToNextBadge(int completions) const {
  const int solved = completions % MaxBadgeCompletionCount();
  const auto next = std::ranges::upper_bound(thresholds, solved);
  if (next == thresholds.end()) return 0;
  const int badge = static_cast<int>(next - thresholds.begin());
  const bool isYearFirst =
      completions < selectorThreshold && selectorThreshold < GetBadgeDTCompletionCountForRound(badge);
  return isYearFirst ? selectorThreshold - completions : *next - solved;
}

std::vector<BadgeRounds::Gain> BadgeRounds::GetGainedBadges() const {
  std::vector<Gain> gained;
  for (int day = before + 1; day <= now; ++day) {
    const int round = (day - 1) / MaxBadgeCompletionCount();
    const int badge = Helpers::IndexOf(thresholds, day - round * MaxBadgeCompletionCount());
    if (badge >= 0) gained.push_back({badge, round});
  }
  return gained;
}

int BadgeRounds::LastRoundOf(int badge) const {
  return std::max(0, now - thresholds[badge]) / MaxBadgeCompletionCount();
}

// ---- Icons

int BadgeIconBySeed(int seed, int iconCount, const std::vector<int>& excluded) {
  if (iconCount <= 0) return -1;
  const bool isAnyLeft = static_cast<int>(excluded.size()) < iconCount;
  for (auto next = static_cast<std::uint32_t>(seed);; ++next) {
    Random random(static_cast<std::int32_t>(next));
    const int icon = static_cast<int>(random.Unit() * 1000) % iconCount;
    if (!isAnyLeft || !Helpers::Contains(excluded, icon)) return icon;
  }
}

int BadgeSeed(int guid, int times) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(guid) * static_cast<std::uint32_t>(times));
}

int NewBadgeIcon(int guid, int round, int present, int iconCount) {
  std::vector<int> seen;
  const auto pick = [&](int times) { return BadgeIconBySeed(BadgeSeed(guid, times), iconCount, seen); };
  const auto exclude = [&](int icon) {
    if (!Helpers::Contains(seen, icon)) seen.push_back(icon);
    if (static_cast<int>(seen.size()) >= iconCount) seen = {present};
  };
  for (int earlier = 1; earlier <= round; ++earlier) exclude(pick(earlier));
  exclude(present);
  return pick(round + 1);
}
