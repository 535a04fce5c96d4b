#pragma once
#include "game/objects/DragObject.h"

class ClickTrigger;

// Pushed along, it shows one piece of the room behind the player after the other. Far enough to the right it is placed.
// What is seen in it answers where the hand touches the glass.
class Mirror : public DragObject {
 public:
  float PlacedWhenXGreater = 3;  // in the world
  std::vector<Ref<ClickTrigger>> reflections;
  Ref<LevelObject> door;  // seen in it, too: pressed by a tap or pull that hardly pushes the mirror
  SETTINGS(DragObject, PlacedWhenXGreater, reflections, door)

 protected:
  void Update() override;
  void OnPickup() override;
  void OnLateDrop() override;

 private:
  float m_takenAt = 0;      // across, in the world
  bool m_isAtDoor = false;  // the hand, when it took it
};
