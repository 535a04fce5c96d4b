#pragma once
#include "engine/core/Component.h"

class AudioClip;
class DragObject;
class Sprite;

// A title card whose book turns its pages as the card is dragged to the left. After the last one the card finds its
// target.
class TitleBook : public Component {
 public:
  std::vector<Asset<Sprite>> bookSprites;  // the pages
  std::vector<float> triggerCoordsX;       // the card's place, below its parent, at which each of them turns
  Asset<AudioClip> pageSound;              // of each
  SETTINGS(Component, bookSprites, triggerCoordsX, pageSound)

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<DragObject> m_titleCard;    // the first object of the puzzle on the same object
  std::size_t m_spriteIndex = 0;  // the next page
};
