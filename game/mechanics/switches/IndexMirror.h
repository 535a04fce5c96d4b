#pragma once
#include "engine/core/Component.h"

class IndexedAttribute;
struct GameEventData;

// What one thing changes into, another one does too. Only changes count: at first both have to be alike.
class IndexMirror : public Component {
 public:
  Ref<IndexedAttribute> SourceIndexAttribute, TargetIndexAttribute;
  SETTINGS(Component, SourceIndexAttribute, TargetIndexAttribute)

 protected:
  void Enabled() override;

 private:
  void StateChanged(GameEventData& data);
};
