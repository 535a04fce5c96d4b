#pragma once
#include "engine/core/Component.h"

class LooksAhead;
class SpriteRenderer;

// A thought that comes to whoever misses something before its nose, and is next to what the hand has moved last: of
// itself, with that before its nose.
class ThinksOfCompany : public Component {
 public:
  std::vector<Ref<LooksAhead>> figurines;
  Ref<SceneObject> bubble;  // as long as that is seen, the thought stays with whoever has it
  Ref<SceneObject> wish;    // in it, with the two pictures
  Ref<SpriteRenderer> self, other;
  SETTINGS(Component, figurines, bubble, wish, self, other)

 protected:
  void Update() override;

 private:
  void Show(const LooksAhead& one, const SceneObject& missing);

  bool m_isSeen = false;
  int m_times = 0;          // that it has been seen
  Ref<LooksAhead> m_moved;  // by the hand, last
};
