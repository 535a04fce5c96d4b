#pragma once
#include "engine/core/Component.h"

struct GameEventData;
class LevelObject;

// Its animator shows how a thing gets a step cleaner or dirtier.
class ShowsSteps : public Component {
 protected:
  void Enabled() override;
  void Started() override;

 private:
  void StateChanged(LevelObject& thing, GameEventData& data);

  int m_index = 0;  // before the next step
};
