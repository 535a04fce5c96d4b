#pragma once
#include <algorithm>

#include "engine/core/Component.h"

class Animator;
class Collider;
class ObjectSFX;
class Rigidbody;
class SpriteRenderer;
struct GameEventData;

// Anything in a level that the player can act on: a book, a drawer, a pencil, a knob. It knows whether it is placed,
// meaning that it sits where a solution wants it, and whether it takes input now.
class LevelObject : public Component {
 public:
  INNER_ENUM(SortDirection, Behind, Infront)
  struct AnimTrigger {  // one trigger of an animation to fire
    Ref<Animator> animator;
    std::string triggerName;
    RECORD(animator, triggerName)
  };

  bool preventSelection = false;                  // quick selection never offers it
  bool allowSelectFromWithin = false;             // quick selection may pick it while the cursor lies on it
  bool allowSelectPlaced = false;                 // it stays selectable while placed
  bool grabbable = true;                          // off: it reacts to the click, but is not carried
  Ref<SceneObject> selectionPoint;                // where the cursor aims for it; may be empty
  std::vector<Ref<LevelObject>> dependencies;     // the objects that this one depends on
  bool dependenciesPlacedFirst = false;           // it is placed only after all of them
  bool keepAlive = false;                         // stays enabled when its level is complete
  Ref<SpriteRenderer> renderer;                   // the main picture; its own when left empty
  std::vector<Ref<SpriteRenderer>> subrenderers;  // further pictures, sorted together with the main one
  SortDirection subrendererSortDirection = SortDirection::Behind;
  bool sortSubrenderersOnlyOnPlaced = false;
  Ref<Collider> collider;    // its own when left empty
  Ref<Rigidbody> rigidbody;  // always its own, or none
  Ref<ObjectSFX> objectSFX;  // its own, or none

 private:
  bool placed = false;
  bool m_interactable = true;
  bool m_obscured = false;                // another object covers it
  bool dependenciesMirrorPlaced = false;  // SetPlaced also sets every dependency

 public:
  SETTINGS(Component, placed, preventSelection, allowSelectFromWithin, allowSelectPlaced, grabbable, selectionPoint,
           m_interactable, m_obscured, dependencies, dependenciesPlacedFirst, dependenciesMirrorPlaced, keepAlive,
           renderer, subrenderers, subrendererSortDirection, sortSubrenderersOnlyOnPlaced, collider)

  bool Placed() const { return placed; }
  virtual bool SitsWell() const { return placed; }  // where it is, and not as a misfit
  virtual bool HasPlace() const { return placed; }  // any, be it its own or not
  virtual bool IsAtRest() const { return true; }    // neither does the hand have it, nor does it move by itself
  bool Interactable() const;  // takes input, is not covered, and its body, if it has one, is simulated
  virtual bool PreventSelection() const;
  virtual bool SnapSoundsLikeCollision() const { return false; }  // so the collision itself is silent
  bool Selectable() const { return !PreventSelection(); }
  Vec2 SelectionPoint() const;
  bool HasDependencies() const { return !dependencies.empty(); }
  bool AreDependenciesPlaced() const { return AreAllPlaced(dependencies); }
  template <class Objects> static bool AreAllPlaced(const Objects& objects) {  // what has gone needs no place
    return std::all_of(objects.begin(), objects.end(),
                       [](const LevelObject* object) { return !object || object->Placed(); });
  }

  bool TakesInput() const { return m_interactable; }  // covered or not
  virtual void SetInteractable(bool interactable) { m_interactable = interactable; }
  virtual void SetObscured(bool obscured) { m_obscured = obscured; }
  virtual void SetPreventSelection(bool prevent) { preventSelection = prevent; }
  // Raises the placed or unplaced event when this changes anything, with `overrideData` when it is given.
  virtual void SetPlaced(bool isPlaced, const GameEventData* overrideData = nullptr, bool bypassEventCalls = false);

 protected:
  void Created() override;

 private:
  bool m_isMirroring = false;  // ends the round when dependencies mirror each other
};
