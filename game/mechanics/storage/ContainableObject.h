#pragma once
#include "engine/audio/AudioClip.h"
#include "game/mechanics/storage/Container.h"

// Something small that goes into containers. Let go, it collides with those that it may enter now, and what it touches
// there takes it in. On a closed lid, it slides back.
class ContainableObject : public DragObjectBase {
 public:
  // What it collides with besides the floor while it lies outside.
  INNER_ENUM(CollisionsType, SceneFloor, OpenTargetContainers, AllNonContainerSurfaces, AllCollisions)
  // What changes places with it where it is let go over a full container: nothing; what it touches in there; or also
  // what is nearest, once it touches the opening.
  INNER_ENUM(SwapType, None, Content, Opening)

  CollisionsType UncontainedCollisions = CollisionsType::SceneFloor;
  std::vector<Ref<Collider>> IgnoredColliders;  // also by AllCollisions
  Ref<::Container> StartContainer;
  Ref<Collider> SceneFloorCollider;
  std::vector<Ref<::Container>> TargetContainers;      // the only ones that it may enter
  std::vector<Ref<SceneObject>> PriorityTargetStates;  // slots that it takes before nearer ones
  LayerName ContainedLayer;                            // collision layer inside; the container's when empty
  bool DeactivateWhenContained = false;                // it can't be taken out again
  bool RequireHigherLayerOrder = false;                // it enters only what is drawn below it
  SwapType Swaps = SwapType::None;
  std::vector<Asset<AudioClip>> ContainedSFX;

  SETTINGS(DragObjectBase, UncontainedCollisions, IgnoredColliders, StartContainer, SceneFloorCollider,
           TargetContainers, PriorityTargetStates, ContainedLayer, DeactivateWhenContained, RequireHigherLayerOrder,
           Swaps, ContainedSFX)

  ::Container* Container() const { return m_container; }  // null while it lies outside
  bool InContainer() const { return m_container; }
  bool HasPlace() const override { return InContainer(); }
  bool ContainerIsTargetContainer(const ::Container* container) const;
  SceneObject* GetCurrentContainerSlot() const;  // null while it has none
  int GetCurrentContainerSlotID() const;         // likewise -1

  bool TrySetContained(const ::Container* container) const;  // whether it may enter now
  void SetContained(::Container* container, bool positionImmediate, bool mute);
  void SetUncontained();
  void SetContainedSort();  // draws it as its container wants
  void SetContainerCollisions(CollisionsType type);

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override { SetContainedSort(); }
  void Destroyed() override;
  void ContactBegin(const Contact& contact) override;
  void TriggerBegin(Collider& other) override;
  void OnPickup() override;
  void OnMove() override;
  bool OnDrop() override;
  void OnLateDrop() override;

 private:
  void Touch(const Collider& other);
  ContainableObject* InItsWay() const;  // what fills the container that it is held over; null when nothing does
  void ChangePlaces(ContainableObject& other);
  bool TouchesLid() const;  // of a closed container that it may enter
  void SlideBack();         // to where it was taken: into its container, or to its place outside
  void ContainerLidStateDidChange(GameEventData& data);

  Ref<::Container> m_container;
  Ref<::Container> m_cameFrom;  // when it was taken; null if it lay outside
  Vec3 m_takenAt;
  Ref<ContainableObject> m_inItsWay;            // as it was let go
  std::vector<Ref<Collider>> m_sceneColliders;  // of its level
};
