#pragma once
#include "engine/core/Ease.h"
#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedAttribute.h"

class BoxCollider;
class BuoyancyZone;
class Liquid;
class Shake;
class SpriteRenderer;

// The water of a glass: how high it stands, what it lifts, and, once it has come to rest, its units as a state.
class WaterLevelManager : public IndexedAttribute {
 public:
  Ref<SpriteRenderer> WaterRenderer;  // sliced, with its pivot at the bottom
  Ref<Liquid> Buoyancy;
  Ref<BoxCollider> BuoyancyZone;  // all the water
  Ref<SceneObject> surface;       // rides on it; may be empty
  Ease waterEase = Ease::OutBack;
  float waterLevelSpeed = 1;  // seconds of each movement
  float waterLevelOvershoot = 1;
  bool doWaterSurfaceVariation = false;   // it sways meanwhile
  float waterSurfaceVariationAmount = 1;  // degrees
  SETTINGS(IndexedAttribute, WaterRenderer, Buoyancy, BuoyancyZone, surface, waterEase, waterLevelSpeed,
           waterLevelOvershoot, doWaterSurfaceVariation, waterSurfaceVariationAmount)

  float waterLevel = -1;          // where it stands or goes to
  float indexableWaterLevel = 0;  // where it came to rest; negative while it moves

  Range IndexRange() const override { return {0, 60}; }
  void MoveWaterLevel(float newLevel, bool immediate);  // not while it still moves
  void SetWaterLevel(float level);                      // at once
  void SetIndexableWaterLevel(float level);             // it has come to rest there, or moves when that is negative

 protected:
  void Started() override;
  void Disabled() override;

 private:
  Ref<::BuoyancyZone> m_zoneInfo;
  Ref<Shake> m_waterSurfaceVariation;
  TweenId m_waterLevelTween = 0;
};
