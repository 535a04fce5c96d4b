#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// A surface that lies on another one, such as a board on a table. What falls comes to stand on it or beside it, never
// half in it.
class Ledge : public Component {
 public:
  float foot = 0.8f;  // what a thing stands on, as a share of its width
  SETTINGS(Component, foot)

 protected:
  void Enabled() override;

 private:
  void Dropping(GameEventData& data);
};
