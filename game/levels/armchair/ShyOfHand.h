#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// A cat that hides from whoever reaches for it, and comes to whoever has something else to do. Its body's animator
// knows how far it has come out as "Trust": 0 it hides, 1 it peeps, 2 it is out. It comes out a step further with each
// thing that the hand carries elsewhere, and lies down across the last one: "Leap". Touched before that, it hears
// "Flinch", and all begins anew; pressed, it also changes places with something that looks like it. All that belongs to
// the cat is in its parent, and moves along.
class ShyOfHand : public Component {
 public:
  std::vector<Ref<DragObjectBase>> occupations;  // what else there is for a hand
  int tasks = 3;                                 // so many times, until the cat comes
  std::vector<Ref<DragObjectBase>> cushions;     // what it changes places with
  std::vector<Ref<SceneObject>> beds;            // where it can lie down
  SETTINGS(Component, occupations, tasks, cushions, beds)

  bool Hides();  // as it is pressed; false: it has come to stay

 protected:
  void LateUpdate() override;

 private:
  void PutDown(const DragObjectBase& thing);
  void Flinch();
  void LieDownOn(const DragObjectBase& thing);
  void MoveTo(Vec2 place, float seconds);

  Ref<DragObjectBase> m_carried;
  Vec2 m_takenFrom;
  int m_tasks = 0;
  int m_trust = 2;      // it is curious at first
  float m_touched = 0;  // seconds
  bool m_comes = false;
};
