#pragma once
#include "engine/core/Tweens.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/tea_time/HourToFind.h"

class Animator;
class AudioSource;
class CanvasGroup;
class ClockModel;
class LevelInterface;
class OtherHours;
class RotateObject;
class SpriteRenderer;

// A clock on a sunny wall, over which the shadows of branches wander, and that of another clock. One time makes it all:
// the hands, the light, the view from the window and the shadows. When both clocks say the same, they cover each other.
class ClockLevel : public LaidOutLevel<HourToFind> {
 public:
  using BranchShadowDetails = HourToFind::BranchShadowDetails;
  using LevelShadowsDetails = HourToFind::LevelShadowsDetails;

  float WindSpeed = 1;
  float WindStrength = 1;       // how far a branch's end sways, in parts of the picture's width
  float ShadowStrength = 0.2f;  // from 0 to 1
  float LightDistance = 10;     // from where it comes to the wall, in units
  Template BranchShadowPrefab;  // with a BentSprite in it
  Ref<ClockModel> Clock;
  Ref<RotateObject> MinuteHand, HourHand;
  Ref<SceneObject> BranchMinuteHandPivot, BranchHourHandPivot;  // those of the shadow
  // They hold the other shadows. Their parent is where the clock hangs.
  Ref<SceneObject> BottomBranchesFolder, TopBranchesFolder;
  Ref<CanvasGroup> Shadows;            // all of these
  Ref<SceneObject> Light;              // the shadows are as strong as what shines in it
  Ref<SceneObject> BranchHandsParent;  // the shadow of the clock
  Ref<SpriteRenderer> WindowRenderer;  // an endless picture of what goes by in twelve hours
  Ref<Animator> Day;                   // shows its first state at the time that it is, for all else that changes
  Ref<AudioSource> ClockTickingAudioSource;
  Ref<OtherHours> otherHours;  // what a day of its own changes; may be empty
  SETTINGS(LaidOutLevel, layout, WindSpeed, WindStrength, ShadowStrength, LightDistance, BranchShadowPrefab, Clock,
           MinuteHand, HourHand, BranchMinuteHandPivot, BranchHourHandPivot, Shadows, BottomBranchesFolder,
           TopBranchesFolder, Light, BranchHandsParent, WindowRenderer, Day, ClockTickingAudioSource, otherHours)

  using LaidOutLevel::Init;
  void Init(const HourToFind& hour) override;
  // Lays it out, as often as wanted; times are in seconds since twelve.
  void Init(float startTime, float targetTime, const LevelShadowsDetails& levelShadowDetails, bool targetOnTop);

 protected:
  void Enabled() override;
  void Update() override;

 private:
  struct Shadow {
    Ref<SceneObject> object;
    Vec2 place;              // where it lies at twelve
    bool isHanging = false;  // in its picture
  };

  void PlaceShadowClock(bool onTop);
  void BuildShadows(SceneObject& folder, const std::vector<BranchShadowDetails>& shadows, float height);

  void ShowTime();
  void ShowLight();
  void ShowWind();

  bool ShowsTarget() const;
  void SetComplete(bool isComplete);
  void RunOn();
  void TransitionIn(LevelInterface&);
  void TransitionInComplete(LevelInterface&);

  bool m_complete = false;
  float m_targetTime = 0;
  Vec2 m_lightXYRotation;
  float m_branchPlacementExtents = 10;
  float m_windTime = 0;
  float m_fadeIn = 0;    // of shadows and ticking, from 0 to 1
  TweenId m_runsOn = 0;  // to the exact target
  std::vector<Shadow> m_shadows;
};
