/*
 * Gives a pencil a new trail under the paper each time it is picked up. LateUpdate moves that
 * along with its point until it is put down. At the start it gets the first top, the greatest
 * length and no mark; picking it up shows its colour.
 */
#include "game/levels/pencils/DrawsStrokes.h"

#include "engine/render/Trail.h"
#include "game/events/GameEventManager.h"
#include "game/levels/pencils/Pencil.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(DrawsStrokes)

void DrawsStrokes::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &DrawsStrokes::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &DrawsStrokes::PutDown);
}

void DrawsStrokes::Started() {
  auto& pencil = object().Need<Pencil>();
  pencil.SetTopType(pencil.RngData->pencilTops.front());
  pencil.SetBodyLength(pencil.RngData->maxPencilHeight, true);
  pencil.SetHardnessEnabled(false);
}

void DrawsStrokes::Taken(DragObjectBase&) {
  if (m_stroke) return;  // it has only left its place
  m_stroke = NewObject("Stroke", paper);
  m_stroke->SetPosition(point->Position());
  auto& stroke = *m_stroke->Add<Trail>();
  stroke.within = paper;
  stroke.seconds = std::numeric_limits<float>::infinity();
  stroke.startWidth = stroke.endWidth = width;
  stroke.color = color;
  stroke.maskInteraction = Drawable::MaskInteraction::VisibleInside;
  ShowColour();
}

void DrawsStrokes::ShowColour() {
  auto& pencil = object().Need<Pencil>();
  // SetTopType puts the picture back to its origin, and the last call shifts it from there;
  // without that, each new stroke would shift it once more.
  pencil.SetTopType(pencil.RngData->pencilTops.back());
  pencil.SetLeadColour(color);
  pencil.UpdateVisual(true);
}

void DrawsStrokes::LateUpdate() {
  // However far a quick hand is by now, the stroke begins where the pencil stood.
  if (m_stroke && !m_stroke->Need<Trail>().points.empty()) m_stroke->SetPosition(point->Position());
}

// Without this, the next Taken would return early and go on with the old stroke.
void DrawsStrokes::PutDown(DragObjectBase&) { m_stroke = nullptr; }
