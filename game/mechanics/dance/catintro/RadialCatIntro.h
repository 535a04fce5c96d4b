#pragma once
#include "engine/audio/AudioClip.h"
#include "game/events/GameEvents.h"
#include "game/mechanics/dance/catintro/CircleManager.h"

class Animator;
class QueueMusic;
class Sprite;

// A party's beginning. In the dark somebody opens its eyes; a touch, and light falls on a cat that wants to be stroked
// in time with the music. It asks for it, its tail taps, and a disc grows to the rim of its dish, all with each note.
// With each such stroke more of what lies about it opens, and after enough of them in a row it dances, while circles in
// all colours run across the table. At any other time it is busy, and a stroke shuts all that has opened. Whoever has
// tried for a minute may stroke it as they like.
class RadialCatIntro : public Component {
 public:
  struct HiddenSettings {
    Color CatHiddenBGColor{0, 0, 0, 1};
    float EyesOpenDelay = 1;              // seconds, as are all times
    Vec2 BlinkIntervalRange{1, 3};        // at least and at most
    std::vector<Ref<SceneObject>> scene;  // seen in the dark only
    RECORD(CatHiddenBGColor, EyesOpenDelay, BlinkIntervalRange, scene)
  };
  struct RevealSettings {
    Color CatRevealBGColor;
    float RevealCircleAnimTime = 0.5f;    // in which light falls in, from the middle outwards
    std::vector<Ref<SceneObject>> scene;  // inactive before
    RECORD(CatRevealBGColor, RevealCircleAnimTime, scene)
  };
  struct PetSettings {
    std::vector<Color> CircleColors;       // of the disc, one after another
    float BGCircleRadius = 2.5f;           // units, at each note
    float BeatPressInterval = 4;           // beats from note to note
    float InputErrorMarginNormal = 0.15f;  // how far off counts, as a part of half the way to the next note
    int TargetPetCount = 6;                // in time, in a row
    float EndStageDelay = 2;
    int AutoCompletePetCount = 8;                           // after more strokes than this, and a minute, any will do
    std::vector<Ref<Animator>> Garnish;                     // "Open", one after another with these strokes
    std::vector<Asset<AudioClip>> PurringSFX, ChirpingSFX;  // one of them
    std::vector<Asset<AudioClip>> GoodPetSFX;               // for each of them its own
    Vec2 PurrVolumeRange{0.25f, 0.5f};
    RECORD(CircleColors, BGCircleRadius, BeatPressInterval, InputErrorMarginNormal, TargetPetCount, EndStageDelay,
           AutoCompletePetCount, Garnish, PurringSFX, ChirpingSFX, GoodPetSFX, PurrVolumeRange)
  };
  struct DanceSettings {
    std::vector<Color> CircleColors;  // in their order; the last circle has the last one
    float CircleGrowBeats = 1, CircleEmissionRateInBeats = 1;
    Ref<SpriteRenderer> CatFlips;              // inactive before
    std::vector<Asset<Sprite>> CatFlipFrames;  // its pictures
    std::vector<int>
        FrameAdvanceCircleCounts;  // with which circle each of them comes; one more number is the last circle
    Ref<QueueMusic> CatFlipMusic;  // may be empty
    RECORD(CircleColors, CircleGrowBeats, CircleEmissionRateInBeats, CatFlips, CatFlipFrames, FrameAdvanceCircleCounts,
           CatFlipMusic)
  };

  Template circle;  // for a CircleManager
  Ref<SceneObject> BackCircles, FrontCircles;
  int CircleCount = 10;
  Ref<Animator> CatImage;   // is told "GoodPet" and "BadPet"
  Ref<Animator> EyesImage;  // "EyesOpen" and "EyesBlink"
  Ref<Animator> TailImage;  // the parameter "Note" of this, the cat and the garnish goes from 0 to 1 between two notes
  HiddenSettings HiddenStageSettings;
  RevealSettings RevealStageSettings;
  PetSettings PetStageSettings;
  DanceSettings DanceStageSettings;
  SETTINGS(Component, circle, BackCircles, FrontCircles, CircleCount, CatImage, EyesImage, TailImage,
           HiddenStageSettings, RevealStageSettings, PetStageSettings, DanceStageSettings)
  OPERATIONS(Component, OnCatFlipEvent)

  bool IsComplete = false;

  void Init();
  void OnClick();         // the hand comes down on it
  void OnCatFlipEvent();  // from now on new circles come in front again; its dance calls this
  Color BackgroundColor() const;

  float NormalToClosestNote() const;  // 0 at a note, 1 halfway between two
  int HitCount() const { return m_hits; }

 protected:
  void Update() override;

 private:
  enum class Stage { None, Hidden, Revealed, Petting, Dancing };

  void Blink();
  void Reveal();
  void Pet();
  bool IsInTime() const;
  void SpreadRing(Color color);
  void ShowGarnish();
  void ShowNote();
  void ShowDiscs();
  void BeginDance();
  void Dance();
  void EmitCircle();
  void ShowCatFrame();
  Color CircleColor(int index) const;
  void Purr() const;

  CircleManager m_circles;
  Stage m_stage = Stage::None;
  double m_startTime = 0;
  float m_wait = 0;                           // until the next blink, or the next circle
  Ref<SpriteRenderer> m_underlay, m_overlay;  // discs
  int m_colorCycleIndex = 0, m_hits = 0, m_attempts = 0;
  double m_firstNote = 0;  // the number of that of the first stroke
  float m_hold = 0, m_endDelay = -1;
  int m_circleIndex = 0;
  std::size_t m_catFrameIndex = 0;
  bool m_isLast = false;  // the last circle grows
  CircleManager::CircleType m_circleType = CircleManager::CircleType::Foreground;
};
