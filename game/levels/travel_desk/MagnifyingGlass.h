#pragma once
#include "game/answers/Reason.h"

class Answers;
class DragObject;
class SpriteRenderer;
struct GameEventData;

// It comes by itself to look at what is touched, and touched itself, at whatever comes next. As long as it lies idle,
// those that wait to be looked into call for it, one after the other.
class MagnifyingGlass : public Reason {
 public:
  struct Thing {
    Ref<Answers> thing;
    Ref<SceneObject> finishedSign;  // shows that it is done
    RECORD(thing, finishedSign)
  };
  std::vector<Thing> things;
  Ref<SpriteRenderer> wish;  // of somebody else: shows who has called; may be empty
  SETTINGS(Reason, things, wish)

  void Show() override;

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void Touched(GameEventData& data);
  void LetGo(DragObject& glass);
  const Thing* Next();  // that waits to be looked into; null once there is none
  void LookAt(const Thing& thing);

  Ref<DragObject> m_glass;
  Vec3 m_home;  // where it lies each time that the drawer opens
  std::size_t m_called = 0;
};
