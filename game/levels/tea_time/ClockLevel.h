#pragma once
#include "engine/core/Tweens.h"
#include "game/flow/Level.h"

class Animator;
class AudioSource;
class CanvasGroup;
class ClockModel;
class LevelInterface;
class RotateObject;
class SpriteRenderer;

// A clock on a sunny wall, over which the shadows of branches wander, and that of another clock. One time makes it all:
// the hands, the light, the view from the window and the shadows. When both clocks say the same, they cover each other.
class ClockLevel : public Level {
 public:
  struct BranchShadowDetails {
    std::string name;
    float xPos = 0;  // in its band
    float yPos = 0;
    float zRotation = 0;  // degrees
    bool xFlip = false;
    bool placeAtTop = false;
    Asset<Sprite> texture;
  };
  struct LevelShadowsDetails {
    bool snapToScreenEdges = false;  // of the bands; off: they lie where the clock is
    Vec2 lightXYRotation;
    float topBranchesWorldYOffset = 0;  // from the edge
    std::vector<BranchShadowDetails> topShadows;
    float bottomBranchesWorldYOffset = 0;
    std::vector<BranchShadowDetails> bottomShadows;
  };

  float WindSpeed = 1;
  float WindStrength = 1;  // how far a branch's end sways, in parts of the picture's width
  std::string StartTime = "06:45", TargetTime = "02:50";
  float SuccessThreshold = 1;             // degrees of the hour hand, each of which is two minutes
  float ShadowStrength = 0.2f;            // from 0 to 1
  Vec2 LightXYRotation;                   // how far the light swings up and down, and to the sides, in degrees
  float LightDistance = 10;               // from where it comes to the wall, in units
  float BranchPlacementExtents = 10;      // the shadows wander so far to either side, then come in again at the other
  bool PlaceTargetInTopBranches = false;  // the shadow of the clock hangs upside down
  Template BranchShadowPrefab;            // with a BentSprite in it
  Ref<ClockModel> Clock;
  Ref<RotateObject> MinuteHand, HourHand;
  Ref<SceneObject> BranchMinuteHandPivot, BranchHourHandPivot;  // those of the shadow
  // Shadows that lie in these at first are placed by hand, each a sprite. Their parent is where the clock hangs.
  Ref<SceneObject> BottomBranchesFolder, TopBranchesFolder;
  Ref<CanvasGroup> Shadows;            // all of these
  Ref<SceneObject> Light;              // the shadows are as strong as what shines in it
  Ref<SceneObject> BranchHandsParent;  // the shadow of the clock
  Ref<SpriteRenderer> WindowRenderer;  // an endless picture of what goes by in twelve hours
  Ref<Animator> Day;                   // shows its first state at the time that it is, for all else that changes
  Ref<AudioSource> ClockTickingAudioSource;
  SETTINGS(Level, WindSpeed, WindStrength, StartTime, TargetTime, SuccessThreshold, ShadowStrength, LightXYRotation,
           LightDistance, BranchPlacementExtents, PlaceTargetInTopBranches, BranchShadowPrefab, Clock, MinuteHand,
           HourHand, BranchMinuteHandPivot, BranchHourHandPivot, Shadows, BottomBranchesFolder, TopBranchesFolder,
           Light, BranchHandsParent, WindowRenderer, Day, ClockTickingAudioSource)

  void Init(int randomSeed) override;
  // Lays it out, as often as wanted; times are in seconds since twelve.
  void Init(float startTime, float targetTime, const LevelShadowsDetails& levelShadowDetails, bool targetOnTop);

 protected:
  void Enabled() override;
  void Update() override;

 private:
  struct Shadow {
    Ref<SceneObject> object;
    Vec2 place;  // where it lies at twelve
    bool isTopBranch = false;
  };

  static std::vector<BranchShadowDetails> ReadPlacedShadows(SceneObject& folder, bool isTop);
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
  float m_windTime = 0;
  float m_fadeIn = 0;    // of shadows and ticking, from 0 to 1
  TweenId m_runsOn = 0;  // to the exact target
  std::vector<Shadow> m_shadows;
};
