#pragma once
#include "engine/core/Tweens.h"
#include "game/answers/Reason.h"

class Animator;
class Answers;
class ClickTrigger;
class DragObject;

// As long as it lies idle, those that wait to be looked into call for it, one after the other; and one that has slipped
// from the hand makes the lens flash. From the second time on it also leaps towards that, and back, until it has been
// of use once. Held over one of them, it has that swell at once. What it is left on grows as large as it looks in
// there.
class MagnifyingGlass : public Reason {
 public:
  struct Thing {
    Ref<Answers> thing;
    Ref<SceneObject> finishedSign;  // shows that it is done
    RECORD(thing, finishedSign)
  };
  std::vector<Thing> things;
  Ref<Animator> lens;  // "Flash"
  SETTINGS(Reason, things, lens)

  void Show() override;

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  const Thing* Below() const;  // what waits to be looked into, or null
  void Grow(const Thing* seen, float size, float seconds);
  void Touched(ClickTrigger& trigger);
  void SlippedAway(const SceneObject& thing);
  void LeapTowards(const SceneObject& thing);
  void LeftOn(DragObject& glass);

  Vec3 m_home;  // where it lies each time that the drawer opens
  std::size_t m_called = 0;
  const Thing* m_swollen = nullptr;
  Ref<SceneObject> m_pulled;  // one of them, by the hand
  int m_slips = 0;            // from the hand, of any of them
  TweenId m_leap = 0;
};
