#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/FieldTypes.h"
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"

class CanvasGroup;
class CascadingStripes;
class Image;
class Level;
class LevelCompletionStar;
class LevelInterface;
class RectTransform;
struct GameEventData;

// Celebrates a solved level: with a star for each of its solutions, of which a new one bursts, and a word of praise.
// Then it offers what to do next.
class LevelSuccess : public Component {
 public:
  Ref<CascadingStripes> stripes;
  Ref<CanvasGroup> label;         // the praise, beside the last star
  Ref<RectTransform> stars;       // the row
  Template starPrefab;            // one of them, with a LevelCompletionStar
  Ref<Image> flash;               // over the whole screen; may be empty
  float successTriggerDelay = 1;  // seconds that what is done stands free, before the stars and the offer
  float starStagger = 0.25f;      // from one star to the next
  bool showLabel = true;
  float labelPopSpeed = 0.5f;  // seconds in which it comes, and goes
  float labelStays = 0;        // seconds between the two, beside those of the stars
  Ease labelPopInTween = Ease::OutElastic, labelPopOutTween = Ease::InBack;
  bool doFlashOnLevelComplete = false;
  float flashOpacity = 1;
  float flashSpeed = 1;                                    // seconds until it has faded
  bool debugStripes = false, debugStars = false;           // each press shows them
  Asset<AudioClip> defaultStarSfx, newStarSfx, noStarSfx;  // for a solution that was known, a new one, and none
  SETTINGS(Component, stripes, label, stars, starPrefab, flash, successTriggerDelay, starStagger, showLabel,
           labelPopSpeed, labelStays, labelPopInTween, labelPopOutTween, doFlashOnLevelComplete, flashOpacity,
           flashSpeed, debugStripes, debugStars, defaultStarSfx, newStarSfx, noStarSfx)

  void ShowReplayMenu(const LevelInterface& level);

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void LevelHasComeIn(GameEventData& data);
  void LevelLeaves(GameEventData&);
  void LevelIsGone(GameEventData&);
  void LevelComplete(GameEventData& data);
  Routine ShowRetryMenu(Ref<Level> solved);

  std::vector<LevelCompletionStar*> Stars() const;
  void ClearStars();
  void SetupCompletionStars(const LevelInterface& level);
  void PopCompletionStars(const LevelInterface& level);
  void LineUp();
  void DoCompletionFlash() const;
  void PopLabel(int numStars);
  void PlaceLabel(float part) const;

  Vec2 m_labelPos;  // where it rests
  TweenId m_pop = 0;
};
