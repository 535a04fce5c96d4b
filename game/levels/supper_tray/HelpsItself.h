#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObjectBase;
class SpriteRenderer;

// Somebody asleep who helps themselves to a thing that lies on them, or on a tray on them, anywhere but in their own
// dish, in which nothing tempts. They keep it with them.
class HelpsItself : public Component {
 public:
  Ref<DragObjectBase> thing;
  Ref<Collider> within;      // where they smell it
  Ref<Collider> own;         // dish
  Ref<SceneObject> hoard;    // where they keep it
  Ref<SpriteRenderer> arm;   // points to the left, and is stretched as far as it has to reach
  Ref<SceneObject> resting;  // that arm, as it lies there all the while
  float patience = 0.9f;     // seconds
  SETTINGS(Component, thing, within, own, hoard, arm, resting, patience)

 protected:
  void Update() override;

 private:
  bool IsTempted() const;
  void Reach();

  float m_tempted = 0;  // seconds
  float m_reach = 0;    // 0 to 1, on the way there
  bool m_takes = false, m_drags = false;
};
