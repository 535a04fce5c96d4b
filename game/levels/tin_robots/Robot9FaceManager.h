#pragma once
#include "engine/core/Component.h"

class Container;
class IndexedAttribute;
class LevelObject;

// The face of a robot that sleeps without a heart. With its own it is content, and happy once both antennas are up,
// too. Any other one shakes it.
class Robot9FaceManager : public Component {
 public:
  Ref<IndexedAttribute> leftAntenna, rightAntenna;  // up at 1
  Ref<Container> chest;
  Ref<LevelObject> heart;  // its own
  SETTINGS(Component, leftAntenna, rightAntenna, chest, heart)

  enum class Mood { Asleep, Shaken, Content, Happy };  // the "Mood" of the animator beside it
  Mood CurrentMood() const;

 protected:
  void Update() override;
};
