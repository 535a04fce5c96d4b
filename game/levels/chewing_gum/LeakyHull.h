#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class Collider;
class StickerObject;

// Water comes in through holes until gum sticks on them, and through the others all the harder. Once all are shut, a
// swordfish looks at one of them through a pane, and stabs: the gum flies off. It waits as long as the hand has gum,
// and gum on the pane blinds it. The animator beside this is told whether it is "Dry" in here and who "Aims", and calls
// Stab.
class LeakyHull : public Component {
 public:
  std::vector<Ref<StickerObject>> gums;
  std::vector<Ref<Collider>> holes;
  std::vector<Ref<SceneObject>> jets;  // out of them
  Ref<Collider> pane;
  Asset<Sprite> wad, flat, wide;  // how gum looks, how on a hole, and how on the pane
  Ref<SceneObject> pupil;         // of the swordfish, in the middle of its eye
  Ref<SceneObject> sword;         // comes out of a hole, pointing to the left when it isn't turned
  Vec2 aimedAt;                   // and narrowly misses whoever sits below
  std::vector<Vec2> bareWall;     // where gum may fly, so that nothing hides it
  Ref<Collider> face;             // with all gum on it, it winks, and one wad squints
  Asset<Sprite> squinting;
  SETTINGS(Component, gums, holes, jets, pane, wad, flat, wide, pupil, sword, aimedAt, bareWall, face, squinting)
  OPERATIONS(Component, Stab)

  void Stab();

 protected:
  void Update() override;

 private:
  StickerObject* GumOn(const Collider& hole) const;  // null: none
  void LookAt(Vec2 place);
  void Wink();

  std::size_t m_next = 0;           // hole to be stabbed through
  float m_aims = 0, m_hasFace = 0;  // for so many seconds
};
