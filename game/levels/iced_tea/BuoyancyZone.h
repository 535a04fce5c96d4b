#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Layers.h"
#include "game/objects/LevelObject.h"

class Collider;
class Particles;
class Sprite;
class WaterLevelManager;

// A glass of water, which rises by a certain number of units with each thing that lies in it. A thing counts from when
// it gets into the water until the hand takes it out.
class BuoyancyZone : public LevelObject {
 public:
  struct ObjectDisplacementSize {
    Ref<Collider> displacingObject;
    int units = 0;
    RECORD(displacingObject, units)
  };

  std::vector<ObjectDisplacementSize> DisplacementTable;  // nothing else counts
  Ref<WaterLevelManager> WaterLevel;
  Asset<Sprite> largestGlass;                          // 60 units high
  LayerName noCollideLayerName{"Default"};             // what is on that collision layer doesn't count any longer
  int baseWaterLevel = 0;                              // units in the empty glass
  std::vector<Ref<Collider>> activeDisplacingObjects;  // those in it
  std::vector<Asset<AudioClip>> splashes;              // one is heard for each that gets in
  Ref<Particles> drops;                                // and some of these fly; may be empty
  SETTINGS(LevelObject, DisplacementTable, WaterLevel, largestGlass, noCollideLayerName, baseWaterLevel,
           activeDisplacingObjects, splashes, drops)

  int CurrentWaterLevel() const { return m_currentWaterLevel; }
  bool IsEmpty() const { return activeDisplacingObjects.empty(); }

 protected:
  void Enabled() override;
  void Started() override;
  void PhysicsStep() override;
  void TriggerBegin(Collider& other) override;

 private:
  const ObjectDisplacementSize* Find(const Collider* displacing) const;
  void DoDisplacement(bool immediate);
  void PickedUp(GameEventData& data);

  int m_currentWaterLevel = 0;
  bool m_buoyancyInitialized = false;
  float m_unitConversion = 0;  // world units for each of water
};
