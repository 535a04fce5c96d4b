#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

class LevelObject;
struct GameEventData;

// Lets objects use targets only after the player has touched them.
class RequireInteractionTargetDelegate : public Component, public ITargetDelegate {
 public:
  std::vector<Ref<LevelObject>> LevelObjects;  // empty: all of the level
  SETTINGS(Component, LevelObjects)

  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;

 protected:
  void Enabled() override;

 private:
  void ObjectClicked(GameEventData& data);

  std::vector<Ref<LevelObject>> m_interactedObjects;
};
