#include "game/levels/cactus_shelf/OutOfTune.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/cactus_shelf/CactiRootsEndLevelInterlude.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(OutOfTune)

void OutOfTune::Update() {
  if (!row->CheckSolved()) return;  // the hand still holds one
  std::vector<SceneObject*> things;
  for (const DragObjectBase* one : row->ObjectsInShuffle()) things.push_back(&one->object());
  constexpr float settles = 0.6f, again = 15;
  if (!order->OrderMatches(things)) m_waits = settles;
  else if ((m_waits -= TheClock.frame) <= 0) {
    m_waits = again;
    Sound();
  }
}

void OutOfTune::Sound() {
  constexpr float next = 0.42f, rise = 3.1f, seconds = 1;
  LetTake(false);
  float when = 0;
  for (const Ref<DragObjectBase>& one : row->ObjectsInShuffle()) {
    const auto hop = [this, one] {
      roots->Pluck(one);
      Hop(one->object(), one->object().LocalPosition().xy(), rise, seconds);
    };
    TheTweens.Call(when, {this, hop}, {.on = &object()});
    when += next;
  }
  TheTweens.Call(when, {this, [this] { listener->SetTrigger("Winces"); }}, {.on = &object()});
  TheTweens.Call(when + seconds, {this, [this] { LetTake(true); }}, {.on = &object()});
}

void OutOfTune::LetTake(bool interactable) {
  for (DragObjectBase* one : row->shuffleObjects) one->SetInteractable(interactable);
}
