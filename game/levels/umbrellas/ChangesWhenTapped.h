#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class DragObject;

// Taken and let go on the spot, a thing goes into the next state of its IndexedAttribute; carried, it stays as it is.
// This lies above the things, so that they have changed by the time that they look for a place.
class ChangesWhenTapped : public Component {
 public:
  std::vector<Ref<DragObject>> things;
  SETTINGS(Component, things)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Taken(DragObject&);
  void LetGo(DragObject& thing);

  Vec2 m_takenAt;  // by the hand
  bool m_isCarried = false;
};
