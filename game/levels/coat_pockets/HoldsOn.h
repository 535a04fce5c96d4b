#pragma once
#include "engine/core/Component.h"

class Animator;
class Beckons;
class Collider;
class DragObject;
class LineRenderer;
struct GameEventData;

// Somebody who lives in a lining, and has a paw on what slipped through to them. It can be pulled at, but they pull it
// back, until they are given what they would rather have: then the two things change places.
class HoldsOn : public Component {
 public:
  Ref<Collider> home;    // nothing else may lie there
  Ref<Collider> reach;   // as far as it can be pulled
  Ref<DragObject> wish;  // has its place at home
  Ref<SceneObject> paw;
  Ref<LineRenderer> arm;  // from its own object to the paw
  Ref<Animator> animator;
  Ref<Beckons> thought;  // of the wish
  SETTINGS(Component, home, reach, wish, paw, arm, animator, thought)

  bool Has(const DragObject& thing) const { return m_holds == &thing; }

 protected:
  void Enabled() override;
  void Started() override;
  void LateUpdate() override;

 private:
  void Dropped(GameEventData& data);
  void WishPlaced(DragObject& placed);

  Ref<DragObject> m_holds;
  Vec3 m_keepsItAt;
};
