#pragma once
#include "engine/maths/Geometry.h"
#include "game/objects/ObjectController.h"

class Collider;
class PlaceableObject;
class ScatterGrid;
class SpriteRenderer;

// The puzzle of laying things out mirrored about the line through the world's origin. It gives each thing that is not
// symmetrical in itself a mirrored partner, scatters them all without overlaps, and is solved for good once each is
// opposite its partner or on the line.
class SymmetricalPlaceables : public ObjectController {
 public:
  float MaxPositionDist = 0.1f;                        // units by which they may be off
  Ref<SpriteRenderer> SeamSprite;                      // on the line; it shrinks away in the end
  Ref<SceneObject> ObjectsContainer;                   // their parent; they are scattered over its collider
  std::vector<Ref<PlaceableObject>> PlaceableObjects;  // without their partners, which follow behind them
  bool AllowOverlap = false;                           // of two that match, the partner then lies behind
  float OverlapTolerance = 0;                          // the part of the smaller of two that may be covered
  float OverlapTintAmount = 0;                         // 0 to 1: how much what overlaps darkens
  bool RequirePlacementInBounds = false;               // they also have to lie on boundsCollider
  Ref<Collider> boundsCollider;
  SETTINGS(ObjectController, MaxPositionDist, SeamSprite, ObjectsContainer, PlaceableObjects, AllowOverlap,
           OverlapTolerance, OverlapTintAmount, RequirePlacementInBounds, boundsCollider)

  // Lays the puzzle out anew with these. The draws from TheRandom and their order make the arrangement.
  void Init(std::vector<Ref<PlaceableObject>> placeableObjects, bool clearPrevious);  // clear: the others are destroyed
  void SetNewObjects(const std::vector<Ref<LevelObject>>& objects);

 protected:
  void Started() override;
  void Enabled() override;

 private:
  static constexpr float AREA_TEST_STEP = 0.1f;  // units of a cell, where they are scattered

  void InitializeObjects();
  void SetupObjects();
  void PositionObjects(const Bounds& area);
  static ScatterGrid GetObjectGridPoints(const PlaceableObject& placeable);

  void CheckObjectsSymmetry(PlaceableObject& dropped);
  void ObjectIsMoving(PlaceableObject& moving);
  bool MayPlace(const PlaceableObject& placeable) const;  // it lies well, and so does its partner
  void CheckObjectsPlacement(PlaceableObject& snappedObj);
  void MarkOverlaps();
  int GetObjectOverlapCount(const PlaceableObject& placeable, bool includeHeld = false) const;
  void UpdateSolvedCondition();

  bool m_initialized = false;
};
