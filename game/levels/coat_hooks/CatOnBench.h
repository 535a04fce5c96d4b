#pragma once
#include "game/answers/TriesAgain.h"

class Animator;
class DragObject;

// Whose paw it is that tugs at what hangs low. Once nothing does, the cat gets up on the bench, which takes it along,
// and has whatever hangs above that. Its animator is told "Up", "Down" and "Tug".
class CatOnBench : public Component, public ITries {
 public:
  struct Hat {  // what it ends up below, and its picture there
    Ref<DragObject> thing;
    Ref<SceneObject> cat;
    RECORD(thing, cat)
  };

  Ref<DragObject> bench;
  std::vector<Ref<DragObject>> dangling;  // what it can't resist; safe from below once it is placed
  std::vector<Hat> hats;
  SETTINGS(Component, bench, dangling, hats)
  OPERATIONS(Component, GetUnderHat)

  bool IsUp() const { return m_isUp; }
  bool IsInVain() const override { return m_isUp && m_tempted > 0; }
  void Try() override;  // to get one of them
  void GetUnderHat();   // called by the animation of the ending

 protected:
  void Update() override;

 private:
  std::vector<DragObject*> InReach() const;
  void Tug(DragObject& thing);

  bool m_isUp = false;
  float m_tempted = 0;  // seconds
  int m_tugs = 0;
};
