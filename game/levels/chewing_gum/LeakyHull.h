#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class Collider;
class StickerObject;

// Water comes in through holes until gum sticks on them, and through the others all the harder. The last hole opens
// once all others are shut, also under gum on the hull: the animator on the same object is told how many are "Shut", or
// 0 when the last one is.
class LeakyHull : public Component {
 public:
  std::vector<Ref<StickerObject>> gums;
  Ref<Collider> hull;
  std::vector<Ref<Collider>> holes;
  std::vector<Ref<SceneObject>> jets;  // out of all holes but the last
  Asset<Sprite> wad, flat;             // how gum looks, and how on a hole
  Ref<Collider> face;                  // with all gum on it, it winks, and one wad squints
  Asset<Sprite> squinting;
  SETTINGS(Component, gums, hull, holes, jets, wad, flat, face, squinting)

 protected:
  void Update() override;

 private:
  bool IsShut(const Collider& hole) const;
  void TakeOver(Collider& hole);
  void Wink();

  float m_hasFace = 0;  // for so many seconds
};
