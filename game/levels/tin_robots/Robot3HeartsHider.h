#pragma once
#include "engine/core/Component.h"

class ClickTrigger;
struct GameEventData;

// Buttons that open a robot's chest and shut it again. What lies in it is there only while it is open.
class Robot3HeartsHider : public Component {
 public:
  Ref<SceneObject> HeartSet;
  std::vector<Ref<ClickTrigger>> Buttons;  // each opens what is shut and shuts what is open
  float timeBetweenButtonPressAndDisappearance = 0, timeBetweenButtonPressAndReappearance = 0;  // seconds
  bool isOpen = false;
  SETTINGS(Component, HeartSet, Buttons, timeBetweenButtonPressAndDisappearance, timeBetweenButtonPressAndReappearance,
           isOpen)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Pressed(ClickTrigger&);
  void Show(bool isShown);
};
