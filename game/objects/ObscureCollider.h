#pragma once
#include "engine/core/Component.h"

class Collider;
class LevelObject;
enum class SortingLayer;
struct GameEventData;

// Lets others cover a level object: a lid, a drawer front, a cloth. It can't be taken where it is covered, nor chosen
// by keys or stick while anything covers it.
class ObscureCollider : public Component {
 public:
  INNER_ENUM(ObscurerSortingGroupType, PrioritySortingGroup, TopmostSortingGroup)

  std::vector<Ref<Collider>> obscuringObjects;
  ObscurerSortingGroupType sortingGroupType = ObscurerSortingGroupType::PrioritySortingGroup;  // its own, to compare
  bool turnOffPlacedObscurers = false;  // what is placed covers nothing
  SETTINGS(Component, obscuringObjects, sortingGroupType, turnOffPlacedObscurers)

  bool IsObscured() const { return !obscuredBy.empty(); }
  std::vector<Ref<Collider>> obscuredBy;  // of those, in their order
  bool PositionIsObscured(Vec2 position) const;
  bool CursorOverlapsWithObscurer() const;

  void AddObscurer(Collider* newObscurer);
  void RemoveObscurer(Collider* oldObscurer);
  void UpdateObscured();

 protected:
  void Created() override;
  void Enabled() override;
  void PhysicsStep() override;
  void ParentChanged() override { UpdateObscured(); }

 private:
  void RefreshCache(GameEventData& data);
  void OnClick(GameEventData&) { UpdateObscured(); }
  bool Covers(const Collider& obscurer) const;

  Ref<LevelObject> m_levelObj;
};
