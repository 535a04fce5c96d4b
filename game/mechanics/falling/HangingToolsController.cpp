#include "game/mechanics/falling/HangingToolsController.h"

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(HangingToolsController)

void HangingToolsController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(HangingObjects, this,
                                                         &HangingToolsController::HangingToolDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(HangingObjects, this,
                                                          &HangingToolsController::HangingToolPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange, GameEvent_ObjectSnapped>(
      HangingObjects, this, &HangingToolsController::HangingToolHung);
}

void HangingToolsController::Started() {
  SetObjects(HangingObjects);
  RegisterObjectController();
  DisableHookPointDebugVisuals();
}

void HangingToolsController::DisableHookPointDebugVisuals() {
  for (const HangingTool* tool : HangingObjects)
    for (const Collider* hookPoint : tool ? tool->HookPoints : std::vector<Ref<Collider>>())
      if (auto* picture = hookPoint ? hookPoint->object().Get<SpriteRenderer>() : nullptr) picture->SetEnabled(false);
}

// ---- Taken, let go, caught

void HangingToolsController::HangingToolPickedUp(HangingTool& tool) {
  SetSolved(false);
  ToggleToolOnToolCollisions(tool, ToolOnToolCollisionType::None);
}

void HangingToolsController::HangingToolDropped(HangingTool& tool) {
  ToggleToolOnToolCollisions(tool, ToolOnToolCollisionType::Unhooked);
}

void HangingToolsController::HangingToolHung(HangingTool& tool) {
  tool.SetPlaced(tool.IsHangingOnTargetPegs());
  UpdateSolvedCondition();
}

static std::vector<Ref<Collider>> CollidersOf(const HangingTool& tool) {
  std::vector<Ref<Collider>> colliders = tool.HookPoints;
  colliders.insert(colliders.begin(), tool.collider);
  return colliders;
}

static void Ignore(const std::vector<Ref<Collider>>& some, const std::vector<Ref<Collider>>& others, bool ignore) {
  for (Collider* a : some)
    for (Collider* b : others)
      if (a && b) Physics::Get().IgnoreCollision(*a, *b, ignore);
}

void HangingToolsController::ToggleToolOnToolCollisions(HangingTool& thisTool, ToolOnToolCollisionType type) {
  const std::vector<Ref<Collider>> own = CollidersOf(thisTool);
  for (const HangingTool* tool : HangingObjects) {
    if (!tool || tool == &thisTool) continue;
    const bool passesIt = IgnoreToolOnToolCollisions && !tool->IsLoose();
    Ignore(own, CollidersOf(*tool),
           type == ToolOnToolCollisionType::All || (type == ToolOnToolCollisionType::Unhooked && passesIt));
  }
  Ignore(own, WallsAndFloor, type == ToolOnToolCollisionType::None);
}

// ---- Is the whole board in order?

void HangingToolsController::UpdateSolvedCondition() {
  SetSolved(false);
  TheTweens.Cancel(checkSolvedTimeout);
  checkSolvedTimeout = TheTweens.Call(CheckHookedDelay, {this, &HangingToolsController::CheckHooked});
}

void HangingToolsController::CheckHooked() {
  for (HangingTool* tool : std::vector(HangingObjects))
    if (tool) tool->SetPlaced(tool->IsHangingOnTargetPegs() && (SetPlacedOnSolutionsCheck || tool->Placed()));
  Report(CheckSolved());
}
