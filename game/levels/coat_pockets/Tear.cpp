#include "game/levels/coat_pockets/Tear.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Tear)

void Tear::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &Tear::Taken);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &Tear::Dropped);
}

bool Tear::Holds() const {
  const auto* level = object().GetInParents<Level>();
  return !m_isMended && std::ranges::count_if(level->allLevelObjects,
                                              [](const LevelObject* thing) { return thing && !thing->Placed(); }) == 1;
}

void Tear::Taken(GameEventData& data) {
  const auto* thing = data.LevelObject.As<DragObjectBase>();
  if (m_isMended || !thing || !bump->ShapeContains(thing->initialObjectPos.xy())) return;
  m_isMended = true;
  object().Get<Animator>()->SetTrigger(mends);
}

void Tear::Dropped(GameEventData& data) {
  auto* thing = data.LevelObject.As<DragObjectBase>();
  if (!m_isMended && thing && bump->Contains(thing->object().Position().xy())) thing->SlideOutOf(*bump);
}
