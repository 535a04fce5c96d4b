#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/ui/PointerEvents.h"

class Image;
class LevelInterface;
class LevelsTrack;
class LockedStarIcon;
class RectTransform;
class Sprite;

// One level on the track: a small picture. A locked one hangs askew and shows no more than a shape. An open one comes
// forward under the hand, and the stars of its solutions peek out behind it. Chosen, its wall grows over the screen.
class LevelIcon : public Component, public IPointerHover, public IPointerPress {
 public:
  // In each of its three looks the tag "Icon" marks the picture, and "Background" the wall behind that.
  Ref<SceneObject> defaultLevelIcon;  // locked
  Ref<SceneObject> unlockedLevelIcon;
  Ref<SceneObject> chapterIcon;    // a chapter's card
  Ref<Image> border;               // around them all
  Color chapterBorderColor;        // of a chapter's, once it is unlocked
  Ref<SceneObject> iconContainer;  // around all looks: what tilts and swells
  Ref<LockedStarIcon> lockedStarIcon;
  Ref<RectTransform> stars;  // a StackLayout, placed from the picture's upper edge
  Template starPrefab;       // with a Toggle
  float starSpacing = 0;     // canvas pixels
  float pictureSize = 0.8f;  // of the picture's longer side, in those of the icon
  bool isFocused = false;    // the stars hide as soon as the track moves

  // Seconds, sizes and overshoots
  float onStarPopOutSpeed = 0.25f, onStarPopInSpeed = 1;
  float onHoverScale = 1, onHoverScaleSpeed = 1;
  float unlockScale = 1, unlockScaleSpeed = 1, unlockRotateAmount = 1, unlockRotateSpeed = 1;
  float selectedGrowSpeed = 1, selectedGrowDelay = 1, selectedGrowOvershoot = 1;
  float selectedIconSpeed = 1, selectedIconOvershoot = 1;
  std::vector<Asset<AudioClip>> chapterHoverSFX, iconHoverSFX, selectLockedSFX, selectUnlockedSFX, levelUnlockSFX;

  SETTINGS(Component, defaultLevelIcon, unlockedLevelIcon, chapterIcon, border, chapterBorderColor, iconContainer,
           lockedStarIcon, stars, starPrefab, starSpacing, pictureSize, isFocused, onStarPopOutSpeed, onStarPopInSpeed,
           onHoverScale, onHoverScaleSpeed, unlockScale, unlockScaleSpeed, unlockRotateAmount, unlockRotateSpeed,
           selectedGrowSpeed, selectedGrowDelay, selectedGrowOvershoot, selectedIconSpeed, selectedIconOvershoot,
           chapterHoverSFX, iconHoverSFX, selectLockedSFX, selectUnlockedSFX, levelUnlockSFX)

  Ref<LevelInterface> level;  // its entry's template
  bool isUnlocked = false;
  bool isUnlockable = false;  // for the stars that the player has

  void Init(LevelsTrack& track, LevelInterface& shownLevel, Color color);
  void SetLevelIconAppearance(Color color);
  void RefreshIconAppearance();  // as the save has it now
  void IconUnlock(bool mute);
  bool IsTransitioning() const { return TheTweens.IsRunning(m_transition); }

  void PointerEntered() override { OnFocus(); }
  void PointerLeft() override { OnBlur(); }
  void PointerPressed(Vec2 at) override;
  void PointerReleased() override;
  void PointerClicked() override;
  void OnFocus();
  void OnBlur();

 protected:
  void Update() override;
  void Disabled() override { m_isPointedAt = false; }

 private:
  void ShowPicture(const SceneObject& look, const Asset<Sprite>& sprite) const;
  void SetCurrentIcon();
  void SetStars(Color color);
  void SetStarLock(Color color);
  void LightStars();
  void Tilt();

  bool WantsFocus() const;
  void TransitionToState();
  float HiddenStarSpacing() const;

  void Select();
  void StartLevel();
  void UnlockByStars();

  Ref<LevelsTrack> m_track;
  Ref<SceneObject> m_currentIcon;          // the look that shows
  Ref<RectTransform> m_background;         // its wall
  std::optional<Vec2> m_backgroundAtRest;  // its sizeDelta, once it has grown
  bool m_isPointedAt = false;
  bool m_hasFocus = false;
  TweenId m_transition = 0, m_starSpacingTween = 0;
};
