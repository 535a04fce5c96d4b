#pragma once
#include "game/mechanics/storage/Drawer.h"
#include "game/objects/ITargetDelegate.h"

// The drawers of a level, and the things that can be put into them. What is let go over an open drawer lies in it from
// then on, and meets only what else lies there. As the things' targetDelegate it keeps them from targets in closed
// drawers. It is never solved: a Draggables judges where they are, and an ObjectControllerSet names that one.
class DrawerController : public ObjectController, public ITargetDelegate {
 public:
  // The player pulls a drawer, or clicks it open and shut, or each click shuts the open one and opens the next.
  INNER_ENUM(DrawerActionType, Manual, Toggle, Swap)

  std::vector<Ref<Drawer>> Drawers;  // a drawer inside another one comes after it
  std::vector<Ref<LevelObject>> DrawerableObjects;
  DrawerActionType DrawerAction = DrawerActionType::Manual;

  // ---- What a carried thing does
  bool OpenOnHandleHover = false;                // Toggle: held over the handle of a closed drawer, it opens that
  bool CloseOnHandleHover = false;               // or closes an open one
  bool OnlyUseHoverOnObjectStateChange = false;  // only to go in, or right after it has come out of that drawer
  std::vector<Ref<Collider>> SwapZones;          // Swap: where it swaps the drawers; without any, off the open one

  // ---- Swap: each drawer comes by its own handle, clicked or pulled, or by what OpenOnHandleHover says. The open one
  // makes way as far as it has come. What is let go meanwhile waits for the drawer that arrives there.
  bool SwapByHandle = false;

  // ---- Things in no drawer
  Ref<SceneObject> LooseObjectsContainer;  // their parent
  float addToLooseDelay = 0;               // seconds until what was let go over a closed drawer counts as one of them
  bool DoPassiveDetection = true;          // things that move by themselves leave their drawer
  bool DoPassivePickup = false;            // and get into another one
  bool MoveObjectsOutFromUnderDrawers = false;
  float MoveOutFromUnderDrawerSpeed = 20;  // units per second

  SETTINGS(ObjectController, Drawers, DrawerableObjects, DrawerAction, OpenOnHandleHover, CloseOnHandleHover,
           OnlyUseHoverOnObjectStateChange, SwapZones, SwapByHandle, LooseObjectsContainer, addToLooseDelay,
           DoPassiveDetection, DoPassivePickup, MoveObjectsOutFromUnderDrawers, MoveOutFromUnderDrawerSpeed)

  Drawer* CurrentDrawerForObject(const LevelObject& object) const;                    // null for what lies in none
  Drawer* GetCurrentlyHoveredDrawer(const LevelObject& object, bool openOnly) const;  // the topmost that it fits
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;

 protected:
  void Started() override;
  void Enabled() override;
  void PhysicsStep() override;

  virtual void TryAddObjectToDrawer(LevelObject& object, bool isPassive);
  virtual void ObjectDroppedOutsideAnyDrawer(LevelObject& object, float delay);
  void AddObjectToDrawer(Drawer& drawer, LevelObject& object);
  void AddObjectToLooseContainer(LevelObject& object);
  Drawer* GetDrawerFromFloor(const Collider* floor) const;  // null for none

 private:
  void SortDrawers();
  void SetupObject(LevelObject& object);
  void ObjectPickedUp(LevelObject& picked);
  void ObjectIsBeingHeld(LevelObject& held);
  void ObjectIsMoving(DragObject& moving);
  void ObjectDropped(LevelObject& dropped) { TryAddObjectToDrawer(dropped, false); }
  void ObjectTakenOver(DragObjectBase& object, GameEventData& data);

  Drawer* HandleHovered(const LevelObject& held) const;
  bool ShouldToggleOnHover(const Drawer& drawer) const;
  bool IsInSwapZone(const LevelObject& held) const;
  static void DoDrawerToggle(Drawer& drawer);
  void DoDrawerSwap();
  void SwapTo(Drawer& next);
  Drawer* OpenDrawer() const;  // Swap
  Drawer* NextDrawer() const;  // likewise, after the open one
  bool IsSwapping() const;     // by itself
  bool IsPulledByHand(const Drawer& drawer) const;
  void DrawerPickedUp(Drawer& drawer);
  void DrawerIsMoving(Drawer& drawer);
  void DrawerDropped(Drawer& drawer);
  void DrawerTaken(Drawer& drawer);
  void DrawerPulled();
  void DrawerLetGo();
  void DrawerArrived(Drawer&);

  bool StaysInItsDrawer(LevelObject& object);
  void CollideWithinDrawer(const LevelObject& object);

  int m_currentlyOpenDrawerIndex = -1;        // Swap
  bool m_readyToSwap = true;                  // a carried thing swaps once, until it stops asking for it
  Ref<Drawer> m_drawerObjectLastRemovedFrom;  // of what is held
  Ref<Drawer> m_pulled, m_coming;             // SwapByHandle: in the hand, and the one that it brings
  Ref<Drawer> m_wanted;                       // asked for while others were on their way
};
