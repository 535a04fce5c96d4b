#pragma once
#include "game/layouts/GridLayoutData.h"
#include "game/layouts/LaidOutLevel.h"

class AudioClip;
class BatteryBox;
class Collider;
class Sprite;
class SpriteRenderer;

// A day's battery box, and what lies around it.
struct Batteries {
  struct Compartment {
    Vec2Int size;  // of each battery, as it lies there
    int count = 0;
    float degrees = 0;  // by which its picture is turned for that
    Asset<Sprite> asleep, awake;
  };
  Color floor;
  GridLayoutData box;
  std::vector<Compartment> compartments;           // as in the box
  std::vector<LevelRandomizer::Scattered> places;  // of all batteries, in their order
};

// Somebody lies on his belly, and turns over only with all his batteries. It is somebody else each day.
class OnHisBellyLevel : public LaidOutLevel<Batteries> {
 public:
  struct Toy {
    Asset<Sprite> back, nape, foot, tail, front;
    Asset<AudioClip> voice;
    RECORD(back, nape, foot, tail, front, voice)
  };

  Ref<BatteryBox> Box;
  Template SampleBattery;            // a Battery with a BoxCollider, and its picture below it
  Ref<Collider> table;               // on which they come to lie
  std::vector<Ref<Collider>> taken;  // but not there
  Ref<SpriteRenderer> floor;         // in the colour of the day
  Ref<SpriteRenderer> back, nape, tail, front;
  std::vector<Ref<SpriteRenderer>> feet;
  float voiceDelay = 0;   // seconds from the last battery to its song
  std::vector<Toy> toys;  // one of them, by the day's seed
  SETTINGS(LaidOutLevel, Box, SampleBattery, table, taken, floor, back, nape, tail, front, feet, voiceDelay, toys)

  void Init(const Batteries& batteries) override;
  bool CheckWinCondition(GameEventData& data) override;

 private:
  void ShowToy(const Toy& toy);
};
