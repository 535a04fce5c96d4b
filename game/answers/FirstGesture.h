#pragma once
#include "engine/core/Component.h"

class Collider;
class LevelObject;
struct GameEventData;

// The first gesture of a level, which belongs to the hand: a key for a door. Nothing else takes input before it, and
// the animator beside this is told, so that the scene can make way. Whoever has solved the level before finds it open.
class FirstGesture : public Component {
 public:
  Ref<LevelObject> thing;
  Ref<Collider> place;            // where it is to be let go
  std::string trigger = "Opens";  // of the animator
  SETTINGS(Component, thing, place, trigger)
  OPERATIONS(Component, Make, LetIn)

  void Make();   // as if the hand had
  void LetIn();  // for the animation, once the way is free

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void LevelHasComeIn(GameEventData&);
  void LetGo(LevelObject& dropped);

  std::vector<Ref<LevelObject>> m_waiting;
  bool m_isMade = false;
};
