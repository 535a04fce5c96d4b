#include "game/levels/travel_desk/GemEyes.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(GemEyes)

void GemEyes::Enabled() {
  m_place = object().Get<Collider>();
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(glass->object(), this, &GemEyes::GlassPlaced);
}

void GemEyes::Update() {
  const bool isSeen = m_place->ShapeContains(glass->object().Position().xy());
  m_place->SetEnabled(isSeen);
  eyes->SetBool("Seen", isSeen);
}

void GemEyes::GlassPlaced(DragObject& placed) {
  if (placed.ActiveTarget() == m_place) eyes->SetTrigger("Wink");
}
