#pragma once
#include "game/answers/Beckons.h"

// A ribbon: its lower end swings over to where it would rather be.
class EndSwings : public Beckons {
 public:
  Ref<SceneObject> goal;
  SETTINGS(Beckons, goal)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  void Beckon() override { m_since = 0; }  // (replaces)

 private:
  float m_since = -1;  // seconds; below 0 it rests
};
