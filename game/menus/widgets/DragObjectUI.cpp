#include "game/menus/widgets/DragObjectUI.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(DragObjectUI)

void DragObjectUI::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_MenuItemGrabbed>(this, &DragObjectUI::Grabbed);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &DragObjectUI::Released);
}
void DragObjectUI::Disabled() { LayDown(); }

void DragObjectUI::Grabbed(GameEventData& data) {
  const bool isOnTop = data.MenuItem && GameCursor::Input()->IsHolding(object());
  if (m_isBeingHeld || !isOnTop || &data.MenuItem->object() != &object()) return;
  m_isBeingHeld = true;
  m_initialScale = object().LocalScale().xy();
  object().SetLocalScale(Vec3(m_initialScale * pickupScale, 1));
  Turn();
  if (auto* sounds = object().Get<ObjectSFX>()) sounds->PickedUp();
}

void DragObjectUI::Released(GameEventData& data) {
  if (data.SceneObject == &object()) LayDown();
}

void DragObjectUI::LayDown() {
  if (!std::exchange(m_isBeingHeld, false)) return;
  object().SetLocalScale(Vec3(m_initialScale, 1));
  Turn();
  if (auto* sounds = object().Get<ObjectSFX>()) sounds->Dropped();
}

// Nobody holds or lays down a thing quite straight.
void DragObjectUI::Turn() {
  TheTweens.Cancel(m_turn);
  m_turn = TheTweens.TurnLocalTo(object(), Extensions::CarelessAngle(TheWhim), pickupRotateSpeed, {.realTime = true});
}

void DragObjectUI::Update() {
  if (!m_isBeingHeld) return;
  const Helpers::Edges edges = Helpers::CanvasScreenEdges();
  const Vec2 hand = GameCursor::Input()->cursorUIPos;
  object().Need<RectTransform>().SetAnchoredPosition(
      {Clamp(hand.x, edges.left, edges.right), Clamp(hand.y, edges.bottom, edges.top)});
}
