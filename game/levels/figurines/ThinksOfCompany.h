#pragma once
#include "engine/core/Component.h"

class LooksAhead;
class SpriteRenderer;

// A thought that comes to the first of some figurines that misses something before its nose, with a picture of that.
class ThinksOfCompany : public Component {
 public:
  std::vector<Ref<LooksAhead>> figurines;
  Ref<SceneObject> bubble;   // as long as that is seen, the thought stays with whoever has it
  Ref<SpriteRenderer> wish;  // in it
  SETTINGS(Component, figurines, bubble, wish)

 protected:
  void Update() override;

 private:
  bool m_isSeen = false;
  int m_times = 0;  // that it has been seen
};
