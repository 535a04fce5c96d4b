#pragma once
#include "engine/maths/Curve.h"
#include "game/mechanics/fire/Flame.h"
#include "game/objects/LevelObject.h"

class AudioClip;
class AudioSource;
class ClickTrigger;
class Match;
class Sprite;
class Wick;

// A candle of any height in a holder. A match lights it: with a normal flame it burns down, with a magic one it grows,
// until a touch puts it out, or it can't go on. While it is lit, wax runs down on it, and its tip melts the shorter it
// is.
class Candle : public LevelObject {
 public:
  struct SetupDetails {
    bool layout = false;  // its place is one in a row along the floor
    bool drips = false;
    int index = 0;                   // of its place in that row
    int candleCount = 1;             // of the row
    Ref<Match> match;                // that can light it
    float floorHeight = 0;           // in its level
    float startHeightNormal = 0.5f;  // 0 to 1
    float burnSpeed = 0;             // heights a second
    Asset<Sprite> holder;
    float holderXOffset = 0;                // of a holder whose candle doesn't stand in its middle
    float holderDepth = 0;                  // units that the candle stands in it
    std::vector<Asset<Sprite>> meltFrames;  // of its tip, from the longest candle to the shortest
    ::FlameType startFlame = ::FlameType::None;
    Vec2 positionRange;  // x of the first place of the row and of the last
    RECORD(layout, drips, index, candleCount, match, floorHeight, startHeightNormal, burnSpeed, holder, holderXOffset,
           holderDepth, meltFrames, startFlame, positionRange)
  };
  struct SelfSetup {
    SetupDetails settings;
    RECORD(settings)
  };
  struct SelfSetupDetails {  // of a candle without a level script
    int SetupIndex = 0;      // of the one that counts
    std::vector<SelfSetup> setups;
    RECORD(SetupIndex, setups)
  };

  bool ExtinguishAtMinMaxSize = true;
  SelfSetupDetails SetupSelfDetails;
  float MagicFlameScale = 1.25f, NormalFlameScale = 1;
  Vec2 BodyHeightRange{50, 300};  // how often its body's picture goes on above itself, at height 0 and 1
  int TipYOffsetInPixels = 3;     // that the tip comes down over the body
  int MaxDrips = 4;               // at a time
  float LeftDripOffset = -1, RightDripOffset = 1;
  Vec2 DripLifetimeRange{1, 2}, DripFrequencyRange{1, 2};  // seconds
  Ref<::Wick> Wick;
  Ref<::Flame> Flame;
  Ref<SpriteRenderer> Tip, Body, Holder;  // any may be missing
  Ref<SceneObject> DripsFolder;
  std::vector<Asset<Sprite>> LeftDripSprites, RightDripSprites;  // they hang from their pivot
  std::vector<Curve> DripCurves;                                 // the width of a drip over its life
  Asset<AudioClip> IgniteNormalSound, IgniteMagicSound, ExtinguishSound, BurnSound;
  float burnVolume = 1;
  SETTINGS(LevelObject, ExtinguishAtMinMaxSize, SetupSelfDetails, MagicFlameScale, NormalFlameScale, BodyHeightRange,
           TipYOffsetInPixels, MaxDrips, LeftDripOffset, RightDripOffset, DripLifetimeRange, DripFrequencyRange, Wick,
           Flame, Tip, Body, Holder, DripsFolder, LeftDripSprites, RightDripSprites, DripCurves, IgniteNormalSound,
           IgniteMagicSound, ExtinguishSound, BurnSound, burnVolume)

  bool IsLit() const { return Flame && Flame->IsLit(); }
  float WickHeight() const;  // in the world
  bool HasSelfSetups() const { return !SetupSelfDetails.setups.empty(); }
  bool PreventSelection() const override;  // there is nothing to do with it until it burns

  void Init(const SetupDetails& settings);
  void SetFlameType(::FlameType flameType, bool doFlameSfx);

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  static constexpr float BURN_UP = 1, BURN_DOWN = -1;
  struct Drip {
    Ref<SceneObject> go;
    const Curve* curve;
    float lifeTime, startTime;  // seconds that are left, and that it had
    bool rises;                 // as the candle does
  };

  void Clicked(GameEventData& data);
  void BodyClicked(ClickTrigger&);
  void Burn();
  void StandInRow();
  void Shape();
  void Melt();
  void UpdateDrips();
  void StartDrip(bool isLeft);
  bool UpdateDrip(Drip& drip) const;  // whether it still runs

  float m_heightNormal = 0;
  SetupDetails m_settings;
  Ref<AudioSource> m_candleAudioSource;
  float m_dripDelayTime = 0;
  std::vector<Drip> m_drips;
  std::vector<Ref<SceneObject>> m_dripSprites;
};
