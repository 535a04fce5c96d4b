#pragma once
#include "engine/core/Component.h"
#include "engine/physics/Hull.h"

class Rigidbody;
struct SolidShape;

// A shape that things touch and that points, rays and other shapes can find. It belongs to the nearest Rigidbody on its
// object or above; without one it is scenery. Settings change through their Set functions, and every question knows at
// once what changed a line before, also when only a parent moved. All questions may be asked at any time: of a collider
// that is inactive, switched off or part of a template too.
class Collider : public Component {
 public:
  Vec2 Offset() const { return m_offset; }
  void SetOffset(Vec2 offset);
  bool IsTrigger() const { return m_trigger; }
  void SetTrigger(bool isTrigger);
  bool IsUsedByComposite() const { return m_usedByComposite; }
  void SetUsedByComposite(bool isUsed);

  Bounds WorldBounds() const;            // flat, at z 0
  bool Contains(Vec2 point) const;       // false unless live
  bool ShapeContains(Vec2 point) const;  // live or not
  Vec2 ClosestPoint(Vec2 point) const;   // the point itself when inside

  Rigidbody* Body() const;  // null for scenery
  // In the scene, active, enabled, and its body (if any) simulated: only then do queries find it and things touch it.
  bool IsLive() const;

  const std::vector<Hull>& WorldShape() const;
  const std::vector<Hull>& OwnShape() const;  // in the object's own plane

  SETTINGS(Component, m_offset, m_trigger, m_usedByComposite)

  Collider() { ++s_changes; }
  ~Collider() override;

 protected:
  virtual std::vector<Hull> MakeShape() const = 0;        // in the object's own plane, without the offset
  virtual bool IsShapeOutdated() const { return false; }  // for what no Set function tells
  void Reshaped();

  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Destroyed() override;
  void LayerChanged() override;
  void SettingsAnimated() override;

 private:
  friend class CompositeCollider;
  friend class Physics;
  friend class Contacts;
  friend class Solver;
  friend class IgnoredPairs;

  static unsigned Changes();  // rises when any collider may have changed in other ways than its place
  void Place() const;
  void BeginAnew();  // what it touches ends, and begins again if it still touches

  Vec2 m_offset;                   // of the shape, in the object's own plane
  bool m_trigger = false;          // lets everything through, and tells who comes and goes
  bool m_usedByComposite = false;  // its shape is part of the CompositeCollider on its object or above

  mutable std::vector<Hull> m_shape, m_worldShape;
  mutable Rect m_worldBox;
  mutable Affine m_placedAt;
  mutable bool m_isShapeKnown = false;
  mutable unsigned m_shapeVersion = 0, m_shapePlaced = 0, m_placeVersion = 0;  // rise with every change

  mutable Ref<Rigidbody> m_body;
  mutable bool m_hasBody = false, m_isInScene = false;
  mutable unsigned m_bodyFoundAt = 0;  // 0: not yet

  static inline unsigned s_changes = 0;  // of any collider

  // What physics keeps of a collider that it knows.
  struct Known {
    unsigned number = 0;  // in the order of coming; 0 while it is not known
    int place = -1;       // in the tree for queries, while it is live
    unsigned age = 0;     // contacts that began at another age are over
    unsigned rules = 0;   // rises when it may touch others than before
    unsigned placeSeen = 0, rulesSeen = 0, bodySeen = 0, bodyRulesSeen = 0;
    bool isToCheck = false;  // for contacts
    bool isToFit = false;    // into the solver
    bool rodeAlong = false;  // with the bodies around it
  } m_known;
  int m_ignoreRow = -1;
  SolidShape* m_solid = nullptr;
};
