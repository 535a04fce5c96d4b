#pragma once
#include "engine/core/Tweens.h"
#include "engine/ui/PointerEvents.h"
#include "game/flow/LevelList.h"

class LevelIcon;
class LevelSelect;
class LevelsOverviewScrollbar;
class ScrollView;
class SkipTooltip;
struct GameEventData;

// The row of level pictures on a level select, in the ScrollView beside it. The player drags it, turns the wheel,
// pushes it at the edges of the screen or steps from picture to picture. At rest one of them stands in the middle.
class LevelsTrack : public Component, public IPointerDrag, public IPointerPress, public IPointerScroll {
 public:
  Template levelIconPrefab;
  float levelIconSize = 100;             // canvas pixels, like the next two
  float levelIconSpacing = 20;           // between two, and at both ends
  float scrollAutocenterThreshhold = 2;  // what moves less in a frame comes to rest
  Color iconColor;                       // tint of stars and badges
  bool autoFocusCenteredItem = false;    // the one in the middle comes forward, in place of the one under the hand
  float edgeScrollThreshhold = 1;        // units from the edge of the screen within which the hand pushes
  float pushScrollSpeed = 25;            // hundredths of an icon in a 60th of a second
  float levelUnlockScrollSpeed = 1;      // seconds for each level that unlocks
  Ease scrollEaseType = Ease::InOutSine;
  Ref<SkipTooltip> skipTooltip;  // may be empty
  SETTINGS(Component, levelIconPrefab, levelIconSize, levelIconSpacing, scrollAutocenterThreshhold, iconColor,
           autoFocusCenteredItem, edgeScrollThreshhold, pushScrollSpeed, levelUnlockScrollSpeed, scrollEaseType,
           skipTooltip)

  Ref<LevelSelect> levelSelect;  // the menu in which it lies
  std::vector<Ref<LevelIcon>> trackItems;
  int currentlyCenteredIndex = 0;
  bool isScrolling = false;    // the player has moved it, and it has not come to rest
  bool pushingScroll = false;  // at an edge, or by keys

  void Init();            // builds it from the level select's levels
  void PrepareOpening();  // shows how far the player has come by now
  void SetThemeColors(Color normal, Color highlighted, Color selected);

  int LevelCount() const { return static_cast<int>(trackItems.size()); }
  int GetTrackIndexForLevel(int levelIndex) const;  // -1 when it isn't here
  bool Interactable() const;
  bool IsUnlocking() const { return TheTweens.IsRunning(m_unlockTween); }
  bool UnlockAllLevels() const;                // so the menu was asked to show them
  void PerformLevelsUnlock(LevelList levels);  // one after the other, as the player watches

  // ---- Where it stands, from 0 at its left end to 1
  bool Scrollable() const { return Range() > 0; }  // it is longer than the screen is wide
  float Position() const;
  float ScrollIncrement(int item) const;  // the position that centres it, also beyond the ends
  void SetScrollToItem(int item);
  void SmoothScrollToItem(int item, float seconds);
  bool isAutoScrolling() const { return TheTweens.IsRunning(m_smoothScroll); }  // on its way there
  void BringIntoView(int item);  // two places from the middle, unless it can be seen
  void PushScroll(float direction);
  void EndPushScroll();
  void Hold(bool isHeld);  // by the hand, here or on the scrollbar

  void PointerPressed(Vec2 at) override;
  void PointerReleased() override;
  void DragBegan(Vec2) override { Hold(true); }
  void DragEnded() override { Hold(false); }
  void Scrolled(Vec2) override { TheTweens.Cancel(m_scrollTween); }

 protected:
  void Update() override;
  void Disabled() override;

 private:
  float Range() const;  // canvas pixels that it can move
  float Pitch() const { return levelIconSize + levelIconSpacing; }
  void LayOutIcons();
  void FitScreen();
  void SetInitialScrollPosition();

  void Moved(float position);
  void ShowItemsInView();
  int ClosestItem(float direction) const;
  float RestingPosition(int item) const;
  void AutoCenter(float direction);
  void ScrollTo(float position, float seconds, Ease ease);
  float PushOfHand() const;
  void FollowHand();

  void MenuActivated(GameEventData& data);
  LevelList GetLevelsToUnlock() const;
  void UnlockStep(float part);
  void UnlockLevels(int count, bool isSkipped = false);
  void SkipUnlocking();
  void EndUnlocking();

  Ref<ScrollView> m_scroll;
  Ref<LevelsOverviewScrollbar> m_overview;
  Vec2 m_screen;  // that it was fitted to
  float m_previousPosition = 0;
  bool m_isHeld = false;
  bool m_readyToPush = false;  // the hand has been away from the edges since the menu opened
  LevelList m_toUnlock;
  int m_unlockedCount = 0;  // of those
  TweenId m_scrollTween = 0, m_unlockTween = 0;
  TweenId m_smoothScroll = 0;  // the scroll tween that leads to a level
};
