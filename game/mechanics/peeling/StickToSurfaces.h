#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObjectBase;

// Lets the drag object on its own object stick to the surface over which it is let go: from then on it rides along with
// that, lies just above it and touches nothing, until it is taken again.
class StickToSurfaces : public Component {
 public:
  static constexpr int startOrder = 1;  // after its drag object, which has to know how it was at first

  std::vector<Ref<Collider>> stickToSurfaces;
  Ref<Collider> activeSurface;        // it sticks to this one: at first too, or else to what lies below it
  bool setSortOrderWhenStuck = true;  // off: it is drawn as high as before
  int sortOrderOffset = 0;            // how much higher than usual
  float reach = 0;                    // units beside a surface from where it still gets there
  SETTINGS(Component, stickToSurfaces, activeSurface, setSortOrderWhenStuck, sortOrderOffset, reach)

  Collider* ActiveSurface() const { return activeSurface; }
  bool IsSticking() const { return activeSurface; }

  void AddStickableSurface(Collider& surface);
  void AddStickableSurfaces(const std::vector<Ref<Collider>>& surfaces);  // and sticks to what lies below it by then
  Collider* CheckStickableSurface() const;                                // the topmost below it, the nearest or null
  void SetStickingToSurface(Collider* surface);                           // null: it tells that it found none
  void UpdateStickingSurfaces() { SetStickingToSurface(CheckStickableSurface()); }
  void RemoveFromSurface();

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void PickedUp(DragObjectBase&);
  void Dropped(DragObjectBase&);
  static void AddSurfaceSortingGroup(const Collider& surface);
  void RenderStickingObjectsAtopSurface();

  Ref<DragObjectBase> m_dragObj;
};
