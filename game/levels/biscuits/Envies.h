#pragma once
#include "engine/render/DrawPart.h"

class Collider;
class DragObject;
class ObjectSets;
class SceneObject;

// The pupils of a guest, who looks at what it hasn't got: at the plate that holds most of that, or else at what nobody
// has been given yet, most of all at what the hand carries.
class Envies : public DrawPart {
 public:
  Ref<Collider> own;  // its plate
  std::vector<Ref<Collider>> plates;
  Ref<Collider> napkin;  // of somebody who may have one thing, but not more
  std::vector<Ref<ObjectSets>> kinds;
  float reach = 0.21f;  // how far they turn, in units
  SETTINGS(DrawPart, own, plates, napkin, kinds, reach)

  Vec2 Look() const { return m_look; }
  const SceneObject* Missed() const;  // one of a kind that it has none of, though there are several; or null
  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  int CountOn(const Collider& place, const ObjectSets& kind) const;
  int MoreThanOwn(const Collider& plate) const;
  Vec2 Seen() const;

  Vec2 m_look;  // on the way
};
