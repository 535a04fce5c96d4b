#include "game/levels/cactus_shelf/OutOfTune.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/StableSort.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/levels/cactus_shelf/CactiRootsEndLevelInterlude.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(OutOfTune)

void OutOfTune::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &OutOfTune::Dropped); }

void OutOfTune::Dropped(GameEventData&) {
  constexpr float settles = 0.6f;
  TheTweens.Call(settles, {this, &OutOfTune::Look}, {.on = &object()});
}

void OutOfTune::Look() {
  std::vector<SceneObject*> standing;
  for (const DragObjectBase* one : row->shuffleObjects) standing.push_back(&one->object());
  StableSort(standing, [](const SceneObject* a, const SceneObject* b) { return a->Position().x < b->Position().x; });
  const bool isHeld =
      std::ranges::any_of(row->shuffleObjects, [](const DragObjectBase* one) { return one->isBeingHeld; });
  const bool wasHeard = std::exchange(m_isHeard, !isHeld && order->OrderMatches(standing));
  if (!m_isHeard || wasHeard) return;
  constexpr float next = 0.42f, rise = 3.1f, seconds = 1;
  LetTake(false);
  float when = 0;
  for (SceneObject* one : standing) {
    const auto hop = [this, one = Ref<SceneObject>(one)] {
      roots->Pluck(one->Get<DragObjectBase>());
      Hop(*one, one->LocalPosition().xy(), rise, seconds);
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
