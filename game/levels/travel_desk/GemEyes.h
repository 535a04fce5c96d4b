#pragma once
#include "engine/core/Component.h"

class Animator;
class Collider;
class DragObject;

// Somebody on a chart has gems for eyes, which are open only under the magnifying glass. There is a place for it,
// beside this, but nobody is led there: it is one only while the glass is over it. Left there, one of the eyes winks.
class GemEyes : public Component {
 public:
  Ref<DragObject> glass;
  Ref<Animator> eyes;  // as the glass shows them: "Seen", "Wink"
  SETTINGS(Component, glass, eyes)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void GlassPlaced(DragObject& glass);

  Ref<Collider> m_place;
};
