#include "game/menus/daily/RuzirEdozMenu.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/TextLocalizer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Localisation.h"
#include "game/helpers/TweenWaits.h"
#include "game/input/Vibration.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/BadgeResolverWidget.h"
#include "game/menus/daily/BadgeSelectorWidget.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"
#include "game/menus/daily/Sparks.h"
#include "game/menus/daily/StreakUITutorial.h"
#include "game/menus/widgets/ToggleableImage.h"

REGISTER_COMPONENT(RuzirEdozMenu)

static constexpr int kMinute = 60;  // seconds

RuzirEdozManager& RuzirEdozMenu::Days() const { return *TheGame().RuzirEdozManager; }

// ---- Coming

void RuzirEdozMenu::Init(std::shared_ptr<::MenuData> menuData) {
  if (Letter) m_letterStartPos = Letter->AnchoredPosition();
  if (InfoPanelsContainer) m_infoPanelStartPos = InfoPanelsContainer->AnchoredPosition();
  Menu::Init(std::move(menuData));
}

void RuzirEdozMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  ClearQueuedPrompts();
  m_letterSelected = m_dailySelected = false;
  m_wantedDay = nullptr;
  const auto* data = dynamic_cast<RuzirEdoz_MenuData*>(MenuData());
  const bool didCompleteDaily = data && data->DailyCompleted;
  if (!didCompleteDaily) m_cachedRuzirEdozCompletionCount = Days().DailyCompleteCount();
  SetupMenu(didCompleteDaily);
  if (BadgeResolver) BadgeResolver->object().SetActive(true);
  if (BadgeSelector) BadgeSelector->object().SetActive(true);
}

void RuzirEdozMenu::SetupMenu(bool didCompleteDaily) {
  EndRoutinesOf(*this);
  SetMenuTitle();
  m_dateString = Days().DailyDateString();
  ::RuzirEdozSpecialEvent* event = Days().RuzirEdozSpecialEvent();
  if (event) event->Setup();  // which stores its days
  const RuzirEdozDetails* day = Days().RuzirEdoz();
  const bool isReturn = didCompleteDaily && day && day->IsComplete();
  const int count = Days().DailyCompleteCount() - (isReturn ? 1 : 0);

  m_activeInfoDailyTotal = event ? event->CompletedDailiesCount : CompletedDailiesCount;
  m_activeInfoDailyNext = event ? event->DailiesCountToNextBadge : DailiesCountToNextBadge;
  SetDailiesCompleted(count, false, false);
  m_blanket.SetDailiesToNextBadge(count, false);
  if (day && !event) LevelIcon->Init(*day, true);
  ShowSeason(event);
  m_activeLevelIcon = IconOfToday();
  UpdateDailyTimeInfo();

  if (isReturn) SetupForReturnFromCompletedLevel();
  else if (Days().IsDailyComplete()) SetupForAlreadyComplete();
  else SetupForIncomplete(day && !day->SolvedIds().empty());
  Invite();

  if (Days().PerformBadgesCountReductionUnlock) m_blanket.BadgesCountReductionUnlock();
  if (Days().RequiresBadgesResolutionUpgrade) m_blanket.UpgradeBadgeResolutionsToCustomTable();
  if (!didCompleteDaily) m_blanket.DisplayWidgetIntroPrompts();
}

// Its days in place of the one day, and of all that belongs to that.
void RuzirEdozMenu::ShowSeason(const ::RuzirEdozSpecialEvent* event) {
  if (event) LevelIcon->object().SetActive(false);
  if (InfoPanelsContainer) InfoPanelsContainer->object().SetActive(!event);
  if (StreakContainer) StreakContainer->object().SetActive(!event);
  Days().ShowActiveSpecialEvent();
}

RuzirEdozLevelIcon* RuzirEdozMenu::IconOfToday() const {
  for (RuzirEdozLevelIcon* icon : object().AllInChildren<RuzirEdozLevelIcon>(Inactive::Included))
    if (icon->object().IsActiveItself() && icon->Initialized() && icon->IconDate().Text() == m_dateString) return icon;
  return LevelIcon;
}

void RuzirEdozMenu::SetupForReturnFromCompletedLevel() {
  m_menuCompletionState = MenuDTCompletionState::ReturnFromCompleted;
  ShowLetter(false);
  m_street.ShowBefore();
  m_street.SetStreakNoteText(false);
  if (Days().StreakState() == StreakState::Recovered) m_street.CancelAtRiskShake();
  m_blanket.SetupBadges(m_cachedRuzirEdozCompletionCount);
  m_activeLevelIcon->SetStarPosition(false);
  m_queuedPrompt = PromptAfter(m_blanket.NewBadgeGained());
  HoldUser(PromptIsQueued() || m_street.BonusIsDue());
}

RuzirEdozMenu::QueuedDTPrompt RuzirEdozMenu::PromptAfter(bool badgeGained) const {
  const SaveData& save = *SaveSystem::data;
  if (badgeGained)
    return m_blanket.FinalBadgeEarned() && !save.seenDTAllBadgesEarnedPrompt ? QueuedDTPrompt::Resolver
                                                                             : QueuedDTPrompt::Badge;
  if (Days().DailyCompleteCount() >= BadgeSelectorThreshold && !save.seenDTSelectorPrompt)
    return QueuedDTPrompt::Selector;
  const bool isAnniversary = m_blanket.BadgeSelectorActive() && m_blanket.YearOfPlayMet();
  return isAnniversary ? QueuedDTPrompt::Anniversary : QueuedDTPrompt::None;
}

void RuzirEdozMenu::SetupForAlreadyComplete() {
  m_menuCompletionState = MenuDTCompletionState::AlreadyCompleted;
  ShowLetter(false);
  m_blanket.SetupBadges(Days().DailyCompleteCount());
}

void RuzirEdozMenu::SetupForIncomplete(bool partial) {
  m_menuCompletionState = partial ? MenuDTCompletionState::PartiallyComplete : MenuDTCompletionState::Incomplete;
  const RuzirEdozDetails* day = Days().RuzirEdoz();
  ShowLetter(Days().IsDailyAvailable() && !day->IsOpened());
  m_blanket.SetupBadges(Days().DailyCompleteCount());
}

// Says what becomes of a press on the day.
void RuzirEdozMenu::Invite() {
  if (!Invitation) return;
  const char* to = Days().IsDailyComplete()                                            ? "menu_again"
                   : m_menuCompletionState == MenuDTCompletionState::PartiallyComplete ? "menu_retry"
                                                                                       : "menu_play";
  Invitation->NeedInChildren<TextLocalizer>(Inactive::Included).SetText({"UI", to});
}

void RuzirEdozMenu::ShowLetter(bool shows) {
  shows = shows && !Days().SpecialEventIsRunning();
  if (Letter) {
    TheTweens.CancelAll(Letter->object());
    Letter->SetAnchoredPosition(m_letterStartPos);
    Letter->object().SetLocalScale({1, 1, 1});
    Letter->object().SetActive(shows);
    if (!Letter->object().Children().empty()) Letter->object().Children().front()->SetActive(false);
  }
  if (!InfoPanelsContainer) return;
  TheTweens.CancelAll(InfoPanelsContainer->object());
  InfoPanelsContainer->SetAnchoredPosition({m_infoPanelStartPos.x, shows ? m_infoPanelStartPos.y : InfoPanelTargetY});
  InfoPanelsContainer->object().Need<CanvasGroup>().alpha = shows ? 0 : 1;
}

bool RuzirEdozMenu::LetterIsThere() const { return Letter && Letter->object().IsActiveItself(); }

void RuzirEdozMenu::Enabled() {
  Menu::Enabled();
  if (m_dateString.empty()) return;  // the game has just started
  if (m_menuCompletionState == MenuDTCompletionState::ReturnFromCompleted)
    m_celebration = PlayLevelCompleteAnimationChain();
  else m_street.Show().RunOn(*this);
}

void RuzirEdozMenu::Disabled() {
  if (SaveSystem::HasData()) m_cachedRuzirEdozCompletionCount = Days().DailyCompleteCount();
}

void RuzirEdozMenu::SetInteractive(bool active) {
  const bool isCounting = IsBackFromSolved() && m_holdUserToDTScreenForPotentialLoad;
  if (!Days().PerformBadgesCountReductionUnlock) Menu::SetInteractive(active && !PromptIsQueued() && !isCounting);
}

void RuzirEdozMenu::QueueMenuMusic() {
  if (Music* music = Music::Instance()) music->QueueMenuMusic(object().Get<QueueMusic>(), false);
}

// ---- A day is solved

static TweenId Pop(const Label* count) {
  constexpr float kLarge = 1.4f, kSeconds = 0.5f;
  return count ? TheTweens.Scale(count->object(), {kLarge, kLarge, 1}, kSeconds, {.ease = Ease::Punch}) : 0;
}

// One thing after the other: its star flies off, the tags count, the next window lights up, the blanket grows. Whatever
// is missing is passed over.
Routine RuzirEdozMenu::PlayLevelCompleteAnimationChain() {
  const int count = Days().DailyCompleteCount();
  const Ref<RuzirEdozLevelIcon> icon = m_activeLevelIcon;
  co_await Ended(icon->PlayStarEntryAnim(true));
  icon->SetStarVisibility(true, true);
  co_await Ended(icon->PlayStarPopAnim());
  co_await Ended(icon->PlayStarPathingAnim());
  icon->SetStarVisibility(false, false);
  SetDailiesCompleted(count, true, false);
  co_await Ended(Pop(m_activeInfoDailyTotal));
  m_blanket.SetDailiesToNextBadge(count, true);
  m_street.UpdateStreakOnReturnFromCompletion();
  co_await Ended(Pop(m_activeInfoDailyNext));
  if (m_street.BonusIsDue()) m_street.DoStreakCompletionStarBonus().RunOn(*this);
  else ShowNewBadges();
}

void RuzirEdozMenu::ShowNewBadges() {
  m_blanket.SetupBadges(Days().DailyCompleteCount(), [this] {
    m_activeLevelIcon->SetStarPosition(false);
    m_activeLevelIcon->PlayStarEntryAnim(false);
    m_blanket.OnBadgeAnimComplete();
    if (!SaveSystem::data->seenDTStreakTutorial && !PromptIsQueued()) DisplayStreakUITutorial(false);
  });
}

void RuzirEdozMenu::SetDailiesCompleted(int count, bool showParticles, bool doSFX) {
  m_shownCompletionCount = count;
  if (!m_activeInfoDailyTotal) return;
  m_activeInfoDailyTotal->text = std::to_string(count);
  ShowSparks(m_activeInfoDailyTotal->object(), showParticles);
  if (doSFX) SoundFX::Play(CompletedDailiesCountIncrementSFX);
}

void RuzirEdozMenu::ClearQueuedPrompts() {
  m_queuedPrompt = QueuedDTPrompt::None;
  HoldUser(false);
}

void RuzirEdozMenu::DisplayStreakUITutorial(bool displayImmediate) {
  if (Days().SpecialEventIsRunning()) return;  // the street is hidden, and can be explained after it
  if (auto* tutorial = World::TheOne<StreakUITutorial>()) tutorial->StartTutorial(displayImmediate);
}

Routine RuzirEdozMenu::RunBonusOnStreakTutorialComplete() {
  SetInteractive(false);
  co_await Seconds(0.5f);
  const bool flies = LetterIsThere();
  LetterSelected();
  if (flies) co_await Seconds(LetterAnimTime);
  m_street.DoStreakCompletionStarBonus().RunOn(*this);
}

// ---- The letter

static void TellLetter(const RectTransform& letter, const char* what) {
  if (auto* animator = letter.object().Get<Animator>()) animator->SetTrigger(what);
}

void RuzirEdozMenu::LetterEnter() {
  if (m_letterSelected) return;
  TheTweens.Scale(Letter->object(), {LetterAnimScale, LetterAnimScale, 1}, LetterAnimTime,
                  {.ease = LetterHoverAnimType, .overshoot = LetterAnimOvershoot});
  TellLetter(*Letter, "Hovered");
  SoundFX::Play(LetterHoverSfx);
}

void RuzirEdozMenu::LetterExit() {
  if (!m_letterSelected) TheTweens.Scale(Letter->object(), {1, 1, 1}, LetterAnimTime);
}

void RuzirEdozMenu::LetterSelected() {
  if (!LetterIsThere() || std::exchange(m_letterSelected, true)) return;
  Days().OnRuzirEdozOpened(m_dateString);
  auto show = [group = InfoPanelsContainer->object().Get<CanvasGroup>()](float, float part) { group->alpha = part; };
  MoveAnchoredY(*InfoPanelsContainer, InfoPanelTargetY, InfoPanelAnimTime,
                {.ease = InfoPanelAnimType, .delay = InfoPanelAnimDelay, .onStep = {this, show}});

  SceneObject& letter = Letter->object();
  TheTweens.CancelAll(letter);
  TheTweens.Scale(letter, {1, 1, 1}, LetterAnimTime);
  TellLetter(*Letter, "Opens");
  auto unfold = [this, flap = letter.Children().front()](float, float part) {
    const float open = LetterOpenTime > 0 ? Clamp01((part - LetterOpenStart) / LetterOpenTime) : 0;
    flap->SetActive(part > LetterOpenStart);
    flap->SetLocalScale({flap->LocalScale().x, open, 1});
  };
  auto leave = [this] {
    Letter->object().SetActive(false);
    m_street.ShowMarker();
    LetterGone();
  };
  MoveAnchoredY(*Letter, LetterOpenTargetY, LetterAnimTime,
                {.ease = LetterAnimType,
                 .overshoot = LetterAnimOvershoot,
                 .onStep = {this, unfold},
                 .onComplete = {this, leave}});
  if (!LetterOpenSfx) return;
  SoundFX::Play(LetterOpenSfx);
  if (Vibration* vibration = Vibration::Instance()) vibration->Pulse(0.5f, 0.25f);
}

// ---- Into the day, and back to the title

void RuzirEdozMenu::DailyEnter(RuzirEdozLevelIcon& icon) {
  if (Days().IsDailyAvailable() && !m_dailySelected) icon.Focus();
}

void RuzirEdozMenu::DailyExit(RuzirEdozLevelIcon& icon) {
  if (Days().IsDailyAvailable() && !m_dailySelected) icon.Blur();
}

void RuzirEdozMenu::DailySelected(RuzirEdozLevelIcon& icon) {
  const DateTime latest = std::max(DateTime::Now(), TheGame().DailyDate()).Date();
  const bool isHidden = LetterIsThere() && !m_letterSelected;
  if (m_dailySelected || isHidden || !icon.IconLevel() || icon.IconDate() > latest) return;
  if (icon.IsCovered()) return icon.DoIconUnlock();  // it was its turn anyway
  m_wantedDay = &icon;
  StartWantedDay();
}

// Whoever has pressed it while the letter still flew, or a patch was sewn on, needn't press it again.
void RuzirEdozMenu::StartWantedDay() {
  const MenuManager& menus = *MenuManager::Instance();
  if (menus.ModalActive()) m_wantedDay = nullptr;  // there is something else to think of
  if (!m_wantedDay || m_holdUserToDTScreenForPotentialLoad || LetterIsThere() || menus.IsTransitioning()) return;
  RuzirEdozLevelIcon& icon = *std::exchange(m_wantedDay, nullptr);
  m_dailySelected = true;
  Menu::SetInteractive(false);
  EndRoutinesOf(*this);
  if (Music* music = Music::Instance()) music->FadeMusic(0, 1, true, true, nullptr);
  if (Vibration* vibration = Vibration::Instance()) vibration->Rumble();
  Days().ActiveRuzirEdozDate = icon.IconDate();
  icon.Selected();
}

void RuzirEdozMenu::CloseSelected() {
  if (m_dailySelected || m_holdUserToDTScreenForPotentialLoad) return;
  TheGame().levelManager->StopGame(true);
  Close(GameStateType::Title);
}

// ---- Date and time

void RuzirEdozMenu::Update() {
  Menu::Update();
  StartWantedDay();
  if (TheGame().DailyTime() / kMinute != m_minuteShown) UpdateDailyTimeInfo();
  const bool isFree = Interactive() && !m_holdUserToDTScreenForPotentialLoad;  // else it would be asked twice
  if (AutoRefreshMenu && isFree && !m_dailySelected && !m_celebration.IsRunning()) FollowDate();
}

// A new day brings a new letter, also to whoever has solved the last one past midnight.
void RuzirEdozMenu::FollowDate() {
  if (Days().IsDailyComplete()) Days().ActiveRuzirEdozDate = DateTime();
  if (Days().DailyDateString() == m_dateString) return;
  m_letterSelected = false;
  m_cachedRuzirEdozCompletionCount = Days().DailyCompleteCount();
  SetupMenu(false);
  m_street.Show().RunOn(*this);
}

void RuzirEdozMenu::SetMenuTitle() {
  if (!TitleText) return;
  auto* localizer = TitleText->object().Get<TextLocalizer>();
  const ::RuzirEdozSpecialEvent* event = Days().RuzirEdozSpecialEvent();
  if (localizer) localizer->SetEnabled(!event);
  if (event) TitleText->text = event->Title();
}

void RuzirEdozMenu::UpdateDailyTimeInfo() {
  const int minutes = m_minuteShown = TheGame().DailyTime() / kMinute;
  if (NextDailyText) {
    constexpr int kHours = 24, kMinutes = 60;
    const int hour = minutes / kMinutes;
    const bool isLastHour = hour == kHours - 1;
    const int left = isLastHour ? kMinutes - minutes % kMinutes : kHours - hour;
    const char* unit = !isLastHour ? "ruziredoz_hours" : left > 1 ? "ruziredoz_minutes" : "ruziredoz_singleminute";
    NextDailyText->text = Helpers::Trimmed(LocalizedText("UI", "ruziredoz_nextruvadeliveryin").Text()) + " " +
                          std::to_string(left) + "\u00a0" + LocalizedText("UI", unit).Text();
  }
  const RuzirEdozDetails* day = Days().RuzirEdoz();
  if (DailySeedText)
    DailySeedText->text = day ? std::to_string(day->levelIndex) + "-" + std::to_string(day->levelRandomSeed) : "";
}
