#pragma once
#include "game/answers/Reason.h"

class Answers;
class DragObject;

// As long as it lies idle, those that wait to be looked into call for it, one after the other. What it is left on grows
// as large as it looks in there.
class MagnifyingGlass : public Reason {
 public:
  struct Thing {
    Ref<Answers> thing;
    Ref<SceneObject> finishedSign;  // shows that it is done
    RECORD(thing, finishedSign)
  };
  std::vector<Thing> things;
  SETTINGS(Reason, things)

  void Show() override;

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void LeftOn(DragObject& glass);

  Vec3 m_home;  // where it lies each time that the drawer opens
  std::size_t m_called = 0;
};
