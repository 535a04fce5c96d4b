#include "game/levels/pencils/DrawsStrokes.h"

#include "engine/render/Trail.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(DrawsStrokes)

void DrawsStrokes::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &DrawsStrokes::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &DrawsStrokes::PutDown);
}

void DrawsStrokes::Taken(DragObjectBase&) {
  if (m_stroke) return;  // it has only left its place
  m_stroke = NewObject("Stroke", paper);
  m_stroke->SetPosition(lead->Position());
  auto& stroke = *m_stroke->Add<Trail>();
  stroke.within = paper;
  stroke.seconds = std::numeric_limits<float>::infinity();
  stroke.startWidth = stroke.endWidth = width;
  stroke.color = color;
  stroke.maskInteraction = Drawable::MaskInteraction::VisibleInside;
}

void DrawsStrokes::LateUpdate() {
  if (m_stroke) m_stroke->SetPosition(lead->Position());
}

void DrawsStrokes::PutDown(DragObjectBase&) { m_stroke = nullptr; }
