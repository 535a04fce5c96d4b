#pragma once
#include "engine/core/Component.h"

class ScrollField;
class Sprite;
class SpriteRenderer;

// What floats on a scroll field is pale, and takes colour once it is in its place. Until its group is sought it is a
// mere shadow in the depth.
class ComesIntoFocus : public Component {
 public:
  Asset<Sprite> pale;   // until then
  float faint = 0.25f;  // how much is seen of it before it is sought
  SETTINGS(Component, pale, faint)

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Placed(ScrollField&);
  SpriteRenderer* Picture() const;

  Asset<Sprite> m_coloured;
};
