#include "game/mechanics/sliding/PanObjectBase.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(PanObjectBase)

static float Wrapped(float offset) { return offset - std::floor(offset); }
static Vec2 Wrapped(Vec2 offset) { return {Wrapped(offset.x), Wrapped(offset.y)}; }

void PanObjectBase::Started() {
  if (renderer) renderer->drawMode = DrawMode::Endless;
  if (backface) backface->drawMode = DrawMode::Endless;
  SetInitialPanOffsets();
  PanToOffset(startOffset);
}

void PanObjectBase::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &PanObjectBase::ObjectClicked);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &PanObjectBase::ObjectReleased);
}

// What is switched off in the hand doesn't wait there for its return.
void PanObjectBase::Disabled() { isBeingGrabbed = false; }

Vec2 PanObjectBase::PanTileSize() const { return renderer && renderer->sprite ? renderer->sprite->Units() : Vec2(); }

// ---- In the hand

void PanObjectBase::ObjectClicked() {
  const GameCursor* cursor = GameCursor::Input();
  if (isBeingGrabbed || !cursor) return;
  isBeingGrabbed = true;
  m_grabbedAt = cursor->cursorWorldPos;
  SetInitialPanOffsets();
  if (objectSFX) objectSFX->PickedUp();
}

void PanObjectBase::ObjectReleased() {
  FollowHand();  // a quick one has gone on since the last frame
  isBeingGrabbed = false;
  if (objectSFX) objectSFX->Dropped();
}

void PanObjectBase::Update() { FollowHand(); }

void PanObjectBase::FollowHand() {
  const GameCursor* cursor = GameCursor::Input();
  if (!isBeingGrabbed || !cursor || PanTileSize() == Vec2()) return;
  if (confinePanToCollider && !cursor->CursorIsHoveringLevelObject(*this)) return;
  constexpr float tremble = 0.01f;
  const Vec2 way = cursor->cursorWorldPos - m_grabbedAt;
  PanToRelativeOffset(-object().Flat().Inverse().Turned(way) / PanTileSize() * panThrottle);
  isBeingPanned |= Length(way) > tremble;
  if (isBeingPanned && objectSFX) objectSFX->DragSound();
}

// ---- Its picture

void PanObjectBase::SetInitialPanOffsets() {
  m_initialPanOffset = panOffset;
  m_initialPanChildPos.clear();
  for (const SceneObject* child : object().Children()) m_initialPanChildPos.push_back(child->LocalPosition().xy());
}

void PanObjectBase::PanToOffset(Vec2 offset, bool isAutoPan) {
  panOffset = Wrapped(offset);
  if (panAxis == Axis::X) panOffset.y = startOffset.y;
  if (panAxis == Axis::Y) panOffset.x = startOffset.x;
  if (renderer) renderer->offset = panOffset;
  if (backface) backface->offset = -panOffset;
  if (animationToScrub) {
    const Vec2 way = panOffset - startOffset;
    const float time = panAxis == Axis::X ? way.x : panAxis == Axis::Y ? way.y : way.x * way.y;
    animationToScrub->SetFloat("Time", Wrapped(time));
  }
  if (!isAutoPan) MoveChildObjects();
  GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = this});
  for (const Ref<LevelObject>& dependency : std::vector(dependencies))
    if (dependency) GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = dependency});
}

// Small ones go less far, as if they were farther away.
void PanObjectBase::MoveChildObjects() {
  const Vec2 way = -(GetRelativeOffset() * PanTileSize());
  const std::vector<SceneObject*>& children = object().Children();
  for (std::size_t i = 0; i < std::min(children.size(), m_initialPanChildPos.size()); ++i) {
    if (children[i] == stand) continue;
    const Vec2 scale = children[i]->LocalScale().xy(), round = PanTileSize() * scale;
    auto within = [](float place, float round) {
      return std::abs(place) > round / 2 ? place - std::copysign(round, place) : place;
    };
    const Vec2 place = m_initialPanChildPos[i] + way * scale;
    children[i]->SetLocalPosition({within(place.x, round.x), within(place.y, round.y), children[i]->LocalPosition().z});
  }
}

// ---- By itself

void PanObjectBase::AutoPanToOffset(Vec2 offset) {
  const Vec2 way = offset - panOffset;
  AutoPan({way.x - Round(way.x), way.y - Round(way.y)});
}

void PanObjectBase::AutoPanToChildObject(SceneObject& childObj, Vec2 panToPos) {
  if (TheTweens.IsRunning(m_autoPanToObjTween) || PanTileSize() == Vec2()) return;
  const Vec3 now = childObj.LocalPosition();
  if (panAxis == Axis::X) panToPos.y = now.y;
  if (panAxis == Axis::Y) panToPos.x = now.x;
  m_autoPanToObjTween = TheTweens.MoveLocal(childObj, Vec3(panToPos, now.z), alignSpeed, {.ease = Ease::InOutQuad});
  AutoPan(-(panToPos - now.xy()) / PanTileSize());
}

void PanObjectBase::AutoPan(Vec2 way) {
  if (TheTweens.IsRunning(m_autoPanToOffsetTween)) return;
  auto step = [this, from = panOffset, way](float part, float) { PanToOffset(from + way * part, true); };
  m_autoPanToOffsetTween =
      TheTweens.Value(0, 1, alignSpeed, {.ease = Ease::InOutQuad, .onStep = {this, step}, .on = &object()});
}
