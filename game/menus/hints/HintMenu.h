#pragma once
#include "game/menus/Menu.h"

class Animator;
class CleanableSurface;
class DragObjectUI;
class HintPage;
class Image;
class ObjectController;
class Sprite;

// The cat's notebook: a page for each solution of the running level, hidden under a scribble that the player rubs away,
// as much of it as they want to see. What is rubbed away stays so until another level's hints are opened.
class HintMenu : public Menu {
 public:
  std::vector<Ref<HintPage>> HintPages;  // in order
  Ref<RectTransform> notepad;            // lies askew, each time in another way
  Ref<Image> table;                      // in the level's colour
  Ref<SceneObject> hintSeenIcon;         // rises once the hint on this page was taken; may be empty
  Ref<Animator> PageFlipSurface;         // the sheet that turns over; active only then
  std::vector<Asset<AudioClip>> PageFlipSFX;
  Ref<SceneObject> NextHintControl, PreviousHintControl;
  Ref<DragObjectUI> Eraser;
  SETTINGS(Menu, HintPages, notepad, table, hintSeenIcon, PageFlipSurface, PageFlipSFX, NextHintControl,
           PreviousHintControl, Eraser)
  OPERATIONS(Menu, NextHint, PreviousHint)

  int NumActiveHints() const { return m_maxHintIndex + 1; }
  int CurrentHintIndex() const { return m_currentHintIndex; }
  int GetHintPageIndexFromSurface(const CleanableSurface& surface) const;  // -1 when it is on none
  void NextHint() { SwitchToHint(m_currentHintIndex + 1); }
  void PreviousHint() { SwitchToHint(m_currentHintIndex - 1); }
  void OnPageFlipComplete();  // told by the sheet

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void SetVisible(bool visible) override;

 private:
  using Pictures = std::vector<Asset<Sprite>>;

  void SetHintController(GameEventData& data);
  void SetHints();
  bool DoRefreshHints(int level, const Pictures& pictures) const;
  void FillPages(const Pictures& pictures);

  void SwitchToHint(int index);
  void EnableHint(int index);
  void StartPageFlipAnimation(int index);
  void ShowControls();
  void HintTaken(GameEventData&);
  void HintSeen(bool seen);
  bool IsFlipping() const { return m_animatingTowardsHintIndex != m_currentHintIndex; }

  int m_hintLevelIndex = -1;  // whose hints the pages show
  int m_currentHintIndex = 0, m_maxHintIndex = 0;
  int m_animatingTowardsHintIndex = 0;            // the current one while no page turns
  Ref<ObjectController> m_currentHintController;  // whose own hints they are, if any
  Ref<ObjectController> m_lastActivatedHintController;
  TweenId m_rising = 0;
};
