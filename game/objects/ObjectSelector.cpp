#include "game/objects/ObjectSelector.h"

#include <limits>

#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Physics.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Search.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/SelectionGroup.h"

REGISTER_COMPONENT(ObjectSelector)

void ObjectSelector::Started() {
  GameEventManager::AddEventListener<GameEvent_LevelTransitionInComplete>(this, &ObjectSelector::GetLevelObjects);
  GameEventManager::AddEventListener<GameEvent_CursorIdleStart>(this, &ObjectSelector::CallSnap);
}

void ObjectSelector::GetLevelObjects(GameEventData& data) {
  if (data.LevelInterface == LevelInterface::Active()) m_currentLevel = data.LevelInterface;
}

bool ObjectSelector::MaySelect() const {
  return !m_selectCooldown && GameManager::Instance()->IsPlayingState() && !MenuManager::Instance()->ModalActive() &&
         RunningLevel::IsInteractable();
}

void ObjectSelector::DoSelectCooldown() {
  m_selectCooldown = true;
  TheTweens.Call(selectCooldownTime, {this, [this] { m_selectCooldown = false; }});
}

// ---- Quick selection

static DragObjectBase* Carried() {
  const GameCursor& cursor = *GameCursor::Input();
  return cursor.isHoldingDragObject && cursor.interactedObj ? cursor.interactedObj->GetInParents<DragObjectBase>()
                                                            : nullptr;
}

void ObjectSelector::Update() {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || !cursor->QuickSelectActive()) return;
  FollowGrip();
  if (!Carried() && (cursor->isHoldingObject || InputHelpers::InputGrab())) return;
  if (!MaySelect() || !m_currentLevel || m_currentLevel->LevelObjectsCount() == 0) return;

  if (InputHelpers::SelectLeft()) SelectObject({-1, 0});
  else if (InputHelpers::SelectRight()) SelectObject({1, 0});
  else if (InputHelpers::SelectUp()) SelectObject({0, 1});
  else if (InputHelpers::SelectDown()) SelectObject({0, -1});
  if (InputHelpers::SelectInDirection())  // the stick's own direction is the better one
    SelectObject({InputHelpers::InputSelectHorizontal(), InputHelpers::InputSelectVertical()});
  SelectWithNeighbourButtons();
}

void ObjectSelector::SelectWithNeighbourButtons() {
  bool next = InputHelpers::InputNextObj(), previous = InputHelpers::InputPrevObj();
  if (InputHelpers::wasFineTuned) InputHelpers::wasFineTuned = next || previous;
  else if (InputHelpers::InputPrevObjRelease() && !next) SelectNeighbour(-1);
  else if (InputHelpers::InputNextObjRelease() && !previous) SelectNeighbour(1);
}

void ObjectSelector::SelectNeighbour(int by) {
  if (DragObjectBase* held = Carried()) return CarryTo(NextPlace(*held, by));
  Select(Neighbour({static_cast<float>(by), 0}));
}

void ObjectSelector::SelectObject(Vec2 direction) {
  if (DragObjectBase* held = Carried()) return CarryTo(PlaceInDirection(*held, direction));
  const SelectionGroup* group = GroupAtCursor();
  Select(group && group->iterateOnly ? Neighbour(direction) : GetClosestObjectInDirection(direction));
}

LevelObject* ObjectSelector::Neighbour(Vec2 direction) const {
  SelectionGroup* group = GroupAtCursor();
  if (!group) {
    LevelObject* next = GetClosestObjectAlongAxis(direction, End::Near);
    return next ? next : GetClosestObjectAlongAxis(-direction, End::Far);
  }
  bool isColumn = group->selectionType == SelectionGroup::SelectionType::TopToBottom;
  bool isBack = (isColumn && direction.y != 0 ? direction.y : direction.x) < 0;
  return group->GetNextSelection(isBack ? SelectionGroup::SelectionBehaviour::PrevOfClosestToCursor
                                        : SelectionGroup::SelectionBehaviour::NextOfClosestToCursor);
}

void ObjectSelector::Select(const LevelObject* selected) {
  if (selected) JumpTo(GameCursor::Input()->GripOf(*selected));
}

void ObjectSelector::JumpTo(Vec2 point) {
  GameCursor::Input()->SetCursorPosition(point);
  DoSelectCooldown();
  SoundFX::Play(objectSelectSFX);
}

// ---- Places for what is carried

void ObjectSelector::CarryTo(std::optional<Vec2> place) {
  if (!place) return;
  m_carriedTo = place;
  JumpTo(m_handGoal = *place + Carried()->offsetPos);
}

// A thing may still turn and settle in the hand that already carries it away.
void ObjectSelector::FollowGrip() {
  const DragObjectBase* held = Carried();
  if (!held || GameCursor::Input()->isCursorMoving) m_carriedTo.reset();
  if (!m_carriedTo || *m_carriedTo + held->offsetPos == m_handGoal) return;
  m_handGoal = *m_carriedTo + held->offsetPos;
  GameCursor::Input()->SetCursorPosition(m_handGoal);
}

std::vector<ObjectSelector::Place> ObjectSelector::PlacesFor(DragObjectBase& held) const {
  std::vector<Place> places;
  for (ObjectController* controller : m_currentLevel->object().AllInChildren<ObjectController>())
    for (const Place& place : controller->PlacesFor(held))
      if (!Helpers::PointIsOutOfBounds(place.at + held.offsetPos, false, true)) places.push_back(place);
  return places;
}

constexpr float kThere = 0.2f;  // units: so near, it is at a place

std::optional<Vec2> ObjectSelector::PlaceInDirection(DragObjectBase& held, Vec2 direction) const {
  std::optional<Vec2> best;
  std::pair<bool, float> bestScore;
  for (const Place& place : PlacesFor(held)) {
    const std::optional<float> distance = DistanceTo(place.at + held.offsetPos, direction);
    if (!distance || *distance < kThere) continue;
    const std::pair score{!place.isFree, *distance};
    if (!best || score < bestScore) best = place.at, bestScore = score;
  }
  return best;
}

std::optional<Vec2> ObjectSelector::NextPlace(DragObjectBase& held, int by) const {
  auto comesBefore = [by](Vec2 a, Vec2 b) {
    const Vec2 way = (b - a) * static_cast<float>(by);
    return std::abs(way.x) > kThere ? way.x > 0 : way.y < -kThere;
  };
  const Vec2 here = GameCursor::Input()->cursorWorldPos - held.offsetPos;
  std::optional<Vec2> first, next;
  for (const Place& place : PlacesFor(held)) {
    if (!first || comesBefore(place.at, *first)) first = place.at;
    if (comesBefore(here, place.at) && (!next || comesBefore(place.at, *next))) next = place.at;
  }
  return next ? next : first;
}

// ---- What there is to select

LevelObject* ObjectSelector::ClosestObjectToCursor() const {
  LevelObject* closest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (LevelObject* levelObject : m_currentLevel->allLevelObjects()) {
    if (!levelObject) continue;
    float distance = Length(levelObject->object().Position().xy() - GameCursor::Input()->cursorWorldPos);
    if (distance < least) closest = levelObject, least = distance;
  }
  return closest;
}

SelectionGroup* ObjectSelector::GroupAtCursor() const {
  const LevelObject* closest = m_currentLevel ? ClosestObjectToCursor() : nullptr;
  if (!closest) return nullptr;
  if (auto* around = closest->object().GetInParents<SelectionGroup>()) return around;
  SelectionGroup* last = nullptr;
  for (SelectionGroup* group : m_currentLevel->object().AllInChildren<SelectionGroup>())
    if (group->Lists(*closest)) last = group;
  return last;
}

std::vector<LevelObject*> ObjectSelector::FilterSelectableObjects() const {
  std::vector<LevelObject*> selectable;
  if (!m_currentLevel) return selectable;
  const Collider* under =
      GameCursor::GetTopHit(Physics::Get().CollidersAt(GameCursor::Input()->cursorWorldPos, kDefaultRayLayers));
  for (LevelObject* levelObject : m_currentLevel->allLevelObjects()) {
    if (!levelObject || !levelObject->Selectable() || SelectionGroup::HandIsAtSelectionPoint(*levelObject)) continue;
    if (levelObject->allowSelectFromWithin || !under || levelObject->collider != under)
      selectable.push_back(levelObject);
  }
  return selectable;
}

static DragAxis StackAxisOf(const LevelObject& levelObject) {
  const auto* dragObject = dynamic_cast<const DragObjectBase*>(&levelObject);
  return dragObject ? dragObject->stackAxis : DragAxis::None;
}

std::optional<float> ObjectSelector::DistanceTo(Vec2 point, Vec2 direction) const {
  const Vec2 way = point - GameCursor::Input()->cursorWorldPos;
  const float straightness = Vec2::Dot(Unit(direction), Unit(way));
  if (straightness < dotThreshhold) return {};
  return Length(way) / straightness;
}

LevelObject* ObjectSelector::GetClosestObjectInDirection(Vec2 direction) const {
  LevelObject* best = nullptr;
  float bestScore = std::numeric_limits<float>::max();
  for (LevelObject* candidate : FilterSelectableObjects()) {
    DragAxis stackAxis = StackAxisOf(*candidate);
    if (stackAxis == DragAxis::X && direction.x != 0) direction.y = 0;
    if (stackAxis == DragAxis::Y && direction.y != 0) direction.x = 0;
    if (stackAxis != DragAxis::None) return GetClosestObjectAlongAxis(direction, End::Near);
    const std::optional<float> score = DistanceTo(candidate->SelectionPoint(), direction);
    if (score && *score <= bestScore) best = candidate, bestScore = *score;
  }
  return best;
}

LevelObject* ObjectSelector::GetClosestObjectAlongAxis(Vec2 direction, End end) const {
  const Vec2 cursor = GameCursor::Input()->cursorWorldPos;
  LevelObject* best = nullptr;
  float least = std::numeric_limits<float>::max();
  for (LevelObject* candidate : FilterSelectableObjects()) {
    // Through a pile, left is down and right is up.
    if (StackAxisOf(*candidate) == DragAxis::Y && direction.y == 0) direction = {0, direction.x};
    Vec2 way = candidate->SelectionPoint() - cursor;
    if (Vec2::Dot(Unit(direction), Unit(way)) <= 0) continue;
    float distance = std::abs(direction.y != 0 ? way.y : way.x);
    if (end == End::Far) distance = -distance;
    if (distance < least) best = candidate, least = distance;
  }
  return best;
}

// ---- Cursor assist

void ObjectSelector::CallSnap(GameEventData& data) {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor->CursorAssistActive() || !MaySelect() || !ShouldSnapCursor()) return;
  std::optional<Vec2> point = SnapPoint(data.Position);
  if (!point) return;
  cursor->SetCursorPosition(*point);
  DoSelectCooldown();
}

bool ObjectSelector::ShouldSnapCursor() const {
  if (GameCursor::Input()->isHoldingObject) return false;
  const SceneObject* hovered = GameCursor::Input()->GetHoveredInteractiveObject();
  return !hovered || Helpers::FindComponentInChildren<LevelObject>(*hovered);
}

// Just inside the edge of what lies ahead, or else nearby.
std::optional<Vec2> ObjectSelector::SnapPoint(Vec2 direction) const {
  const Vec2 cursor = GameCursor::Input()->cursorWorldPos;
  std::vector<LevelObject*> candidates = FilterSelectableObjects();
  for (const RayHit& hit : Physics::Get().Ray(cursor, direction)) {
    bool isCandidate = std::ranges::any_of(candidates, [&](const LevelObject* candidate) {
      return hit.collider->object().IsIn(candidate->collider->object());
    });
    Vec2 point = hit.point + direction * snapRaycastExtension;
    if (isCandidate && Length(point - cursor) < maxSnapDistance) return point;
  }

  const LevelObject* nearby = GetClosestObjectInDirection(direction);
  if (!nearby) return {};
  const SceneObject& aim = nearby->selectionPoint ? *nearby->selectionPoint : nearby->object();
  if (Length(aim.Position().xy() - cursor) >= maxSnapDistance) return {};
  Vec2 way = Unit(nearby->object().Position().xy() - cursor);
  for (const RayHit& hit : Physics::Get().Ray(cursor, way))
    if (&hit.collider->object() == &nearby->object()) return hit.point + way * snapRaycastExtension;
  return {};
}
