#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// Puts the pictures of a placed drag object back in order whenever something is placed.
class OrganizeSubrendersOnPlaced : public Component {
 protected:
  void Enabled() override;

 private:
  void ReorderSubrenders(GameEventData& data);
};
