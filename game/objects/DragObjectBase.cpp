#include "game/objects/DragObjectBase.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidbodyState.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(DragObjectBase)

void DragObjectBase::Created() {
  LevelObject::Created();
  initialAllowOffscreen = allowOffscreen;
  initialLiftAmount = liftAmount;
  if (renderer) {
    initialSprite = renderer->sprite;
    initialSortingLayer = renderer->sortingLayer;
    initialSortOrder = renderer->sortingOrder;
  }
  if (collider && !originLayer) originLayer = LayerName(collider->object().Layer());  // before any hand sets another
  if (rigidbody) ReadyToCollideLater();
}

void DragObjectBase::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &DragObjectBase::ObjectClicked);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &DragObjectBase::ObjectReleased);
  GameEventManager::ListenWhileEnabled<GameEvent_CatEvent>(this, &DragObjectBase::CatInteraction);
}

// What is switched off in the hand doesn't wait there for its return.
void DragObjectBase::Disabled() {
  if (Physics::Exists()) OnObjectReleased(false);  // or the game ends
}

void DragObjectBase::Started() {
  if (!m_isInitialized) Init();
}

void DragObjectBase::Init() {
  const SceneObject* content = RunningLevel::Content();
  originObjectPos = content ? content->ToLocal(object().Position()) : object().LocalPosition();
  prevObjectPos = objectPos = originObjectPos;
  prevTransformPos = object().Position();
  objectRot = pickupAngles.empty() ? 0 : pickupAngles[0];
  originObjectRot = object().Rotation();
  originParent = object().Parent();
  initialDropType = dropType;
  initialLockAxis = lockAxis;
  if (renderer) {
    originObjectScale = renderer->object().LocalScale();
    originRendererPos = renderer->object().LocalPosition();
    originRendererRot = renderer->object().Rotation();
    originRendererColor = renderer->color;
  }
  if (collider) {
    originSize = Helpers::GetRawBounds(*collider).Size().xy();
    colliderCenterOffset = (collider->WorldBounds().centre - object().Position()).xy();
    if (!originLayer) originLayer = LayerName(collider->object().Layer());
  }
  if (rigidbody) initialRigidbodyState = std::make_shared<RigidbodyState>(*rigidbody);
  SetDependentRenderersSort(initialSortOrder, initialSortingLayer);
  SetMaskVisibility();
  DetectZones();
  m_isInitialized = true;
}

bool DragObjectBase::isBeingMoved() const { return !(objectPos.xy() == prevObjectPos.xy()); }
bool DragObjectBase::playDragSound() const { return objectSFX; }
Vec2 DragObjectBase::positionDelta() const { return (object().Position() - prevTransformPos).xy(); }
Vec2 DragObjectBase::CarriedBy() const { return DragDelta ? (objectPos - prevObjectPos).xy() : Vec2(); }

SceneObject& DragObjectBase::TiltPivotObj() const {
  bool turnsPicture = renderer && (useRendererAsPickupPivot || useRendererAsDropPivot);
  return turnsPicture ? renderer->object() : object();
}

// ---- Every physics step

void DragObjectBase::PhysicsStep() {
  DragDelta.reset();
  if (!isBeingHeld) objectPos = object().Position();
  const LevelInterface* level = LevelInterface::Active();
  GameCursor* cursor = GameCursor::Input();
  if (!level || !cursor || !level->interactable() || level->IsTransitioning()) return OnObjectReleased(true);

  Vec2 previous = mousePos;
  mousePos = cursor->cursorWorldPos;
  if (isBeingHeld) {
    cursor->isHoldingObject = true;
    UpdateObjectPosition();
    DragDelta = mousePos - previous;
    if (isActive) MoveToCursor();
    OnHeld();
    GameEventManager::AddGameEvent<GameEvent_ObjectHeld>({.LevelObject = this});
    bool slides = !(positionDelta() == Vec2());
    if (slides && playDragSound() && objectSFX) objectSFX->DragSound(Length(positionDelta()));
    prevMousePos = mousePos;
    DetectZones();
  } else {
    if (m_drop.IsStuck()) DropCompleted();
    m_care.Step();
    if (maskInsideAreas) SetMaskVisibility();
  }
  if (isBeingMoved()) {
    OnMove();
    GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = this});
    DependencyIsActive();
  }
  prevObjectPos = objectPos;
  prevTransformPos = object().Position();
}

void DragObjectBase::DependencyIsActive() {
  for (const Ref<LevelObject>& dependency : std::vector(dependencies))
    if (dependency) GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = dependency});
}

// ---- Sorting and depth

::SortingLayer DragObjectBase::LooseSortingLayer() const {
  switch (sendToSort) {
    case SortingLayer::Default: return ::SortingLayer::Default;
    case SortingLayer::Foreground: return ::SortingLayer::Foreground;
    case SortingLayer::Background: return ::SortingLayer::Background;
    default: return initialSortingLayer;
  }
}

void DragObjectBase::SetSortOrderAndZDepth(int sortIndex) {
  if (!renderer || (DontModifySortingOrder && !SendBackOnDrop)) return;
  ::SortingLayer layer = isBeingHeld ? initialSortingLayer : LooseSortingLayer();
  int order = sortIndex;
  if (DontModifySortOnPlaced && Placed()) order = renderer->sortingOrder;
  else if (sortIndex == 0 && !isBeingHeld && sendToSort != SortingLayer::None) order = sendToSortOrder;
  Helpers::SetRendererSortOrder(*renderer, order, layer, true);
  Vec3 position = object().Position();
  object().SetPosition({position.x, position.y, static_cast<float>(-order)});
  SetDependentRenderersSort(order, layer);
}

void DragObjectBase::SetDependentRenderersSort(int sortIndex, ::SortingLayer layer) {
  SetSubrendererSort(sortIndex, layer);
  if (childrenAppearAbove) SetChildRenderersAbove(sortIndex, layer);
}

void DragObjectBase::SetSubrendererSort(int sortIndex, ::SortingLayer layer) {
  int step = 0;
  for (SpriteRenderer* subrenderer : subrenderers) {
    ++step;
    if (!subrenderer || !TrySortSubrenderer(*subrenderer)) continue;
    const int distance = subrendererSortDirection == SortDirection::Infront ? step : -step;
    Helpers::SetRendererSortOrder(*subrenderer, sortIndex + distance, layer, true);
  }
}

void DragObjectBase::SetChildRenderersAbove(int sortIndex, ::SortingLayer layer) {
  int step = 0;
  for (SceneObject* child : renderer ? renderer->object().Children() : std::vector<SceneObject*>()) {
    const int order = sortIndex + ++step;
    if (auto* picture = child->Get<SpriteRenderer>()) Helpers::SetRendererSortOrder(*picture, order, layer, true);
    else if (auto* group = child->Get<SortingGroup>()) Helpers::SetGroupSortOrder(*group, order, layer);
  }
}

void DragObjectBase::ResetSort() {
  if (renderer) Helpers::SetRendererSortOrder(*renderer, initialSortOrder, initialSortingLayer);
}

void DragObjectBase::SetVisible(bool visible) {
  if (renderer) renderer->SetEnabled(visible);
}

// ---- Collision layer

void DragObjectBase::SetCollisionLayer(LayerName layer) {
  if (collider) collider->object().SetLayer(layer);
}
void DragObjectBase::SetCollisionLayer(int layer) {
  if (collider) collider->object().SetLayer(layer);
}
void DragObjectBase::ResetCollisionLayer() { SetCollisionLayer(originLayer); }
