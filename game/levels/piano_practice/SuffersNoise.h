#pragma once
#include <vector>

#include "engine/core/Component.h"

class Sprite;
class SpriteRenderer;
class Wand_RotateObject;

// Whoever can't stand a beat that rushes ahead of the song's covers its ears. One that lags behind only keeps it awake.
// The nearer the pendulum comes, the lower sink its lids.
class SuffersNoise : public Component {
 public:
  Ref<Wand_RotateObject> pendulum;
  Asset<Sprite> listens, suffers;
  Ref<SceneObject> head;  // of the one that listens
  Ref<SpriteRenderer> lids;
  std::vector<Asset<Sprite>> lidsFromShut;
  SETTINGS(Component, pendulum, listens, suffers, head, lids, lidsFromShut)

 protected:
  void LateUpdate() override;
};
