/*
 * Moves the cat along the layout's way frame by frame, with hops and the sound of steps, then
 * starts whoIsCaught, if there is one, and reports the interlude as performed.
 */
#include "game/levels/out_all_night/RunsTheWay.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/maths/Path.h"
#include "game/audio/SoundFX.h"
#include "game/levels/out_all_night/PostItNoteLevel.h"

REGISTER_COMPONENT(RunsTheWay)

Routine RunsTheWay::Run() {
  constexpr float stride = 0.9f, hop = 0.12f, turned = 0.02f;
  const Path way = Path::Through(object().NeedInParents<PostItNoteLevel>().layout.way);
  cat->SetActive(true);
  for (float gone = 0; gone < way.Length();) {
    const float before = gone;
    gone += speed * TheClock.frame;
    const Vec2 from = way.At(before), to = way.At(gone);
    cat->SetLocalPosition(Vec3(to + Vec2{0, hop * std::abs(std::sin(gone / stride * 3.14f))}));
    if (std::abs(to.x - from.x) > turned) cat->SetLocalScale({to.x < from.x ? -1.0f : 1.0f, 1});
    // A step sounds where a hop ends, every 0.9 units, which at a speed of 8 is about nine times a
    // second.
    if (std::floor(gone / stride) != std::floor(before / stride)) SoundFX::Play(step, 0.5f);
    co_await NextFrame();
  }
  if (whoIsCaught) {
    const Vec3 above = whoIsCaught->object().LocalPosition();
    const bool isAboveDish = above.x * cat->Position().x > 0;
    // It goes to the side where the cat isn't: with the cat at 5, 3 becomes -3.
    whoIsCaught->object().SetLocalPosition({isAboveDish ? -above.x : above.x, above.y, above.z});
    whoIsCaught->SetTrigger("Start");
  }
  InterludeEventPerformed();
}
