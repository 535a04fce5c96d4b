#pragma once
#include "game/answers/Reason.h"

class Animator;
class Answers;
class ClickTrigger;
class DragObject;

// As long as it lies idle, those that wait to be looked into call for it, one after the other; and one that has slipped
// from the hand makes the lens flash. Held over one of them, it has that swell at once. What it is left on grows as
// large as it looks in there.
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
  void Touched(ClickTrigger&) { m_isPulled = true; }
  void LeftOn(DragObject& glass);

  Vec3 m_home;  // where it lies each time that the drawer opens
  std::size_t m_called = 0;
  const Thing* m_swollen = nullptr;
  bool m_isPulled = false;  // one of them, by the hand
};
