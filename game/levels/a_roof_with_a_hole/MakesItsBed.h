#pragma once
#include "engine/core/Component.h"

class Answers;
class StarlitRoof;

// A cat on a cold floor. Whichever bundle is left over once the others lie on the roof is its bed: it asks for that at
// once, and soon pulls it below itself. As long as it has never been dark, it waits for a long rest of the hand, which
// may yet put that up there, too.
class MakesItsBed : public Component {
 public:
  Ref<StarlitRoof> roof;
  Ref<SceneObject> bed;
  Ref<Answers> cat;
  SETTINGS(Component, roof, bed, cat)

 protected:
  void Update() override;

 private:
  float m_leftOver = 0;  // seconds
};
