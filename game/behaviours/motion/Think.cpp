#include "game/behaviours/motion/Think.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

void Think(Animator& thought, Vec2 head) {
  thought.object().SetPosition(Vec3(head));
  thought.SetTrigger("Beckon");
}

void StopThinking(Animator& thought) {
  constexpr float fades = 0.15f;
  thought.CrossFade("None", fades);
}
