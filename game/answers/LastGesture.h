#pragma once
#include "game/objects/ObjectController.h"

class Collider;
struct GameEventData;

// The last gesture of a level, which belongs to the hand: a latch to turn, a hat to hang up. The level waits for it
// once its dependencies are in order, or without any all its other puzzles. They stay so then, and the animator beside
// this is told, so that the scene can ask. What the hand has already put there needn't be put there again. If the thing
// Answers, it also does so for whoever touches what stays.
class LastGesture : public ObjectController {
 public:
  Ref<LevelObject> thing;                // takes input from then on, if it didn't before
  std::vector<Ref<LevelObject>> others;  // each of which does as well
  Ref<Collider> place;  // where it is to be let go; left empty, it only has to be placed, as what is turned is
  std::vector<Ref<SceneObject>> hooks;  // there, on the nearest of which it then hangs; empty: in the middle
  std::string trigger = "Ready";        // of the animator
  SETTINGS(ObjectController, thing, others, place, hooks, trigger)

  bool IsDue() const { return m_isDue; }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void SomethingSolved(GameEventData&);
  void Pressed(GameEventData& data);
  void AskForIt();  // once all else is in order
  void LetGo(LevelObject& dropped);
  Vec2 RestFor(Vec2 dropped) const;

  bool m_isDue = false;
  bool m_waitsForHand = false;  // all was in order, but the hand had already taken something again
};
