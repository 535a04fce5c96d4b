#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Animator;
class PanObject;

// A print of the wallpaper in its colours. It slides along with its strip, unseen, until it passes the thing that it
// belongs to: then its animator's switch "Met" is on. Where it stays, the thing's animator has a switch of its name.
class ColouredPrint : public Component {
 public:
  Ref<PanObject> strip;
  int solution = 0;  // of the strip: where the print lies as it does in the level's file
  Ref<Animator> thing;
  SETTINGS(Component, strip, solution, thing)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Vec2 m_home;
};
