// The areas of a level that change a drag object: zones that turn it or let others through it, and masks that cut it.
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObjectBase.h"

void DragObjectBase::DetectZones() {
  if (!detectZones) return;
  if (m_detectionZones.empty()) {
    for (const auto* zones : {&orientationZones, &noCollideZones, &externalLogicZones})
      m_detectionZones.insert(m_detectionZones.end(), zones->begin(), zones->end());
    for (Collider* zone : m_detectionZones) Helpers::ToggleEnabled(zone);
  }
  if (m_detectionZones.empty()) return;

  Vec2 position = object().Position().xy();
  for (Collider* zone : m_detectionZones) {
    if (!zone || !zone->Contains(position) || Helpers::Contains(activeZones, zone)) continue;
    bool turnsIt = Helpers::Contains(orientationZones, zone);
    if (turnsIt && !isBeingHeld) continue;
    activeZones.push_back(zone);
    if (turnsIt) DoOrientationZone(*zone, true);
  }
  for (const Ref<Collider>& zone : std::vector(activeZones)) {
    if (zone && zone->Contains(position)) continue;
    std::erase(activeZones, zone);
    if (zone && isBeingHeld && Helpers::Contains(orientationZones, zone)) DoOrientationZone(*zone, false);
  }
  TheTweens.Cancel(collisionZoneTimeout);
  if (!isBeingHeld && InsideNoCollideZone()) DoCollisionZone();
}

bool DragObjectBase::InsideOrientationZone() const { return Helpers::ListsIntersect(activeZones, orientationZones); }

bool DragObjectBase::InsideNoCollideZone() const {
  return !isBeingHeld && Helpers::ListsIntersect(activeZones, noCollideZones);
}

void DragObjectBase::DoOrientationZone(const Collider& zone, bool didEnterZone) {
  objectRot = didEnterZone ? zone.object().Rotation() : GetPickupAngle();
  PickupRotation(false);
}

void DragObjectBase::DoCollisionZone() {
  ResetCollisionLayer();
  auto letOthersThrough = [this] {
    if (!isBeingHeld) SetCollisionLayer("NoCollideObject");
  };
  collisionZoneTimeout = TheTweens.Call(noCollideZoneTimeout, {this, letOthersThrough}, {.on = &object()});
}

// ---- Masks

Collider* DragObjectBase::InsideMaskableArea() const {
  for (Collider* area : maskableAreas)
    if (area && object().IsIn(area->object())) return area;
  if (maskOnlyWhenChildOfMask) return nullptr;
  for (Collider* area : maskableAreas)
    if (area && area->Contains(objectPos.xy())) return area;
  return nullptr;
}

void DragObjectBase::DoMask(bool doMask) {
  bool isCut = doMask && !isBeingHeld && !isDropping;
  auto interaction = isCut ? Drawable::MaskInteraction::VisibleInside : Drawable::MaskInteraction::None;
  renderer->maskInteraction = interaction;
  for (SpriteRenderer* subrenderer : subrenderers)
    if (subrenderer) subrenderer->maskInteraction = interaction;
}

void DragObjectBase::SetMaskVisibility() {
  if (!renderer) return;
  if (maskWhenPlaced) return DoMask(Placed());
  if (maskableAreas.empty()) return;
  const Collider* area = InsideMaskableArea();
  DoMask(area);
  if (!area) return;
  bool isInside = area->Contains(objectPos.xy());
  if (object().IsIn(area->object())) SetInteractable(isInside);
  SetPreventSelection(!isInside);
}
