#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"
#include "game/objects/LevelObject.h"

class RadialDance;

// Slides along its own spoke, and all of its kind in the dance with it: up when the hand comes towards the middle, down
// when it goes outwards. Let go far enough outside, all leave together. What it lies below points its spoke.
class SpokePiece : public LevelObject {
 public:
  float successYValue = 4;  // units from the middle, from which on it leaves
  float opensFrom = 0;      // likewise, from which on it gets there by itself, and leaves; 0: only by the hand
  TweenDescription exitDesc{.time = 1, .type = Ease::InCubic};
  SETTINGS(LevelObject, successYValue, opensFrom, exitDesc)

  bool isBeingInteractedWith = false;

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

  virtual bool MayTake(Vec2) const { return true; }           // the hand, there (replace)
  virtual float Limited(float place) const { return place; }  // on its spoke (replace)
  std::vector<SpokePiece*> Kind() const;                      // itself, too

 private:
  void Clicked();
  void Released();
  void LeaveTogether();
  void OpenFully();
  void Leave(const TweenDescription& tween);
  void HasLeft();

  Ref<RadialDance> m_dance;
  float m_grab = 0;  // the hand's distance from the middle, at first, and its own place
  float m_place = 0;
};
