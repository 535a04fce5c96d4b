#include "game/mechanics/rows/Shuffleables.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Boxes.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/rows/LayoutController.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(Shuffleables)

void Shuffleables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(shuffleObjects, this, &Shuffleables::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(shuffleObjects, this, &Shuffleables::ObjectDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(shuffleObjects, this, &Shuffleables::ObjectPickedUp);
  if (level && !m_layoutHandler) Begin();  // it was put away before its first physics step
}

void Shuffleables::Started() {
  SetObjects(shuffleObjects);
  RegisterObjectController();
  Begin();
}

Routine Shuffleables::Begin() {
  co_await NextPhysicsStep();
  InitLayoutHandler();
  SetupObjects();
}

std::vector<ObjectController::Place> Shuffleables::PlacesFor(DragObjectBase& held) {
  std::vector<Place> places;
  if (!Helpers::Contains(shuffleObjects, &held)) return places;
  for (const DragObjectBase* other : m_objectsInShuffle)
    if (other && other != &held) places.push_back({other->object().Position().xy()});
  if (places.empty() && dragBounds) places.push_back({dragBounds->WorldBounds().centre.xy()});
  return places;
}

bool Shuffleables::IsPartOfDisorder(const LevelObject& thing) const {
  return !IsSolved && Helpers::Contains(shuffleObjects, &thing);
}

void Shuffleables::SetNewShuffleObjects(const Objects& objects) {
  shuffleObjects = objects;
  SetObjects(shuffleObjects);
}

void Shuffleables::SetupObjects() {
  if (!m_layoutHandler) return;  // the start comes back to it
  m_objectsInShuffle->clear();
  if (allowRemoveFromShuffle) {
    UpdateShuffleObjects();
  } else {
    for (DragObjectBase* object : shuffleObjects) {
      if (!object) continue;
      if (dragBounds) object->SetDragBounds(dragBounds);
      m_objectsInShuffle->push_back(object);
    }
  }
  LayoutObjectsToFit(nullptr, false);
}

int Shuffleables::GetObjectShuffleIndex(const DragObjectBase& obj) const {
  return Helpers::IndexOf(m_objectsInShuffle, &obj);
}

// ---- What the player does

void Shuffleables::ObjectPickedUp(DragObjectBase& object) {
  if (cleanupPhysicsOnSolve) object.ResetRigidbody();
}

void Shuffleables::ObjectIsMoving(DragObjectBase& object) {
  if (!object.isBeingHeld) return;
  UpdateShuffleObjects(autoAddToShuffleIfRoom ? nullptr : &object);
  LayoutObjectsToFit(&object, true);
}

void Shuffleables::ObjectDropped(DragObjectBase& object) {
  LayoutObjectsToFit(&object, true);
  if (object.renderer && object.sendToSort != DragObjectBase::SortingLayer::None)
    object.SetSortOrderAndZDepth(object.renderer->sortingOrder);
  if (setObjectsPlaced) SetObjectsPlaced();
  UpdateSolvedCondition();
}

// ---- Who is in an open row

void Shuffleables::UpdateShuffleObjects(DragObjectBase* interactedShuffleObj) {
  if (!allowRemoveFromShuffle || !m_layoutHandler) return;
  for (DragObjectBase* object : interactedShuffleObj ? Objects{interactedShuffleObj} : shuffleObjects) {
    if (!object || !(autoAddToShuffleIfRoom || object->wasInteractedWith)) continue;
    if (TryAddObjectToShuffle(*object)) AddObjectToShuffle(*object);
    else RemoveObjectFromShuffle(*object);
  }
}

bool Shuffleables::TryAddObjectToShuffle(DragObjectBase& shuffleObj) const {
  if (!dragBounds || !dragBounds->Contains(shuffleObj.objectPos.xy())) return false;
  if (!preventShuffleOverflow) return true;
  Objects with = *m_objectsInShuffle;
  if (!ObjectIsInShuffle(shuffleObj)) with.push_back(&shuffleObj);
  if (widthCalcType != WidthCalcType::FixedSize || !allowEmptySpaces) return m_layoutHandler->CanObjectsAllFit(with);
  std::erase(with, nullptr);
  return static_cast<int>(with.size()) <= m_layoutHandler->MaxFixedObjectsFit();
}

static bool StandsAskew(const DragObjectBase& object) {
  constexpr float kTolerance = 0.01f;
  return std::abs(ShorterTurn(object.object().Rotation(), object.objectRot)) > kTolerance;
}

void Shuffleables::AddObjectToShuffle(DragObjectBase& shuffleObj) {
  if (!ObjectIsInShuffle(shuffleObj)) m_objectsInShuffle->push_back(&shuffleObj);
  if (StandsAskew(shuffleObj)) shuffleObj.PickupRotation(true);
}

void Shuffleables::RemoveObjectFromShuffle(DragObjectBase& shuffleObj) {
  if (!std::erase(*m_objectsInShuffle, &shuffleObj) || !shuffleObj.isBeingHeld) return;
  shuffleObj.PickupObject(false);  // it looks again like what is carried freely
}

// ---- Laying it out

void Shuffleables::LayoutObjectsToFit(const DragObjectBase* interactedObj, bool tweenShuffle) {
  if (!m_layoutHandler || !TryLayoutObjects()) return;
  if (layoutDirection == LayoutDirection::LayoutController) {
    if (LayoutController)
      LayoutController->LayoutObjects(m_objectsInShuffle, tweenShuffle, shuffleSpeed,
                                      {this, [this](DragObjectBase&) { UpdateSolvedCondition(); }});
    return;
  }
  SortObjectsInShuffle(interactedObj);
  m_layoutHandler->PositionObjectsInShuffle(tweenShuffle);
  SetLayoutRenderOrder();
  if (!allowRemoveFromShuffle || !shuffleObjLayer) return;
  for (DragObjectBase* object : m_objectsInShuffle)
    if (object) object->SetCollisionLayer(shuffleObjLayer);
}

void Shuffleables::SortObjectsInShuffle(const DragObjectBase* interactedObj) {
  if (!m_layoutHandler) return;
  m_layoutHandler->SortObjects(interactedObj);
  if (!enforceAlignment) return;
  for (DragObjectBase* object : m_objectsInShuffle)
    if (object && StandsAskew(*object)) object->PickupRotation(true);
}

void Shuffleables::SetLayoutRenderOrder() {
  if (LayoutType != LayoutSort::None)
    ::LayoutController::DrawAsRow(*m_objectsInShuffle, LayoutType == LayoutSort::FrontToBack);
}

// ---- Whether it is in order

std::vector<SceneObject*> Shuffleables::CurrentOrder() const {
  std::vector<SceneObject*> order;
  for (const DragObjectBase* object : LayoutController ? LayoutController->currentOrder : m_objectsInShuffle)
    order.push_back(object ? &object->object() : nullptr);
  return order;
}

void Shuffleables::SetObjectsPlaced() {
  if (solutions.empty()) return;
  const Objects row = *m_objectsInShuffle;
  for (int i = 0; i < static_cast<int>(row.size()); ++i) {
    auto wantsIt = [&](const ObjectsOrder* order) {
      return order && order->IsEnabled() && order->ObjectInOrder(row[i]->object(), i);
    };
    if (row[i]) row[i]->SetPlaced(std::any_of(solutions.begin(), solutions.end(), wantsIt));
  }
}

int Shuffleables::GetSolutionId() {
  const std::vector<SceneObject*> order = CurrentOrder();
  auto found = std::find_if(solutions.begin(), solutions.end(), [&](ObjectsOrder* accepted) {
    return accepted && accepted->IsEnabled() && accepted->OrderMatches(order);
  });
  if (found == solutions.end()) return -1;
  const int id = solutionSets ? solutionSets->GetSetIndexForSolution((*found)->object())
                              : static_cast<int>(found - solutions.begin());
  return id >= 0 && CheckSolutionIsLegal(id) ? id : -1;
}

bool Shuffleables::CheckSolved() const {
  return std::none_of(m_objectsInShuffle.begin(), m_objectsInShuffle.end(),
                      [](const DragObjectBase* object) { return object && object->isBeingHeld; });
}

void Shuffleables::UpdateSolvedCondition() {
  const int id = GetSolutionId();
  Report(id != -1 && CheckSolved(), id);
}

void Shuffleables::OnSolved() {
  ObjectController::OnSolved();
  if (cleanupPhysicsOnSolve) CleanupPhysicsOnShuffleComplete();
}

// They stand on what is below them, whatever they leaned on.
void Shuffleables::CleanupPhysicsOnShuffleComplete() {
  for (DragObjectBase* object : shuffleObjects) {
    if (!object || !ObjectIsInShuffle(*object)) continue;
    object->DestroyRigidbody();
    const std::size_t index = GetObjectShuffleIndex(*object);
    const bool isSeen = object->renderer && object->renderer->sprite;
    if (index >= m_shufflePositions.size() || !object->collider || !isSeen) continue;
    const std::vector<RayHit> below = Physics::Get().Ray(object->collider->WorldBounds().centre.xy(), {0, -1},
                                                         Physics::kEndless, LayerMask::Of({"Surface"}));
    if (below.empty()) continue;
    const float height = object->originSize.y * Helpers::GetSpritePivotVector(*object->renderer).y;
    m_layoutHandler->MoveObjectToPoint(*object, {m_shufflePositions[index].x, below.front().point.y + height}, true,
                                       DragAxis::None);
  }
}
