#pragma once
#include "game/objects/DragObject.h"

// A tool for a board of pegs. Let go it falls, and hangs as soon as its hook points catch on pegs; else it lands on the
// floor, where it tips over. It is placed while each hook point is at one of its own pegs.
class HangingTool : public DragObject {
 public:
  // What it touches, as bits. Lying on the floor it lets other tools pass, in the hand it touches nothing.
  enum CollisionType { None = 0, Floor = 1, Tools = 2, Hooks = 4, All = 7 };

  float FloorImpactTiltForce = 30;      // what tips it over when it lands upright
  float TiltForceHeightNormal = 0.75f;  // where that pushes: from the middle of its collider to the top
  float ApplyTiltMaxDeltaAngle = 4;     // degrees from upright, up to which it is tipped over
  LayerName HitToolsCollisionLayerName = "Default";
  LayerName AvoidToolsCollisionLayerName = "NoCollideObject";
  LayerName PegsCollisionLayerName = "LocalCollision1";
  std::vector<Ref<Collider>> FloorColliders;
  std::vector<Ref<Collider>> HookPoints;   // below it, each with its own object, whose position is where the peg rests
  std::vector<Ref<Collider>> HookTargets;  // the pegs where it belongs
  float PlacedOnHookTolerance = 0.1f;      // units between the two, and less
  bool hangObjectOnStart = false;
  SETTINGS(DragObject, FloorImpactTiltForce, TiltForceHeightNormal, ApplyTiltMaxDeltaAngle, HitToolsCollisionLayerName,
           AvoidToolsCollisionLayerName, PegsCollisionLayerName, FloorColliders, HookPoints, HookTargets,
           PlacedOnHookTolerance, hangObjectOnStart)

  int ActiveCollisions = None;

  void SetActiveCollisions(int collisionTypes);
  void ToggleHookPoints(bool on);
  bool IsHangingOnTargetPegs() const;
  bool TargetHooksWithinRange() const;
  bool HookPointInProximityToHook(const Collider& hookPoint, const Collider& hook) const;
  bool IsTouchingFloor() const;
  bool IsLoose() const { return isBeingHeld || IsTouchingFloor(); }

 protected:
  void Enabled() override;
  void ContactBegin(const Contact& contact) override;  // (replaces) a catch sounds in its own way
  void OnPickup() override;
  bool OnDrop() override;
  void OnPlaced() override;

 private:
  void Land(const Contact& contact);
  void TipOver();
  void Catch();

  bool m_placedSoundPlayed = false;  // once is enough
};
