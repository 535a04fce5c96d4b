#include "game/mechanics/turning/RotateObject.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(RotateObject)

void RotateObject::Started() { allowSelectFromWithin = true; }

void RotateObject::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &RotateObject::ObjectClicked);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &RotateObject::ObjectReleased);
}

// What is switched off in the hand doesn't wait there for its return.
void RotateObject::Disabled() {
  if (isBeingInteractedWith) LetGo();
}

void RotateObject::Update() {
  if (isBeingInteractedWith) DoObjectRotation();
}

SceneObject& RotateObject::Pivot() const { return object().Parent() ? *object().Parent() : object(); }

// ---- Between its limits

float RotateObject::DeltaAngle() const { return ShorterTurn(centerAngle, Pivot().LocalRotation()); }

float RotateObject::PositionInRange() const {
  return maxRotation == 0 ? 0 : Clamp01((DeltaAngle() + maxRotation) / (2 * maxRotation));
}

void RotateObject::SetPositionInRange(float position) {
  position = Clamp01(position);
  SetRotation(Lerp(minAngle(), maxAngle(), position));
  if (objectSFX) objectSFX->DragSound(position);
}

// ---- In the hand

void RotateObject::ObjectClicked() {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || isBeingInteractedWith || (Placed() && !allowReplacement)) return;
  isBeingInteractedWith = true;
  SetPlaced(false);
  TheTweens.CancelAll(Pivot());
  isSwinging = false;
  mousePos = cursor->cursorWorldPos;
  initialGrabVector = mousePos - Pivot().Position().xy();
  initialObjRotation = Pivot().LocalRotation();
  initialCursorLookRotation = AngleOf(initialGrabVector) - 90;
  if (bringToFront) SetSortOrder();
  GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = this});
  if (objectSFX) objectSFX->PickedUp();
}

void RotateObject::DoObjectRotation() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor) return;
  cursor->isHoldingObject = true;
  const Vec2 way = cursor->cursorWorldPos - mousePos;
  mousePos = cursor->cursorWorldPos;
  const Vec2 dragDelta = mousePos.x < 0 ? -way : way;
  SetRotation(UpdateInputRotation(dragDelta));
  if (objectSFX) objectSFX->DragSound();  // silent while the hand rests
}

float RotateObject::UpdateInputRotation(Vec2 dragDelta) {
  if (dragDelta == Vec2()) return Pivot().LocalRotation();
  const float way = mousePos.x - Pivot().Position().x - initialGrabVector.x;
  const float angle = centerAngle + ShorterTurn(centerAngle, initialObjRotation) + rotationSpeed * way / 2;
  return maxRotation > 0 && !swingBack ? Clamp(angle, minAngle(), maxAngle()) : angle;
}

void RotateObject::SetRotation(float angle) { Pivot().SetLocalRotation(angle); }

void RotateObject::SetSortOrder() {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor) return;
  if (sortingGroup) Helpers::SetGroupSortOrder(*sortingGroup, cursor->layerIndex(), sortingGroup->sortingLayer);
  else if (renderer) Helpers::SetRendererSortOrder(*renderer, cursor->layerIndex());
}

// ---- Let go

void RotateObject::ObjectReleased() {
  if (!isBeingInteractedWith) return;  // it is placed for good
  DoObjectRotation();                  // a quick hand has gone on since the last frame
  LetGo();
  if (objectSFX) objectSFX->Dropped();
}

void RotateObject::LetGo() {
  isBeingInteractedWith = false;
  const float angle = SignedAngle(Pivot().LocalRotation());
  if (CheckIsPlaced(angle)) OnPlaced();
  else if (swingBack && std::abs(angle) > maxRotation && !isSwinging) SwingBack();
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
}

bool RotateObject::CheckIsPlaced(float angle) const {
  return !Placed() && !delayPlaced && std::abs(ShorterTurn(angle, successAngle)) <= std::abs(successThreshhold);
}

void RotateObject::OnPlaced() {
  if (Placed() && !allowReplacement) return;
  SetPlaced(true);
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
  PerfectRotation();
  if (objectSFX && doPlacedSound) objectSFX->Placed();
}

void RotateObject::PerfectRotation() { TheTweens.TurnLocalTo(Pivot(), successAngle, swingSpeed / 2); }

// Past the centre, to just inside its limit on the other side.
TweenId RotateObject::SwingBack() {
  constexpr float kInside = 2;
  const float limit = maxRotation - kInside, now = SignedAngle(Pivot().LocalRotation());
  if (objectSFX) objectSFX->Swing();
  return TheTweens.TurnBy(Pivot(), (now > 0 ? -limit : limit) - now, swingSpeed, {.ease = Ease::InOutSine});
}
