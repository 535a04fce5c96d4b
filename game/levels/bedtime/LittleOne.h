#pragma once
#include "engine/core/Component.h"

class Animator;
class ToggleObject;
struct GameEventData;

// Whoever should sleep. It plays as long as it has light of its own, sits up when it is dark, and lies down once a
// light burns at its door and all else is still.
class LittleOne : public Component {
 public:
  Ref<ToggleObject> ownLamp, lampAtTheDoor;
  std::vector<Ref<ToggleObject>> noises;  // each as long as it is on
  Ref<Animator> animator;                 // gets the triggers "Plays", "Sits Up", "Listens" and "Sleeps"
  SETTINGS(Component, ownLamp, lampAtTheDoor, noises, animator)

 protected:
  void Enabled() override;

 private:
  void LampChanged(GameEventData&);
  const char* Mood() const;

  std::string m_mood = "Plays";
};
