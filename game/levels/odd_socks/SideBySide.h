#pragma once
#include "game/objects/Draggables.h"

// What is let go on its own partner doesn't change places with that, which would look as if it were refused: the
// partner moves over, as long as there is room beside it.
class SideBySide : public Draggables {
 public:
  SETTINGS(Draggables)

  void OnDropObject(DragObject& dropped) override;

 private:
  void MakeRoom(const DragObject& dropped);
};
