#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class Draggables;
struct GameEventData;

// Beside a Draggables: when all its objects have found a place, but their order is none that counts, those that stand
// out from the nearest one show it, until the player takes something again.
class Misfits : public Component {
 public:
  std::string key = "Unhappy";  // the switch of their animators
  float delay = 1;              // seconds, in which the last one comes to rest
  SETTINGS(Component, key, delay)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ObjectSnapped(GameEventData& data);
  void ObjectPickedUp(GameEventData& data);
  void Show();
  void Set(const SceneObject* solution);  // all are content when there is none

  Ref<Draggables> m_puzzle;
  TweenId m_wait = 0;
};
