#pragma once
#include "engine/core/Component.h"

class ScrollField;
class Sprite;
class SpriteRenderer;

// What floats on a scroll field is pale, and takes colour the nearer it comes to its size, and then to its place. It
// has all of it where it would stay if it were let go. Until its group is sought it is a mere shadow in the depth.
class ComesIntoFocus : public Component {
 public:
  Asset<Sprite> pale;   // until then
  float faint = 0.25f;  // how much is seen of it before it is sought
  float distance = 3;   // from its place, in units of the lens
  SETTINGS(Component, pale, faint, distance)

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Placed(ScrollField&);
  SpriteRenderer* Picture() const;
  float Nearness(const ScrollField& field) const;  // 0 to 1

  Asset<Sprite> m_coloured;
  Ref<SpriteRenderer> m_colours;  // over the pale picture
};
