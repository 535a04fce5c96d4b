#include "game/levels/travel_desk/MagnifyingGlass.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MagnifyingGlass)

void MagnifyingGlass::Started() {
  m_glass = object().Get<DragObject>();
  m_home = object().LocalPosition();
}

void MagnifyingGlass::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_TriggerClicked>(this, &MagnifyingGlass::Touched);
}

void MagnifyingGlass::Disabled() {
  Beckons::Disabled();
  if (!m_glass) return;
  m_glass->FlushTargets();
  m_glass->snapped = false;
  object().SetLocalPosition(m_home);
}

void MagnifyingGlass::Touched(GameEventData& data) {
  const SceneObject& touched = data.Trigger->object();
  for (const Thing& one : things) {
    if (&one.thing->object() != &touched || one.finishedSign->IsActive() || m_glass->isBeingMoved()) continue;
    m_glass->SlideTo(Vec3(touched.Position().xy(), object().Position().z));
  }
}

void MagnifyingGlass::Beckon() {
  for (std::size_t tried = 0; tried < things.size(); ++tried) {
    const Thing& next = things[m_called++ % things.size()];
    if (next.finishedSign->IsActive()) continue;
    if (wish) wish->sprite = next.thing->object().Get<SpriteRenderer>()->sprite;
    return next.thing->Answer();
  }
}
