#pragma once
#include "engine/core/Component.h"
#include "game/objects/ITargetDelegate.h"

struct GameEventData;

// Lets things find their targets only once the level has come in, and while none of some others is in the hand.
class StationaryDragObjectTargetDelegate : public Component, public ITargetDelegate {
 public:
  std::vector<Ref<DragObject>> StationaryDragObjects;
  SETTINGS(Component, StationaryDragObjects)

  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) override;

 protected:
  void Enabled() override;

 private:
  void LevelHasEntered(GameEventData&) { m_levelFinishedEntering = true; }

  bool m_levelFinishedEntering = false;
};
