#pragma once
#include "engine/core/Component.h"

// The player's hand: where it is and what it holds.
class GameCursor : public Component {
 public:
  static GameCursor* Input();  // null while the scene has none

  Ref<SceneObject> interactedObj;  // what is held
  int layerIndex = 0;              // sorting order and depth of what is picked up next
  Vec2 cursorWorldPos;
  bool isHoldingObject = false;
  bool isTouchDevice = true;  // the player uses fingers

  bool IsHolding(const SceneObject& obj) const { return interactedObj == &obj; }
  void ReleaseAnyHeldObject();
  void Reset(bool resetHover = false);  // to an open hand
};
