#include "game/menus/daily/SameStreet.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/widgets/ToggleableImage.h"

REGISTER_COMPONENT(SameStreet)

void SameStreet::Started() {
  m_menu = object().GetInParents<RuzirEdozMenu>();
  if (m_menu->StreakCompleteStar)
    m_moon = Instantiate(m_menu->StreakCompleteStar->object(), sky)->Get<ToggleableImage>();
  for (const auto& window : m_menu->StreakTrackDays)
    m_windows.push_back(Instantiate(window->object(), houses)->Get<ToggleableImage>());
  for (const auto& fish : m_menu->CheckpointFlags)
    m_fish.push_back(Instantiate(fish->object(), houses)->Get<Animator>());
  Show();
}

void SameStreet::Enabled() {
  if (m_menu) Show();
}

void SameStreet::Show() {
  if (m_moon) m_moon->SetState(m_menu->Days().StreakComplete() && m_menu->Days().StreakBonusAwarded());
  Light(DaysShown());
}

// The last one counts once its star has flown.
int SameStreet::DaysShown() const {
  const int flying = m_menu->Days().DailyCompleteCount() - m_menu->ShownCompletionCount();
  return std::clamp(m_menu->Days().CurrentStreak() - flying, 0, static_cast<int>(m_windows.size()));
}

void SameStreet::Light(int days, bool isNew) {
  m_days = days;
  for (int i = 0; i < static_cast<int>(m_windows.size()); ++i) m_windows[i]->SetState(i < days);
  const std::vector<int>& thresholds = m_menu->Days().StreakThresholds;
  for (std::size_t i = 0; i < std::min(thresholds.size(), m_fish.size()); ++i)
    if (thresholds[i] <= days) m_fish[i]->SetTrigger(isNew && thresholds[i] == days ? "In" : "Idle");
}

void SameStreet::Update() {
  const int days = DaysShown();
  if (days == m_days) return;
  if (days != m_days + 1) return Light(days);
  m_windows[m_days]->Toggle(true, true, {this, [this, days] { Light(days, true); }}, true);
  m_days = days;
}
