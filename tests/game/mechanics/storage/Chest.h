#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/storage/DrawerController.h"
#include "tests/game/objects/Tray.h"

// A chest to be filled by the test. Its drawers are 2 wide and come down by 3, with their handle at the lower end.
struct Chest : Tray {
  SceneObject& chest = *NewObject("Chest", tray);
  static constexpr float kClosed = 2, kOpen = -1;  // the handles' height

  template <class Controller = DrawerController> Controller& Control(DrawerController::DrawerActionType action) {
    auto& controller = *chest.Add<Controller>();
    controller.DrawerAction = action;
    for (SceneObject* child : chest.Children())
      if (auto* drawer = child->Get<Drawer>()) controller.Drawers.push_back(drawer);
    for (DragObject* piece : puzzle->dragObjects) controller.DrawerableObjects.push_back(piece);
    return controller;
  }

  Drawer& AddDrawer(const char* name, float x) {
    auto& drawer = *Box(name, {x, kClosed}, {2, 0.6f}, "Object", chest).object().Add<Drawer>();
    drawer.FullyClosedPosition = &Box("Closed", {x, kClosed}, {0.1f, 0.1f}, "Ignore Raycast", chest).object();
    drawer.FullyOpenPosition = &Box("Open", {x, kOpen}, {0.1f, 0.1f}, "Ignore Raycast", chest).object();
    drawer.FloorCollider = &Slot("Floor", {0, 1.2f}, drawer.object());
    static_cast<BoxCollider&>(*drawer.FloorCollider).SetSize({2, 1.8f});
    drawer.OpenSpeed = drawer.CloseSpeed = 0.2f;
    drawer.pickupGrowScale = drawer.pickupTiltSpeed = 0;
    drawer.allowOffscreen = true;
    return drawer;
  }
};
