#pragma once
#include "engine/core/Component.h"

class RecordPlayer;

// Fish on a record's label: they stand when it runs at the right speed, and else drift forwards or back.
class SwimsAgainstRecord : public Component {
 public:
  Ref<RecordPlayer> player;
  float drift = 100;  // degrees per second, at twice the right speed
  SETTINGS(Component, player, drift)

 protected:
  void Update() override;
};
