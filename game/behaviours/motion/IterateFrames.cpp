#include "game/behaviours/motion/IterateFrames.h"

#include "engine/core/Waits.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Maths.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(IterateFrames)

void IterateFrames::Created() {
  m_initialFrameRate = frameRate;
  m_unplacedIterateType = iterateType;
  if (dragObject) m_adjustableCollider = dragObject->object().Get<PolygonCollider>();
}

void IterateFrames::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(dragObject, this, &IterateFrames::OnObjectClickReleased);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(dragObject, this, &IterateFrames::OnObjectPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(dragObject, this, &IterateFrames::OnObjectUnplaced);
}

void IterateFrames::Disabled() {
  if (!object().IsActive()) m_iterating = false;  // its routines have ended
}

void IterateFrames::Update() {
  if (!RunningLevel::IsInteractable() || m_iterating) return;
  const Vec3 position = object().LocalPosition();
  const float way = Length(position - m_prevObjPos);
  if (mapSpeedToFramerate) frameRate = Clamp(m_initialFrameRate - way, minFrameRate, m_initialFrameRate);
  m_prevObjPos = position;
  if (frameRate > 0 && IsDue(way >= 1e-5f)) IterateSprite();
}

bool IterateFrames::IsDue(bool hasMoved) const {
  const GameCursor* hand = GameCursor::Input();
  const bool isHeld = hand && hand->IsHolding(object());
  switch (iterateType) {
    case IterateType::Always: return true;
    case IterateType::OnMoveOrInteract: return hasMoved || isHeld;
    case IterateType::OnInputDrag: return hasMoved && isHeld;
    case IterateType::OnMoveLocal:
    case IterateType::OnMoveLocalOrDrop: return hasMoved;
    case IterateType::Disabled: return false;
  }
  return false;
}

Routine IterateFrames::IterateSprite() {
  while (m_iterating) co_await EndOfFrame();
  if (spriteFrames.empty()) co_return;
  m_iterating = true;
  Show(NextFrame());
  if (m_adjustableCollider && spriteRenderTarget)
    m_adjustableCollider->SetPaths(PolygonCollider::OutlineOf(*spriteRenderTarget));
  if (dragObject) GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = dragObject});
  co_await Seconds(frameRate);
  m_iterating = false;
}

int IterateFrames::NextFrame() {
  const int count = static_cast<int>(spriteFrames.size());
  if (framesType == IterateFrameType::Linear) return m_prevRandomSpriteIndex++ % count;
  return m_prevRandomSpriteIndex = Helpers::RandomNumber(TheWhim, 0, count, m_prevRandomSpriteIndex);
}

void IterateFrames::Show(int frame) {
  const int last = static_cast<int>(spriteFrames.size()) - 1;
  if (spriteRenderTarget && last >= 0) spriteRenderTarget->sprite = spriteFrames[std::clamp(frame, 0, last)];
}

void IterateFrames::OnObjectClickReleased(LevelObject&) {
  if (iterateType == IterateType::OnMoveLocalOrDrop) IterateSprite();
}

void IterateFrames::OnObjectPlaced(LevelObject&) {
  if (!goToFrameOnPlaced) return;
  m_unplacedIterateType = iterateType;
  iterateType = IterateType::Disabled;
  Show(placedTargetFrame);
}

void IterateFrames::OnObjectUnplaced(LevelObject&) {
  if (goToFrameOnPlaced) iterateType = m_unplacedIterateType;
}
