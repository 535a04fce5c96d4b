#pragma once
#include "game/mechanics/storage/Drawer.h"

class BoxCollider;

// Slides out of a box, and only what is out can be filled: its inside grows as it is pulled. A thing that is too long
// for that sticks out and keeps it from closing.
class DrawerExpandable : public Drawer {
 public:
  std::vector<Ref<BoxCollider>> AdjustingWallColliders;  // along its track: they reach from the anchored one to the box
  Ref<BoxCollider> AnchoredWallCollider;                 // its front end
  std::vector<Ref<BoxCollider>> BackWallColliders;       // at the box's edge, where they stay
  Ref<SpriteRenderer> boxRenderer;                       // what has left its picture has left the drawer
  Ref<SceneObject> ClosestBoxEdgePoint, FarthestBoxEdgePoint;  // where the box opens, and its other end
  Ref<Collider> MaskCollider;                                  // covers the contents in place of the floor
  std::vector<Ref<LevelObject>> Obstacles;                     // they stick out however far it is open
  float MinimimumOpeningThresholdForTargets = 0;               // units that it has to be open for its targets to count
  float MinimimumLostSpaceOnObstruction = 0;                   // units that whatever sticks out keeps it open at least
  float FloorActivationThreshold = 0.1f;                       // the part of its way before which it has no inside

  SETTINGS(Drawer, AdjustingWallColliders, AnchoredWallCollider, BackWallColliders, boxRenderer, ClosestBoxEdgePoint,
           FarthestBoxEdgePoint, MaskCollider, Obstacles, MinimimumOpeningThresholdForTargets,
           MinimimumLostSpaceOnObstruction, FloorActivationThreshold)

  float CurrentOpeningSize() const;  // units
  bool CanFitObject(const LevelObject& object) const;
  bool LargeEnoughForTarget() const { return CurrentOpeningSize() > MinimimumOpeningThresholdForTargets; }
  std::vector<LevelObject*> RemoveExternalObjects();  // and tells which

  void Init() override;
  float NormalizedDrawerPosition() const override;
  bool CalculateManualIsDrawerOpen() const override;
  void AddObject(LevelObject& added) override;
  void RemoveObject(LevelObject& removed) override;

 protected:
  void PhysicsStep() override;
  void SetContainedObjectsInteractable() override {}  // the box covers them

 private:
  struct WallInfo {  // at first, below the drawer
    Ref<BoxCollider> wall;
    Vec2 position, size;
  };

  void SetWallsAndFloorSize();
  void AdjustFloor();
  void SetContentEnabled(LevelObject& content, bool enabled);
  void SetInside(const LevelObject& content, bool isInside);
  float Protrusion(const LevelObject& content, Vec2 outwards) const;  // units along the track
  void LimitClosing();

  std::vector<WallInfo> m_adjustingWalls, m_backWalls;
  std::vector<Ref<BoxCollider>> m_targets;  // tagged "Target", below it
  std::vector<Ref<LevelObject>> m_improperlyContainedObjects;
  Vec2 m_startLoc, m_originalClosedPosition;  // below its parent
};
