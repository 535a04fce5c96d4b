#pragma once
#include "engine/core/Component.h"

class DraggablesStacked;
struct GameEventData;

// Where several puzzles pile things up side by side, it lets what is let go within a pile of another one fall through
// that one's objects.
class DraggablesStackedCollisionManager : public Component {
 public:
  std::vector<Ref<DraggablesStacked>> StackControllers;
  SETTINGS(Component, StackControllers)

 protected:
  void Enabled() override;

 private:
  void ObjectDropped(GameEventData& data);
};
