#pragma once
#include "engine/core/Component.h"

class LevelObject;
class Pluckables;

// Somebody whose hat can't wait: once a single leaf is in its way, the animator hears "Tries".
class TriesHat : public Component {
 public:
  Ref<Pluckables> hair;
  SETTINGS(Component, hair)

 protected:
  void Enabled() override;

 private:
  void LeafPlaced(LevelObject& leaf);
};
