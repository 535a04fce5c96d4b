#pragma once
#include "engine/core/Component.h"

class DragObject;

// A cloth at which somebody pulls, until it slides back: what stands on it goes along.
class TakesAlong : public Component {
 public:
  std::vector<Ref<DragObject>> things;
  SETTINGS(Component, things)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  struct Standing {
    Ref<DragObject> thing;
    Vec3 at;
  };
  std::vector<Standing> m_along;  // as it stood before, while somebody pulls
  Vec3 m_rest;
};
