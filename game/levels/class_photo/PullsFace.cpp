#include "game/levels/class_photo/PullsFace.h"

#include <utility>

#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(PullsFace)

void PullsFace::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &PullsFace::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &PullsFace::PutDown);
}

void PullsFace::Taken(DragObjectBase&) {
  if (!m_usual) m_usual = std::exchange(face->sprite, startled);
}

void PullsFace::PutDown(DragObjectBase&) {
  if (m_usual) face->sprite = std::exchange(m_usual, nullptr);
}
