#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/falling/HangingTool.h"
#include "game/objects/ObjectController.h"

// A board of pegs. It is in order once every tool hangs on its own ones, which is looked at when the last has hung for
// a moment. A tool that falls passes those that hang.
class HangingToolsController : public ObjectController {
 public:
  std::vector<Ref<HangingTool>> HangingObjects;
  std::vector<Ref<Collider>> WallsAndFloor;
  float CheckHookedDelay = 0.5f;  // seconds from the last catch
  bool IgnoreToolOnToolCollisions = true;
  // A tool that was off its pegs as it caught, and has slid onto them by then, is placed too.
  bool SetPlacedOnSolutionsCheck = false;
  SETTINGS(ObjectController, HangingObjects, WallsAndFloor, CheckHookedDelay, IgnoreToolOnToolCollisions,
           SetPlacedOnSolutionsCheck)

  bool CheckSolved() const { return LevelObject::AreAllPlaced(HangingObjects); }
  void UpdateSolvedCondition();

 protected:
  void Started() override;
  void Enabled() override;

 private:
  enum class ToolOnToolCollisionType { All, None, Unhooked };  // which other tools it passes

  void HangingToolPickedUp(HangingTool& tool);
  void HangingToolDropped(HangingTool& tool);
  void HangingToolHung(HangingTool& tool);
  void ToggleToolOnToolCollisions(HangingTool& thisTool, ToolOnToolCollisionType type);
  void DisableHookPointDebugVisuals();
  void CheckHooked();

  TweenId checkSolvedTimeout = 0;
};
