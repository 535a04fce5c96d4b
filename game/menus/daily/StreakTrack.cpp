#include "game/menus/daily/StreakTrack.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Waits.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TextLocalizer.h"
#include "game/behaviours/motion/Shake.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/helpers/Localisation.h"
#include "game/helpers/TweenWaits.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/daily/StarPaths.h"
#include "game/menus/widgets/ToggleableImage.h"

// ---- Its windows

int StreakTrack::SlotCount() const { return static_cast<int>(m_menu.StreakTrackDays.size()); }

ToggleableImage* StreakTrack::Slot(int index) const {
  return index >= 0 && index < SlotCount() ? static_cast<ToggleableImage*>(m_menu.StreakTrackDays[index]) : nullptr;
}

// Also while the menu itself is still to come.
bool StreakTrack::IsShown() const {
  return m_menu.StreakContainer && m_menu.StreakContainer->object().IsActiveItself();
}

// The full streak is none: it can't break any more.
int StreakTrack::CheckpointBefore(int days) const {
  int last = 0;
  for (int threshold : m_menu.Days().StreakThresholds)
    if (threshold <= days && threshold < m_menu.Days().MaxStreakCount()) last = threshold;
  return last;
}

void StreakTrack::LightWindows(int days) {
  for (int i = 0; i < SlotCount(); ++i) Slot(i)->SetState(i < days);
  SetCheckpointsActive(days, false);
  UpdateCurrentStreakCountText(days, false);
}

void StreakTrack::SetCheckpointsActive(int days, bool unlock) {
  const std::vector<int>& thresholds = m_menu.Days().StreakThresholds;
  for (std::size_t i = 0; i < std::min(thresholds.size(), m_menu.CheckpointFlags.size()); ++i) {
    Animator* flag = m_menu.CheckpointFlags[i];
    const bool isHere = thresholds[i] == days;
    if (!flag || thresholds[i] > days || (unlock && !isHere)) continue;
    flag->keepsState = true;
    flag->SetTrigger(unlock ? "In" : isHere ? "Flap" : "Idle");
    if (unlock) SetStreakNoteText(true);
  }
}

// ---- As it is

Routine StreakTrack::Show() {
  if (!IsShown()) co_return;
  const RuzirEdozManager& days = m_menu.Days();
  if (m_menu.StreakTrackMarker) TheTweens.CancelAll(m_menu.StreakTrackMarker->object());
  CancelAtRiskShake();
  LightWindows(days.CurrentStreak());
  UpdateLongestStreakCountText();
  Note("");
  if (ToggleableImage* star = m_menu.StreakCompleteStar) {
    if (auto* bonus = star->object().GetInChildren<Label>(Inactive::Included))
      bonus->text = std::to_string(m_menu.StreakCompleteStarBonus);
    star->SetState(days.StreakComplete() && days.StreakBonusAwarded());
  }
  co_await NextFrame();  // all has its place then, and the streak of a new day has been counted

  PositionCurrentDayMarker();
  GreetToday();
  if (days.LongestStreak() <= 0) co_return;
  SetStreakNoteText(false);
  if (days.StreakState() == StreakState::Broken) RunBack().RunOn(m_menu);
  if (days.StreakState() == StreakState::Risk) DoAtRiskShake();
}

void StreakTrack::ShowBefore() {
  LightWindows(m_menu.Days().CurrentStreak() - 1);
  WriteLongestStreak();
}

void StreakTrack::ShowMarker() {
  const bool isThere = !m_menu.Days().StreakBonusAwarded() && !m_menu.LetterIsThere();
  if (m_menu.StreakTrackMarker) m_menu.StreakTrackMarker->object().SetActive(isThere);
}

// At the day that is to be solved, or has been solved today.
void StreakTrack::PositionCurrentDayMarker() {
  ShowMarker();
  const RuzirEdozManager& days = m_menu.Days();
  const int streak = std::clamp(days.CurrentStreak(), 0, SlotCount());
  const bool isBack = days.StreakState() == StreakState::Broken && streak == CheckpointBefore(streak);
  const int today = streak - 1 + (isBack ? 1 : days.NumDaysSinceLastDTSolve());
  m_currentStreakTrackMarkerIndex = std::clamp(today, 0, std::max(0, SlotCount() - 1));
  const ToggleableImage* slot = Slot(m_currentStreakTrackMarkerIndex);
  if (!slot || !m_menu.StreakTrackMarker) return;
  SceneObject& marker = m_menu.StreakTrackMarker->object();
  marker.SetLocalPosition({marker.Parent()->ToLocal(slot->object().Position()).x, marker.LocalPosition().y});
}

TweenId StreakTrack::MoveTrackMarkerToIndex(int index) {
  const ToggleableImage* slot = Slot(index);
  if (!slot || !m_menu.StreakTrackMarker) return 0;
  m_currentStreakTrackMarkerIndex = index;
  SceneObject& marker = m_menu.StreakTrackMarker->object();
  return TheTweens.MoveLocalX(marker, marker.Parent()->ToLocal(slot->object().Position()).x, m_menu.MarkerMoveSpeed,
                              {.ease = Ease::InOutCubic, .realTime = true});
}

// The windows behind the marker go dark, one after the other.
Routine StreakTrack::RunBack() {
  co_await Seconds(0.5f);
  const int last = CheckpointBefore(m_menu.Days().CurrentStreak());
  m_menu.Days().SetStreakData(last, -1);
  for (int index = m_currentStreakTrackMarkerIndex - 1; index >= last; --index) {
    co_await Ended(MoveTrackMarkerToIndex(index));
    if (Slot(index)->isOn) {
      Slot(index)->SetState(false, {}, true);
      UpdateCurrentStreakCountText(index, false);
      if (index == last) SetCheckpointsActive(index, false);
    }
    co_await RealSeconds(m_menu.MarkerMovePause);
  }
}

static void ShakeWindow(const ToggleableImage& slot, bool doShake) {
  auto* shake = slot.object().Get<Shake>();
  if (shake && shake->IsShaking() != doShake) shake->DoShakeRepeating(doShake);
}

void StreakTrack::DoAtRiskShake() {
  const int first = CheckpointBefore(m_menu.Days().CurrentStreak());
  for (int i = first; i < m_currentStreakTrackMarkerIndex; ++i) ShakeWindow(*Slot(i), true);
}

void StreakTrack::CancelAtRiskShake() {
  for (const ToggleableImage* slot : m_menu.StreakTrackDays) ShakeWindow(*slot, false);
}

// ---- A day further

void StreakTrack::UpdateStreakOnReturnFromCompletion() {
  if (!IsShown()) return;
  const int days = m_menu.Days().CurrentStreak();
  MoveTrackMarkerToIndex(std::min(days, SlotCount()) - 1);
  auto tell = [this, days] {
    UpdateCurrentStreakCountText(days, true);
    GreetToday();
    if (days < m_menu.Days().MaxStreakCount()) SetCheckpointsActive(days, true);
  };
  ToggleableImage* slot = Slot(days - 1);
  if (slot && !slot->isOn) slot->Toggle(true, true, {&m_menu, tell}, true);
  else tell();
}

// Whose window was lit today is seen in front of the others, but behind the cat.
void StreakTrack::GreetToday() {
  for (const ToggleableImage* slot : m_menu.StreakTrackDays)
    if (auto* somebody = slot->object().Get<Animator>()) somebody->Rebind();
  const ToggleableImage* today = m_menu.Days().IsDailyComplete() ? Slot(m_menu.Days().CurrentStreak() - 1) : nullptr;
  auto* somebody = today ? today->object().Get<Animator>() : nullptr;
  if (!somebody) return;
  today->object().SetSiblingIndex(SlotCount() - 1);
  somebody->SetTrigger("Greets");
}

// ---- The full streak

bool StreakTrack::BonusIsDue() const {
  return IsShown() && m_menu.Days().StreakComplete() && !m_menu.Days().StreakBonusAwarded();
}

// It counts at once, whatever becomes of the stars.
Routine StreakTrack::DoStreakCompletionStarBonus() {
  if (!BonusIsDue()) co_return;
  const int bonus = std::max(0, m_menu.StreakCompleteStarBonus), total = m_menu.Days().DailyCompleteCount();
  m_menu.Days().AdvanceRuzirEdozCompletionCount(bonus);
  m_menu.Days().SetStreakBonusAwarded();
  m_menu.Days().SaveProgress();

  if (ToggleableImage* star = m_menu.StreakCompleteStar) {
    star->Toggle(true, true, {}, true);
    co_await Seconds(star->AnimTime());
  }
  SetCheckpointsActive(m_menu.Days().MaxStreakCount(), false);
  ShowMarker();
  TweenId last = 0;
  for (int i = 0; i < bonus; ++i) last = ThrowStar(i, total + i + 1);
  co_await Ended(last);
  Note(m_menu.StreakCompleteMessage.Text());
  m_menu.SetDailiesCompleted(total + bonus, false, false);
  m_menu.ShowNewBadges();
}

// It flies to the count, which then says so many.
TweenId StreakTrack::ThrowStar(int index, int total) {
  const ToggleableImage* from = m_menu.StreakCompleteStar;
  auto* paths = from ? from->object().GetInChildren<StarPaths>(Inactive::Included) : nullptr;
  const auto* picture = paths ? paths->object().GetInChildren<Image>(Inactive::Included) : nullptr;
  if (!picture) return 0;
  SceneObject* star = Instantiate(picture->object(), &m_menu.object());  // in front of everything
  star->SetActive(false);
  auto fly = [=](float way, float) {
    star->SetActive(true);
    star->SetPosition(Vec3(paths->GetPathPos(index, way)));
  };
  auto arrive = [=, this] {
    m_menu.SetDailiesCompleted(total, true, true);
    m_menu.Blanket().SetDailiesToNextBadge(total, true);
    DestroyAtFrameEnd(star);
  };
  return TheTweens.Value(0, 1, paths->PathTime,
                         {.ease = Ease::InSine,
                          .delay = m_menu.StreakCompleteStarPeriod * static_cast<float>(index),
                          .onStep = {&m_menu, fly},
                          .onComplete = {&m_menu, arrive},
                          .on = star});
}

// ---- What it says

void StreakTrack::Note(const std::string& text) {
  if (!m_menu.StreakNote) return;
  m_menu.StreakNote->text = text;
  m_menu.StreakNote->object().Parent()->SetActive(!text.empty());
}

void StreakTrack::SetStreakNoteText(bool checkpointUnlocked) {
  const auto message = [this] {
    switch (m_menu.Days().StreakState()) {
      case StreakState::Risk: return m_menu.StreakAtRiskMessage;
      case StreakState::Recovered: return m_menu.StreakRecoveredMessage;
      case StreakState::Broken: {
        const int days = m_menu.Days().CurrentStreak(), last = CheckpointBefore(days);
        if (last == days) return LocalizedText();  // no window goes dark
        return last > 0 ? m_menu.StreakBrokenMessage : m_menu.StreakLostMessage;
      }
      default: return LocalizedText();
    }
  };
  const std::string flag = checkpointUnlocked ? " " + m_menu.CheckpointUnlockedMessage.Text() : "";
  Note(Helpers::Trimmed(message().Text() + flag));
}

void StreakTrack::UpdateCurrentStreakCountText(int days, bool updateLongest) {
  if (updateLongest) UpdateLongestStreakCountText();
  if (!m_menu.CurrentStreakCountText) return;
  const bool isOpenEnded = m_menu.Days().StreakState() == StreakState::Completed;
  m_menu.CurrentStreakCountText->text =
      std::to_string(std::max(0, days)) + (isOpenEnded ? "" : "/" + std::to_string(m_menu.Days().MaxStreakCount()));
}

void StreakTrack::UpdateLongestStreakCountText() {
  m_longestStreakShown = std::max(0, m_menu.Days().LongestStreak());
  WriteLongestStreak();
}

void StreakTrack::WriteLongestStreak() {
  Label* label = m_menu.LongestStreakCountText;
  const auto* localizer = label ? label->object().Get<TextLocalizer>() : nullptr;
  if (!localizer) return;
  const int days = m_longestStreakShown;
  const LocalizedText word("UI", days == 1 ? "ruziredoz_single_day" : "ruziredoz_days");
  label->text = Helpers::Replaced(localizer->text.Text(), "{e}", std::to_string(days) + " " + word.Text());
}
