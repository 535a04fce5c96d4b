#pragma once
#include "engine/core/Component.h"

struct GameEventData;
class LevelObject;

// Its animator shows how a thing gets cleaner or dirtier, or is touched though it can't get any dirtier. Flecks of mud
// fall off it onto the newspaper, and stay there.
class ShowsSteps : public Component {
 public:
  std::vector<Ref<SceneObject>> flecks;
  Ref<SceneObject> newspaper;
  SETTINGS(Component, flecks, newspaper)

 protected:
  void Enabled() override;
  void Started() override;

 private:
  void Touched(LevelObject&);
  void StateChanged(LevelObject& thing, GameEventData& data);
  void Crumble();

  int m_index = 0;  // before the next step
};
