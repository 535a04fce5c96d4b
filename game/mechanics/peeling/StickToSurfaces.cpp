#include "game/mechanics/peeling/StickToSurfaces.h"

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/input/HitOrder.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(StickToSurfaces)

void StickToSurfaces::Created() { m_dragObj = object().Get<DragObjectBase>(); }

void StickToSurfaces::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(m_dragObj, this, &StickToSurfaces::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(m_dragObj, this, &StickToSurfaces::Dropped);
}

void StickToSurfaces::Started() {
  if (!m_dragObj) return;
  for (Collider* surface : stickToSurfaces) Helpers::IgnoreCollision(m_dragObj->collider, surface, true);
  SetStickingToSurface(activeSurface ? static_cast<Collider*>(activeSurface) : CheckStickableSurface());
}

void StickToSurfaces::AddStickableSurface(Collider& surface) {
  if (Helpers::Contains(stickToSurfaces, &surface)) return;
  stickToSurfaces.push_back(&surface);
  if (m_dragObj) Helpers::IgnoreCollision(m_dragObj->collider, &surface, true);
}

void StickToSurfaces::AddStickableSurfaces(const std::vector<Ref<Collider>>& surfaces) {
  for (Collider* surface : surfaces)
    if (surface) AddStickableSurface(*surface);
  if (!IsSticking()) UpdateStickingSurfaces();
}

// ---- On and off

void StickToSurfaces::PickedUp(DragObjectBase&) {
  if (IsSticking()) RemoveFromSurface();
}

void StickToSurfaces::Dropped(DragObjectBase& dragObj) {
  if (!stickToSurfaces.empty() && !dragObj.isBeingHeld) UpdateStickingSurfaces();
}

Collider* StickToSurfaces::CheckStickableSurface() const {
  if (!m_dragObj || !m_dragObj->collider) return nullptr;
  const std::vector<Collider*> here = Physics::Get().CollidersAt(object().Position().xy());
  auto holds = [](const Collider& surface) {
    const auto* cover = surface.object().GetInParents<ObscureCollider>();
    return surface.IsRunning() && !(cover && cover->IsObscured());
  };
  for (Collider* below : Helpers::GetHitsBelow(*m_dragObj->collider, here))
    if (Helpers::Contains(stickToSurfaces, below) && holds(*below)) return below;
  Collider* nearest = nullptr;
  float distance = reach;
  for (Collider* surface : stickToSurfaces) {
    const Vec2 place = object().Position().xy();
    const float away = surface && holds(*surface) ? Length(surface->ClosestPoint(place) - place) : distance;
    if (away < distance) nearest = surface, distance = away;
  }
  return nearest;
}

void StickToSurfaces::SetStickingToSurface(Collider* surface) {
  if (!m_dragObj) return;
  if (surface) {
    if (auto* dragObj = dynamic_cast<DragObject*>(&*m_dragObj)) dragObj->MoveBelow(surface->object());
    else object().SetParent(&surface->object());
    activeSurface = surface;
    m_dragObj->SetCollisionLayer("IgnoreCollisions");
    m_dragObj->SetAllowOffscreen(true);
    AddSurfaceSortingGroup(*surface);
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectStickToSurface>({.LevelObject = m_dragObj, .Surface = surface});
}

// What belongs to a sticker stays with the surface until it has been peeled off.
void StickToSurfaces::RemoveFromSurface() {
  activeSurface = nullptr;
  if (!object().Get<StickerObject>()) object().SetParent(m_dragObj->originParent);
  m_dragObj->ResetAllowOffscreen();
}

// ---- How high it is drawn

void StickToSurfaces::AddSurfaceSortingGroup(const Collider& surface) {
  if (surface.object().Get<SortingGroup>()) return;
  auto& group = *surface.object().Add<SortingGroup>();
  if (const auto* picture = surface.object().Get<SpriteRenderer>())
    Helpers::SetGroupSortOrder(group, picture->sortingOrder, picture->sortingLayer);
}

void StickToSurfaces::Update() {
  if (IsSticking() && setSortOrderWhenStuck) RenderStickingObjectsAtopSurface();
}

void StickToSurfaces::RenderStickingObjectsAtopSurface() {
  const auto surface = Helpers::GetPriorityRenderingSortDetails(activeSurface->object());
  if (!surface || !m_dragObj || !m_dragObj->renderer) return;
  const auto [layer, order] = *surface;
  const int base = object().SiblingIndex() + order + sortOrderOffset;
  Helpers::SetRendererSortOrder(*m_dragObj->renderer, base + 2, layer, true);
  int above = base + 4;
  for (const SceneObject* child : object().Children())
    if (auto* picture = child->Get<SpriteRenderer>(); picture && picture != m_dragObj->renderer)
      Helpers::SetRendererSortOrder(*picture, above++, layer, true);
}
