#pragma once
#include "engine/core/Component.h"

struct GameEventData;
class LevelObject;

// Its animator shows how a thing gets cleaner or dirtier, or is touched though it can't get any dirtier.
class ShowsSteps : public Component {
 protected:
  void Enabled() override;
  void Started() override;

 private:
  void Touched(LevelObject&);
  void StateChanged(LevelObject& thing, GameEventData& data);

  int m_index = 0;  // before the next step
};
