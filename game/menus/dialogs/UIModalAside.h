#pragma once
#include "game/menus/dialogs/UIModalContent.h"

// A dialog that lies where it covers least of what the level is about, along an edge of the screen.
class UIModalAside : public UIModalContent {
 public:
  SETTINGS(UIModalContent)

  Vec2 PlaceFor(Vec2 size) const override;
};
