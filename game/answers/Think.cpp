#include "game/answers/Think.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Reason.h"

void Think(Animator& thought, Vec2 head) {
  thought.object().SetPosition(Vec3(head));
  for (Reason* picture : thought.object().AllInChildren<Reason>()) picture->Show();
  thought.SetTrigger("Beckon");
}
