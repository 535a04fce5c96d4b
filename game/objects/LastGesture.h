#pragma once
#include "game/objects/ObjectController.h"

class Collider;
struct GameEventData;

// The last gesture of a level, which belongs to the hand: a latch to turn, a hat to hang up. The level waits for it
// once all its other puzzles are in order. They stay so then, and the animator beside this is told, so that the scene
// can ask.
class LastGesture : public ObjectController {
 public:
  Ref<LevelObject> thing;  // takes input from then on, if it didn't before
  Ref<Collider> place;     // where it is to be let go; left empty, it only has to be placed, as what is turned is
  std::string trigger = "Ready";  // of the animator
  SETTINGS(ObjectController, thing, place, trigger)

  bool IsDue() const { return m_isDue; }

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void SomethingSolved(GameEventData&);
  void LetGo(LevelObject& dropped);

  bool m_isDue = false;
};
