#include "game/menus/hints/HintPageDraggable.h"

#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/menus/hints/HintMenu.h"

REGISTER_COMPONENT(HintPageDraggable)

void HintPageDraggable::Enabled() {
  m_held = nullptr;
  GameEventManager::ListenWhileEnabled<GameEvent_MenuItemGrabbed>(this, &HintPageDraggable::Grabbed);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &HintPageDraggable::Released);
}

// What lies below the hand is told of, too: only the one on top is held.
void HintPageDraggable::Grabbed(GameEventData& data) {
  const bool isCorner = data.MenuItem == PageDraggable || data.MenuItem == BackPageDraggable;
  if (!isCorner || GameCursor::Input()->interactedObj != &data.MenuItem->object()) return;
  m_held = data.MenuItem;
  m_grabbedAt = GameCursor::Input()->cursorWorldPos;
  m_farthestXVal = m_grabbedAt.x;
}

void HintPageDraggable::Released(GameEventData&) {
  constexpr float kTouch = 0.1f;
  if (m_held && Length(GameCursor::Input()->cursorWorldPos - m_grabbedAt) < kTouch) Turn();
  m_held = nullptr;
}

void HintPageDraggable::Turn() {
  const bool isForward = m_held == PageDraggable;
  m_held = nullptr;
  isForward ? hintMenu->NextHint() : hintMenu->PreviousHint();
}

void HintPageDraggable::Update() {
  PageDraggable->object().SetActive(NextHintControl->IsActive());
  BackPageDraggable->object().SetActive(PreviousHintControl->IsActive());
  if (!m_held) return;
  const bool isForward = m_held == PageDraggable;
  const float x = GameCursor::Input()->cursorWorldPos.x;
  m_farthestXVal = isForward ? std::max(m_farthestXVal, x) : std::min(m_farthestXVal, x);
  if (std::abs(x - m_farthestXVal) <= distToFlip) return;
  Turn();
  GameCursor::Input()->Release();
}
