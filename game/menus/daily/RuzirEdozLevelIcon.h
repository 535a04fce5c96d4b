#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/maths/DateTime.h"
#include "engine/ui/PointerEvents.h"

class Image;
class LevelInterface;
class RectTransform;
class RuzirEdozIconObscurer;
class Sprite;
class StarPaths;
struct RuzirEdozDetails;

// The thing of one day's puzzle, with the star that rises behind it. Chosen, it drops out of sight, the level's wall
// grows over the screen, and the day begins. Beside it stands the Selectable that keys and stick find, and an Animator
// that hears "Covered", "Opens", "Open" and "Pressed", if it has one.
class RuzirEdozLevelIcon : public Component, public IPointerHover, public IPointerPress {
 public:
  Ref<RectTransform> IconContainer;         // goes in front of everything once it is chosen; may be empty
  Ref<RectTransform> IconRect;              // around picture and wall: what swells under the hand
  Ref<Image> IconImage;                     // the picture, no larger than IconRect
  Ref<RuzirEdozIconObscurer> IconObscurer;  // covers a day that has not been opened; may be empty
  Asset<AudioClip> IconHoverSfx, IconClickSfx;
  bool ScaleIconOnUnlock = false;  // an opened day is larger
  float IconGrowOnUnlockScale = 1, IconGrowOnUnlockScaleTime = 1, IconGrowOnUnlockDelay = 0.5f;
  float IconFocusScale = 1.075f, IconFocusScaleTime = 0.33f, IconFocusScaleOvershoot = 1.5f;
  Ref<Image> IconBackgroundRect;        // the wall
  Ref<SceneObject> IconBackgroundAnim;  // shows in its place where the menu asks for it
  float IconBackgroundGrowTime = 1, IconBackgroundGrowOvershoot = 1;
  float IconExitDropTime = 2, IconExitOvershoot = 1;

  // ---- The star
  Ref<Image> StarImage;  // with a nested Canvas
  Ref<Image> StarFill;   // in it: filled as far as solutions have been found
  Asset<Sprite> FullStar, EmptyStar;
  Ref<::StarPaths> StarPaths;  // may be empty
  float StarEntryAnimTime = 0.5f, StarEntryTargetY = 240, StarEntryAnimDelay = 0.5f;
  float StarPostLevelEntryDelay = 1;  // more, right after the level
  Ease StarEntryAnimType = Ease::OutBack;
  float StarEntryAnimOvershoot = 1;
  float StarPopAnimDelay = 0.5f, StarPopAnimTime = 0.5f, StarPopTargetScale = 1.5f;
  Ease StarPopAnimType = Ease::Punch;
  float StarPopAnimOvershoot = 1;
  Asset<AudioClip> StarPopSfx;
  Ease StarPathAnimType = Ease::InSine;

  SETTINGS(Component, IconContainer, IconRect, IconImage, IconObscurer, IconHoverSfx, IconClickSfx, ScaleIconOnUnlock,
           IconGrowOnUnlockScale, IconGrowOnUnlockScaleTime, IconGrowOnUnlockDelay, IconFocusScale, IconFocusScaleTime,
           IconFocusScaleOvershoot, IconBackgroundRect, IconBackgroundAnim, IconBackgroundGrowTime,
           IconBackgroundGrowOvershoot, IconExitDropTime, IconExitOvershoot, StarImage, StarFill, FullStar, EmptyStar,
           StarPaths, StarEntryAnimTime, StarEntryTargetY, StarEntryAnimDelay, StarPostLevelEntryDelay,
           StarEntryAnimType, StarEntryAnimOvershoot, StarPopAnimDelay, StarPopAnimTime, StarPopTargetScale,
           StarPopAnimType, StarPopAnimOvershoot, StarPopSfx, StarPathAnimType)

  // ---- Its day. The record itself stays with the daily manager, which may move it.
  void Init(const RuzirEdozDetails& day, bool doBackgroundAnim);
  bool Initialized() const { return m_initialized; }
  DateTime IconDate() const;
  LevelInterface* IconLevel() const { return m_level; }  // null when the game no longer has it
  bool Opened() const;
  bool IsCovered() const { return IconObscurer && !Opened(); }
  void SetUnlocked(bool unlocked);  // at once
  void DoIconUnlock();              // its cover flies off

  // ---- The hand
  void Focus();
  void Blur();
  void Selected();  // leads into the level
  void PointerEntered() override;
  void PointerLeft() override;
  void PointerClicked() override;

  // ---- Its star. The tweens are none when it moves no further.
  void SetStarVisibility(bool visible, bool bringToFront);
  void SetStarPosition(bool show);  // risen, or hidden behind the picture
  void SetStarCompletion();         // as much of it as has been found
  TweenId PlayStarEntryAnim(bool isPostLevelEntry);
  TweenId PlayStarPopAnim();
  TweenId PlayStarPathingAnim();  // away

 private:
  const RuzirEdozDetails* Day() const;
  void SetIcon(const Asset<Sprite>& sprite);
  Routine LeadIntoLevel();
  TweenId GrowDailyImageBackground();
  void Reset();
  void ToggleStarParticles(bool particlesOn);

  std::string m_dateString;
  Ref<LevelInterface> m_level;
  bool m_initialized = false, m_isUnlocking = false, m_starEntered = false;
  bool m_doBackgroundAnim = false;
  Vec2 m_initialBgSize, m_initialIconScale;
  int m_siblingIndex = 0;  // of the container, where it belongs
};
