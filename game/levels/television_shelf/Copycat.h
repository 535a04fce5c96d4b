#pragma once
#include "engine/core/Component.h"

class Answers;
class GameboyMiniGame;
struct GameEventData;

// A cat that does whatever the tiny one on a console's screen does. Both hop at each key. Asleep anywhere but in the
// middle, where their cushion lies, they soon start up again: it is hard there.
class Copycat : public Component {
 public:
  Ref<GameboyMiniGame> console;
  std::vector<Ref<SceneObject>> poses;  // one for each of its shapes
  float reach = 1;                      // units that it goes for each one on the screen
  float nap = 1.5f;                     // seconds, beside its cushion
  SETTINGS(Component, console, poses, reach, nap)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void Clicked(GameEventData& data);
  void BothHop() const;

  float m_home = 0;  // where it is when the tiny one is in the middle
  float m_asleep = 0;
};
