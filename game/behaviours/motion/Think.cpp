#include "game/behaviours/motion/Think.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

void Think(Animator& thought, Vec2 head, float size) {
  constexpr float high = 2.2f;  // above that, there is no room for it
  const Vec2 side{head.x > 0 ? -1.0f : 1.0f, head.y > high ? -1.0f : 1.0f};
  SceneObject& object = thought.object();
  object.SetPosition(Vec3(head));
  object.SetLocalScale(Vec3(side * size, 1));
  object.Child("Bubble")->Child("Wish")->SetLocalScale(Vec3(side, 1));  // upright
  thought.SetTrigger("Beckon");
}
