#pragma once
#include "engine/audio/AudioClip.h"
#include "game/answers/Reason.h"

class ContainableObject;
class Container;
class IndexedAttribute;

// Tin robots that march on the spot. A small heart is seen to beat fast, a large one slowly, and so goes whoever has
// it; the larger they are themselves, the slower. With several hearts they stagger. As soon as they all march, but not
// in step, they run into each other. The antennas stand up as long as they are in step, and hang else.
class TinMarch : public Reason {
 public:
  struct Robot {
    Ref<SceneObject> body;  // with its middle between its feet
    Ref<Container> chest;
    int size = 0;      // in step with the waves, if this and that of its heart are 0 together
    std::string runs;  // the gesture in which it is too quick, and runs into the next; the last such robot's is seen
    RECORD(body, chest, size, runs)
  };
  struct Heart {
    Ref<ContainableObject> heart;
    int size = 0;
    RECORD(heart, size)
  };
  std::vector<Robot> robots;
  std::vector<Heart> hearts;
  std::vector<Ref<SceneObject>> rolling;  // what rolls with the waves
  std::vector<Ref<IndexedAttribute>> antennas;
  std::vector<Asset<AudioClip>> steps;  // heard while they keep step, until the level is over
  float wave = 1.35f;                   // seconds
  float leans = 4, rolls = 12;          // degrees
  Ref<ContainableObject> key;           // knocked out again if they can't set off
  Ref<IndexedAttribute> wound;          // who has it; 0 without
  float wakes = 0.7f, runsDown = 1.6f;  // seconds until it would set off, and from then on until it loses its key
  SETTINGS(Reason, robots, hearts, rolling, antennas, steps, wave, leans, rolls, key, wound, wakes, runsDown)

  bool Holds() const override;
  void Show() override;

 protected:
  void Started() override;
  void Update() override;

 private:
  bool AreInStep() const;
  float Beat(int size) const;  // from -1 to 1
  bool IsTooQuick(const Robot& robot) const;
  float Lean(const Robot& robot) const;
  void Rock();
  void Throb();
  void GiveKeyBack();

  std::vector<float> m_floors;  // on which each stands
  std::vector<float> m_beats;   // of each heart, a frame ago
  Vec3 m_keyRest;
  bool m_minded = false;
  bool m_wasOnLeftFoot = false;
  float m_turned = 0;  // seconds since the key went in for nothing
};
