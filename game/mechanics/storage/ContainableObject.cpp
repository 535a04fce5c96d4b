#include "game/mechanics/storage/ContainableObject.h"

#include "engine/core/Log.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/input/HitOrder.h"
#include "game/mechanics/storage/IContainerLid.h"

REGISTER_COMPONENT(ContainableObject)

void ContainableObject::Started() {
  DragObjectBase::Started();
  if (const auto* level = object().GetInParents<Level>(Inactive::Included))
    for (Collider* other : level->object().AllInChildren<Collider>(Inactive::Included))
      if (other != collider) m_sceneColliders.push_back(other);
  SetContainerCollisions(CollisionsType::SceneFloor);
  if (ContainerIsTargetContainer(StartContainer)) SetContained(StartContainer, true, true);
}

void ContainableObject::Enabled() {
  DragObjectBase::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this,
                                                                    &ContainableObject::ContainerLidStateDidChange);
}

bool ContainableObject::ContainerIsTargetContainer(const ::Container* container) const {
  return container && Helpers::Contains(TargetContainers, container);
}

SceneObject* ContainableObject::GetCurrentContainerSlot() const {
  return m_container ? m_container->GetContainableSlot(*this) : nullptr;
}

int ContainableObject::GetCurrentContainerSlotID() const {
  return m_container ? m_container->GetContainableSlotID(*this) : -1;
}

// ---- What it collides with

void ContainableObject::SetContainerCollisions(CollisionsType type) {
  std::erase(m_sceneColliders, nullptr);
  const auto collideWith = [this](Collider* other, bool collides) {
    Helpers::IgnoreCollision(other, collider, !collides);
  };
  if (type == CollisionsType::SceneFloor) {
    for (Collider* other : m_sceneColliders)
      if (other != SceneFloorCollider) collideWith(other, false);
  } else if (type == CollisionsType::OpenTargetContainers) {
    for (::Container* container : TargetContainers) {
      if (!container) continue;
      const bool isAvailable = container->Available();
      for (Collider* wall : container->Colliders) collideWith(wall, isAvailable);
      collideWith(container->TargetPlacementCollider, isAvailable);
    }
  }
  for (Collider* other : m_sceneColliders) {
    if (UncontainedCollisions == CollisionsType::AllCollisions)
      collideWith(other, !Helpers::Contains(IgnoredColliders, other));
    else if (UncontainedCollisions == CollisionsType::AllNonContainerSurfaces &&
             other->object().Layer() == LayerName("Surface") &&
             !other->object().GetInParents<::Container>(Inactive::Included))
      collideWith(other, true);
  }
}

void ContainableObject::ContainerLidStateDidChange(GameEventData& data) {
  const bool isTheirs = std::any_of(TargetContainers.begin(), TargetContainers.end(), [&](::Container* container) {
    const IContainerLid* lid = container ? container->ContainerLid() : nullptr;
    return lid && lid->AnnouncedBy() == data.LevelObject;
  });
  if (isTheirs) SetContainerCollisions(CollisionsType::OpenTargetContainers);
}

// ---- Going in

// It gives its place back.
void ContainableObject::Destroyed() {
  if (m_container) m_container->RemoveContent(*this);
}

void ContainableObject::ContactBegin(const Contact& contact) {
  DragObjectBase::ContactBegin(contact);
  if (!contact.other) return;
  if (contact.other != SceneFloorCollider) Touch(*contact.other);
  else if (Interactable() && !Placed()) SetContainerCollisions(CollisionsType::SceneFloor);
}

void ContainableObject::TriggerBegin(Collider& other) {
  DragObjectBase::TriggerBegin(other);
  Touch(other);
}

void ContainableObject::Touch(const Collider& other) {
  if (!Interactable() || Placed() || isBeingHeld) return;
  for (::Container* container : TargetContainers)
    if (container && container->TargetPlacementCollider == &other && container->collider) {
      if (TrySetContained(container)) SetContained(container, false, false);
      return;
    }
}

bool ContainableObject::TrySetContained(const ::Container* container) const {
  if (!ContainerIsTargetContainer(container) || m_container || !container->Available() || container->isBeingHeld)
    return false;
  return !RequireHigherLayerOrder || !collider ||
         !Helpers::Contains(Helpers::GetHitsAbove(*collider, Physics::Get().CollidersAt(object().Position().xy())),
                            static_cast<Collider*>(container->collider));
}

void ContainableObject::SetContained(::Container* container, bool positionImmediate, bool mute) {
  if (!container) return;
  const int slot = container->GetAvailableSlot(*this);
  if (slot < 0) {
    LogError("No container slot found for " + object().name + ", check that ContentTargetStates contains all slots");
    return;
  }
  SetUncontained();
  m_container = container;
  if (isDropping) CancelDrop();
  m_drop.CancelTurn();
  DestroyRigidbody();
  SetAllowOffscreen(true);
  container->AddContent(*this, slot, positionImmediate);
  SetContainedSort();
  if (DeactivateWhenContained) {
    SetInteractable(false);
    if (collider) collider->SetEnabled(false);
  }
  if (!mute) SoundFX::Play(ContainedSFX);
  GameEventManager::AddGameEvent<GameEvent_ObjectContainmentChanged>({.LevelObject = this, .Container = container});
}

void ContainableObject::SetUncontained() {
  if (::Container* container = std::exchange(m_container, nullptr)) {
    container->RemoveContent(*this);
    object().SetParent(originParent);
    if (!isBeingHeld) ResetCollisionLayer();
  }
  ResetAllowOffscreen();
  if (!rigidbody) ResetRigidbody();
  GameEventManager::AddGameEvent<GameEvent_ObjectContainmentChanged>({.LevelObject = this});
}

void ContainableObject::OnPickup() {
  DragObjectBase::OnPickup();
  m_cameFrom = m_container;
  m_takenAt = object().Position();
  SetUncontained();
}

bool ContainableObject::OnDrop() {
  SetContainerCollisions(CollisionsType::OpenTargetContainers);
  const bool proceeds = DragObjectBase::OnDrop();
  m_inItsWay = InItsWay();
  return proceeds && !m_inItsWay;
}

// By now it has its own size again, which it keeps in whatever is larger or smaller than usual.
void ContainableObject::OnLateDrop() {
  if (ContainableObject* other = std::exchange(m_inItsWay, nullptr)) ChangePlaces(*other);
}

// ---- Changing places

ContainableObject* ContainableObject::InItsWay() const {
  if (Swaps == SwapType::None || !collider || m_container || !isActive) return nullptr;
  const Bounds own = collider->WorldBounds();
  ContainableObject* nearest = nullptr;
  float least = 0;
  for (const ::Container* container : TargetContainers) {
    if (!container || !container->IsFull() || !container->IsOpen() || container->ContainerIsObscured()) continue;
    const Collider* opening = container->TargetPlacementCollider;
    const Bounds wide = opening ? opening->WorldBounds() : Bounds();
    const bool isOverIt = std::abs(wide.centre.x - own.centre.x) < wide.extents.x;
    for (const ::Container::ContainedObject& contained : container->ContainedObjects()) {
      if (!contained.obj || !contained.obj->collider || !contained.obj->TakesInput()) continue;
      const Bounds taken = contained.obj->collider->WorldBounds();
      const float aside = std::abs(taken.centre.x - own.centre.x);
      const bool isBeside = !isOverIt && aside >= own.extents.x;
      const bool touches = taken.Overlaps(own) || (Swaps == SwapType::Opening && wide.Overlaps(own));
      if (!isBeside && touches && (!nearest || aside < least)) nearest = contained.obj, least = aside;
    }
  }
  return nearest;
}

void ContainableObject::ChangePlaces(ContainableObject& other) {
  ::Container* wanted = other.Container();
  other.SetUncontained();
  SetContained(wanted, false, false);
  if (other.TrySetContained(m_cameFrom)) return other.SetContained(m_cameFrom, false, true);
  other.SlideInFrontTo(m_takenAt);
}

// ---- On a lid

void ContainableObject::OnMove() {
  if (wasInteractedWith && !isBeingHeld && !m_container && !IsSliding() && TouchesLid()) SlideBack();
}

bool ContainableObject::TouchesLid() const {
  return collider && std::any_of(TargetContainers.begin(), TargetContainers.end(), [this](::Container* container) {
           const LevelObject* lid =
               container && container->IsClosed() ? container->ContainerLid()->AnnouncedBy() : nullptr;
           return lid && lid->collider && lid->collider->WorldBounds().Overlaps(collider->WorldBounds());
         });
}

void ContainableObject::SlideBack() {
  if (TrySetContained(m_cameFrom)) SetContained(m_cameFrom, false, true);
  else SlideTo(m_takenAt);
}

// ---- How it is drawn inside

void ContainableObject::SetContainedSort() {
  if (!m_container || !renderer || !m_container->renderer) return;
  const int order = m_container->SortOrderFor(*this);
  const auto layer = m_container->renderer->sortingLayer;
  if (renderer->sortingOrder != order || renderer->sortingLayer != layer) {
    Helpers::SetRendererSortOrder(*renderer, order, layer);
    SetDependentRenderersSort(order, layer);
    if (auto* own = object().GetInChildren<::Container>(Inactive::Included)) {
      if (own->renderer) Helpers::SetRendererSortOrder(*own->renderer, order, layer);
      own->SortContents();
    }
  }
  if (!collider) return;
  if (ContainedLayer && !m_container->isBeingHeld) SetCollisionLayer(ContainedLayer);
  else SetCollisionLayer(m_container->object().Layer());
}
