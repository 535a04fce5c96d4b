#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/BoundEvent.h"
#include "engine/core/Routine.h"
#include "engine/core/Task.h"
#include "game/menus/Menu.h"
#include "game/menus/daily/BadgeRow.h"
#include "game/menus/daily/StreakTrack.h"

class Animator;
class BadgeResolverWidget;
class BadgeSelectorWidget;
class Label;
class RuzirEdozLevelIcon;
class RuzirEdozManager;
class RuzirEdozSpecialEvent;
class Sprite;
class ToggleableImage;

// The screen of the daily puzzle: a letter that the cat sits on, behind it the day's thing, the street where a window
// lights up for each solved day, and the blanket with its patches. Whoever comes back from a solved day sees all of it
// move on, one after the other, then what there is to be told about it.
//
// The street is the work of StreakTrack, the blanket that of BadgeRow; all that content sets lies here.
class RuzirEdozMenu : public Menu {
 public:
  INNER_ENUM(MenuDTCompletionState, Incomplete, PartiallyComplete, ReturnFromCompleted, AlreadyCompleted)
  INNER_ENUM(QueuedDTPrompt, None, Badge, Resolver, Selector, Anniversary)

  struct BadgeDetails {  // a patch
    Asset<Sprite> badgeImage;
    Asset<Sprite> bannerImage;              // may be empty
    int dailyCompleteCount = 0;             // solved days that it takes, in the first round
    std::vector<Asset<Sprite>> iconImages;  // its motifs; the blanket adds those of the others, which saves may hold
    RECORD(badgeImage, bannerImage, dailyCompleteCount, iconImages)

    int badgeIndex = -1;  // on the blanket
    int ownIcons = 0;     // how many of its motifs are its own
  };

  Ref<Label> TitleText;      // with a TextLocalizer
  Ref<Label> NextDailyText;  // how long until the next day
  Ref<Label> DailySeedText;
  bool AutoRefreshMenu = false;  // at midnight

  // ---- The letter. It grows under the hand; opened, it flies up.
  Ref<RectTransform> Letter;  // its first child is the flap; its Animator hears "Hovered" and "Opens"
  Ease LetterHoverAnimType = Ease::InOutBack, LetterAnimType = Ease::InOutBack;
  float LetterAnimScale = 1, LetterAnimOvershoot = 1;
  float LetterAnimTime = 1;                             // seconds
  float LetterOpenStart = 0.1f, LetterOpenTime = 0.1f;  // of the flight, 0 to 1: when the flap opens
  float LetterOpenTargetY = 1200;                       // canvas units
  Asset<AudioClip> LetterHoverSfx, LetterOpenSfx;       // may be empty
  BoundEvent<> LetterGone;                              // it is out of sight
  Ref<RuzirEdozLevelIcon> LevelIcon;                    // the day's thing, behind it

  Ref<SceneObject> Invitation;  // to play it, or once more

  // ---- The tags, which rise as the letter leaves
  float InfoPanelAnimDelay = 0.25f, InfoPanelAnimTime = 1;  // seconds
  float InfoPanelTargetY = 30;                              // canvas units
  Ease InfoPanelAnimType = Ease::InCubic;
  Ref<RectTransform> InfoPanelsContainer;  // with a CanvasGroup
  Ref<Label> CompletedDailiesCount, DailiesCountToNextBadge;
  std::vector<Asset<AudioClip>> CompletedDailiesCountIncrementSFX;

  // ---- The blanket
  Ref<RectTransform> BadgesContainer;
  Template BadgePrefab;              // with a RuzirEdozBadge
  std::vector<BadgeDetails> Badges;  // rising; the last one ends a round
  int BadgeSelectorThreshold = 365;  // solved days from which each may get any of its motifs
  Ref<BadgeResolverWidget> BadgeResolver;
  Ref<BadgeSelectorWidget> BadgeSelector;
  std::vector<int> PREV_BADGES_COUNTS{1, 3, 7, 14, 30, 90, 180, 365};  // solved days that they took in earlier versions

  // ---- The street
  Ref<RectTransform> StreakContainer;
  std::vector<Ref<Animator>> CheckpointFlags;         // for each threshold of the streak
  std::vector<Ref<ToggleableImage>> StreakTrackDays;  // may have a Shake
  Ref<Label> CurrentStreakCountText, LongestStreakCountText;
  Ref<Label> StreakNote;  // its parent is the paper, which is there while it says something
  LocalizedText StreakAtRiskMessage, StreakRecoveredMessage, StreakBrokenMessage, CheckpointUnlockedMessage;
  LocalizedText StreakLostMessage;                 // in place of the broken one, when no window stays lit
  Ref<RectTransform> StreakTrackMarker;            // stands at the day that is to be solved
  float MarkerMoveSpeed = 1, MarkerMovePause = 1;  // seconds
  Ref<ToggleableImage> StreakCompleteStar;  // below it a Label, an Image for each star that it throws, and StarPaths
  int StreakCompleteStarBonus = 0;          // how many, each a solved day
  float StreakCompleteStarPeriod = 0;       // seconds between two of them
  LocalizedText StreakCompleteMessage;

  SETTINGS(Menu, TitleText, NextDailyText, DailySeedText, AutoRefreshMenu, Letter, LetterHoverAnimType, LetterAnimType,
           LetterAnimScale, LetterAnimOvershoot, LetterAnimTime, LetterOpenStart, LetterOpenTime, LetterOpenTargetY,
           LetterHoverSfx, LetterOpenSfx, LetterGone, LevelIcon, Invitation, InfoPanelAnimDelay, InfoPanelAnimTime,
           InfoPanelTargetY, InfoPanelAnimType, InfoPanelsContainer, CompletedDailiesCount, DailiesCountToNextBadge,
           CompletedDailiesCountIncrementSFX, BadgesContainer, BadgePrefab, Badges, BadgeSelectorThreshold,
           BadgeResolver, BadgeSelector, PREV_BADGES_COUNTS, StreakContainer, CheckpointFlags, StreakTrackDays,
           CurrentStreakCountText, LongestStreakCountText, StreakNote, StreakAtRiskMessage, StreakRecoveredMessage,
           StreakBrokenMessage, CheckpointUnlockedMessage, StreakLostMessage, StreakTrackMarker, MarkerMoveSpeed,
           MarkerMovePause, StreakCompleteStar, StreakCompleteStarBonus, StreakCompleteStarPeriod,
           StreakCompleteMessage)
  OPERATIONS(Menu, LetterEnter, LetterExit, LetterSelected, CloseSelected, DisplayStreakUITutorial)

  // ---- Its controls
  void LetterEnter();
  void LetterExit();
  void LetterSelected();  // opens the day
  void DailyEnter(RuzirEdozLevelIcon& icon);
  void DailyExit(RuzirEdozLevelIcon& icon);
  void DailySelected(RuzirEdozLevelIcon& icon);  // plays that day
  void CloseSelected();
  void CloseMenu() override { CloseSelected(); }
  void DisplayStreakUITutorial(bool displayImmediate);

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void SetInteractive(bool active) override;  // not while there is more to come, such as a new patch
  float TransitionInDelay() const override { return 0; }
  void QueueMenuMusic() override;  // whatever the day's level has played (replaces)

  // ---- For the street, the blanket and what they ask
  RuzirEdozManager& Days() const;
  StreakTrack& Street() { return m_street; }
  BadgeRow& Blanket() { return m_blanket; }
  bool IsBackFromSolved() const { return m_menuCompletionState == MenuDTCompletionState::ReturnFromCompleted; }
  bool LetterIsThere() const;                                                     // it still hides the day
  int CachedCompletionCount() const { return m_cachedRuzirEdozCompletionCount; }  // before the last solved day
  void SetCachedCompletionCount(int count) { m_cachedRuzirEdozCompletionCount = count; }
  int ShownCompletionCount() const { return m_shownCompletionCount; }   // on the tag, where its star may still be due
  void SetDailiesCompleted(int count, bool showParticles, bool doSFX);  // on the tag
  Label* DailiesToNextBadgeText() const { return m_activeInfoDailyNext; }
  void HoldUser(bool hold) { m_holdUserToDTScreenForPotentialLoad = hold; }  // neither leaves nor starts a day
  QueuedDTPrompt QueuedPrompt() const { return m_queuedPrompt; }
  bool PromptIsQueued() const { return m_queuedPrompt != QueuedDTPrompt::None; }
  void ClearQueuedPrompts();
  void ShowNewBadges();  // the last of what a solved day brings: then the player is free
  Routine RunBonusOnStreakTutorialComplete();

 protected:
  void Enabled() override;
  void Disabled() override;
  void Update() override;
  void LanguageChanged() override { UpdateDailyTimeInfo(), m_street.WriteLongestStreak(); }

 private:
  void SetupMenu(bool didCompleteDaily);
  void ShowSeason(const ::RuzirEdozSpecialEvent* event);  // or a common day, when there is none
  RuzirEdozLevelIcon* IconOfToday() const;
  void SetupForReturnFromCompletedLevel();
  void SetupForAlreadyComplete();
  void SetupForIncomplete(bool partial);
  void Invite();
  void ShowLetter(bool shows);  // or the tags, which it hides
  QueuedDTPrompt PromptAfter(bool badgeGained) const;
  Routine PlayLevelCompleteAnimationChain();
  void StartWantedDay();
  void FollowDate();
  void SetMenuTitle();
  void UpdateDailyTimeInfo();

  StreakTrack m_street{*this};
  BadgeRow m_blanket{*this};
  std::string m_dateString;                                  // that it was last set up for
  bool m_letterSelected = false, m_dailySelected = false;    // in this showing
  Ref<RuzirEdozLevelIcon> m_wantedDay;                       // pressed before it could be played
  int m_minuteShown = -1;                                    // of the day
  Ref<RuzirEdozLevelIcon> m_activeLevelIcon;                 // of the day that is shown
  Ref<Label> m_activeInfoDailyTotal, m_activeInfoDailyNext;  // the menu's or the season's
  int m_cachedRuzirEdozCompletionCount = 0, m_shownCompletionCount = 0;
  Vec2 m_letterStartPos, m_infoPanelStartPos;
  MenuDTCompletionState m_menuCompletionState = MenuDTCompletionState::Incomplete;
  QueuedDTPrompt m_queuedPrompt = QueuedDTPrompt::None;
  bool m_holdUserToDTScreenForPotentialLoad = false;
  Routine m_celebration;  // of a solved day
};
