/*
 * Runs one compartment: its door, and what lies behind it. Changes go through SetState, which asks
 * whether the door may move, announces the new state, shuts in or frees the contents, and then
 * moves the door unless the hand is doing so. The door's position runs from 0, closed, to 1, open,
 * and while a tween moves it, further changes are refused. If something sticks out, closing
 * becomes a swing up to that thing and back, and the state stays as it was. Init has to come
 * first, as it brings the cupboard through which obstructions are found.
 */
#include "game/mechanics/storage/CupboardCompartment.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Cupboard.h"
#include "game/mechanics/storage/IContainerLid.h"

REGISTER_COMPONENT(CupboardCompartment)

void CupboardCompartment::Init(::Cupboard& cupboard) {
  m_cupboard = &cupboard;
  // DoorState::None is the one state that may be left without any test, so a compartment that was
  // given no state begins open and nothing is struck.
  if (CurrentState == DoorState::None) SetState(DoorState::Open, false);
  m_sortingGroup = Inside ? Inside->object().Get<SortingGroup>() : nullptr;
  if (m_sortingGroup) {
    m_initialSortingOrder = m_sortingGroup->sortingOrder;
    m_initialSortingLayer = m_sortingGroup->sortingLayer;
  } else {
    LogWarning("SortingGroup of " + (Inside ? Inside->object().name : object().name) +
               " is missing, functionality disabled.");
  }
  if (!HasDoor()) return;
  // Remembered because OnScrubClick puts Fixed in its place whenever the door may not follow the
  // hand.
  m_trackAxis = Door()->lockAxis;
  if (IsAutoScrubType()) Door()->grabbable = false;
  ResetDoorSort();
  ManageContainedColliders();
  // At once, without sound or tween, so that the door stands where its state says from the start.
  MoveDoorToCurrentState(true);
}

// ---- Its door

SpriteRenderer* CupboardCompartment::DoorRenderer() const { return doorRenderer ? doorRenderer : renderer; }

// Later code uses the door's collider without a further test once this is true, so all four parts
// belong to the condition.
bool CupboardCompartment::HasDoor() const { return CompartmentDoor && Door() && DoorRenderer() && Door()->collider; }

bool CupboardCompartment::Open() const {
  // Inside a closed parent this one counts as closed, though its own state is still Open. Without
  // parents its own state decides. Parents must not form a circle, or the question would never
  // end.
  return CurrentState == DoorState::Open &&
         std::all_of(ParentCompartments.begin(), ParentCompartments.end(),
                     [](const CupboardCompartment* parent) { return !parent || parent->Open(); });
}

bool CupboardCompartment::IsAutoScrubType() const {
  return InteractionType == OpenCloseType::Toggle || InteractionType == OpenCloseType::Auto;
}

bool CupboardCompartment::IsTransitioning() const {
  return TheTweens.IsRunning(doorMoveTween) || TheTweens.IsRunning(obstructedDoorTween);
}

bool CupboardCompartment::TryChangeState(DoorState requestedState) {
  if (CurrentState == DoorState::None) return true;
  if (CurrentState == DoorState::Locked || IsTransitioning()) return false;
  // More than a question: if closing is obstructed, the last test sets the door swinging. It has
  // to stay last, so that a door that must wait for another one does not move.
  return (!m_cupboard || m_cupboard->DoorCanChangeState()) && StateIsUnobstructed(requestedState);
}

bool CupboardCompartment::StateIsUnobstructed(DoorState requestedState) {
  if (requestedState != DoorState::Closed) return true;
  const std::optional<Obstruction> obstruction = GetObstruction();
  if (obstruction) DoDoorObstructedAction(*obstruction);
  return !obstruction;
}

void CupboardCompartment::SetState(DoorState state, bool moveDoorToCurrentState) {
  if (state == CurrentState) return;
  if (TryChangeState(state)) {
    CurrentState = state;
    GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
    ManageContainedColliders();
    if (moveDoorToCurrentState) return MoveDoorToCurrentState(false);
    // No tween follows when the hand moves the door, so the contents change their layer here
    // instead of in MoveDoorToCurrentState.
    SetCompartmentSortLayer(!Open());
    if (objectSFX && CurrentState == DoorState::Closed) objectSFX->Collide();  // the hand has pushed it shut
  } else if (detectPlacementTarget && Door() && !Door()->isPassive() && !IsTransitioning()) {
    // This is for a locked door, or one that waits for another. An obstructed door is already
    // swinging by now, and the condition leaves it out.
    TakeDoorFromHand();
    UpdateSolvedCondition();
  }
}

void CupboardCompartment::ToggleDoorState() {
  SetState(CurrentState == DoorState::Closed ? DoorState::Open : DoorState::Closed, true);
}

// ---- In the player's hand

// What is locked, or has to wait for another door, stays where it is. What is on its way can be caught.
void CupboardCompartment::OnScrubClick() {
  m_wasCaught = IsTransitioning() && !IsAutoScrubType();
  // The tweens are cancelled before DoorCanChangeState is asked below. With AllowOneDoorAtATime
  // the door's own tween would otherwise count as the active one, and the caught door could not
  // follow the hand.
  if (m_wasCaught) {
    TheTweens.Cancel(doorMoveTween);
    TheTweens.Cancel(obstructedDoorTween);
    ResetDoorSort();
  }
  const bool followsHand =
      !IsAutoScrubType() && CurrentState != DoorState::Locked && (!m_cupboard || m_cupboard->DoorCanChangeState());
  Door()->SetLockAxis(followsHand ? m_trackAxis : DragAxis::Fixed);
  if (InteractionType == OpenCloseType::Toggle) ToggleDoorState();
}

void CupboardCompartment::OnScrubbing() {
  const bool isClick = Door()->isBeingHeld && !ScrubDidOccur();  // so far
  // Until the hand has really dragged, the state is left alone, so that OnScrubRelease can still
  // treat it as a click.
  if (isClick || IsTransitioning()) return;
  constexpr float closeEnough = 0.001f;
  const float now = GetScrubTrackerValue();
  bool closes = now <= ScrubStartThreshold() + closeEnough;
  if (const std::optional<Obstruction> obstruction = GetObstruction(); obstruction && !closes) {
    const float edge = obstruction->details.normal;
    // The door has to come from the open side and pass the edge. With an edge of 0.3, a
    // ScrubPercent() of 0.35 and a new value of 0.28, it is set back to 0.3 and asks to close,
    // which SetState answers with the swing against the obstacle.
    closes = ScrubPercent() >= edge && now < edge;
    if (closes) SetScrubPosition(edge);  // it never goes through what stops it
  }
  SetState(closes ? DoorState::Closed : DoorState::Open, false);
}

void CupboardCompartment::OnScrubRelease() {
  if (m_isTakenFromHand || IsAutoScrubType()) return;
  // After a drag the state was already set while scrubbing. A door that was caught and let go
  // without a drag resumes its way to its current state, and only a plain click on a Default door
  // toggles it.
  if (ScrubDidOccur()) UpdateSolvedCondition();
  else if (m_wasCaught) MoveDoorToCurrentState(false);
  else if (InteractionType == OpenCloseType::Default) ToggleDoorState();
  else UpdateSolvedCondition();
}

// Before it moves by itself, or both would pull at it.
void CupboardCompartment::TakeDoorFromHand() {
  if (!Door() || IsAutoScrubType()) return;
  GameCursor* cursor = GameCursor::Input();
  // While the flag is set OnScrubRelease returns at once. Without it, letting go here could count
  // as a click and toggle the door in the middle of another move.
  m_isTakenFromHand = true;
  if (Door()->isBeingHeld && cursor && cursor->interactedObj) cursor->Release();
  m_isTakenFromHand = false;
  TheTweens.CancelAll(Door()->object());
}

// ---- Moving by itself

TweenId CupboardCompartment::Swing(float to, float seconds, Ease ease, float overshoot, Callback<> onComplete) {
  TakeDoorFromHand();
  // Chosen by Open(), which SetState has already brought up to date, so the sound suits the state
  // the door is moving to.
  SoundFX::Play(Open() ? OpenSFX : CloseSFX);
  return TheTweens.Value(GetScrubTrackerValue(), to, seconds,
                         {.ease = ease,
                          .overshoot = overshoot,
                          .onStep = {this, [this](float value, float) { SetScrubPosition(value); }},
                          .onComplete = std::move(onComplete),
                          .on = &object()});
}

void CupboardCompartment::MoveDoorToCurrentState(bool immediate, Callback<> onComplete) {
  // When the move is refused here, onComplete is not called, nor is it for an immediate move.
  if (IsTransitioning() || (m_cupboard && !m_cupboard->DoorCanChangeState())) return;
  const float goal = CurrentState == DoorState::Open ? 1 : 0;
  // Contents go to the background before the door starts to close, and return only in
  // DoorMoveComplete, once it is fully open.
  if (!Open()) SetCompartmentSortLayer(true);
  if (immediate) {
    SetScrubPosition(goal);
    DoorMoveComplete();
    return;
  }
  auto arrive = [this, onComplete = std::move(onComplete)] {
    onComplete();
    DoorMoveComplete();
  };
  // DoorSpeed is passed on as seconds: a greater value makes the door slower.
  doorMoveTween = Swing(goal, DoorSpeed, DoorEase, DoorOvershoot, {this, arrive});
}

void CupboardCompartment::DoorMoveComplete() {
  UpdateSolvedCondition();
  if (Open()) SetCompartmentSortLayer(false);
}

// ---- What keeps it open

bool CupboardCompartment::IsObstructingObject(const DragObjectBase& object) const {
  return m_cupboard && m_cupboard->SticksOut(object, *this);
}

Bounds CupboardCompartment::DoorSwingBounds() const {
  // Joins the door's box at the start of its track with the one at the end, and so covers all it
  // sweeps over. Without a collider only the stretch between the two points is left.
  const Vec3 size = Door() && Door()->collider ? Door()->collider->WorldBounds().extents : Vec3();
  return Bounds{StartPoint(), size}.With({EndPoint(), size});
}

// Of an uneven outline only those corners count that the door comes to.
static void AddCorners(const Collider& collider, const Bounds& doorSwing, std::vector<Vec2>& corners) {
  const auto* polygon = dynamic_cast<const PolygonCollider*>(&collider);
  if (!polygon) {
    // Two opposite corners are enough, as only the bounds of all corners are used afterwards.
    const Rect box = collider.WorldBounds().Flat();
    corners.insert(corners.end(), {box.min, box.max});
    return;
  }
  for (const PolygonCollider::Path& path : polygon->Paths())
    for (Vec2 corner : path) {
      // Path points are relative to the collider, so its offset is added before they are turned
      // into world positions and compared with the swing.
      corner = polygon->object().ToWorld(corner + polygon->Offset()).xy();
      if (Helpers::PointIsWithinBounds(corner, doorSwing)) corners.push_back(corner);
    }
}

std::optional<CupboardCompartment::Obstruction> CupboardCompartment::GetObstruction() const {
  if (!m_cupboard) return {};
  Obstruction found;
  std::vector<Bounds> boxes;
  std::vector<Vec2> corners;
  for (DragObjectBase* object : m_cupboard->CupboardObjects) {
    if (!object || !IsObstructingObject(*object)) continue;
    found.obstructingObjects.push_back(object);
    boxes.push_back(object->collider->WorldBounds());
    AddCorners(*object->collider, DoorSwingBounds(), corners);
  }
  if (boxes.empty()) return {};
  // If no corner lies in the door's way, the whole boxes are used, so that an obstruction always
  // has bounds.
  found.details = GetObstructionDetails(corners.empty() ? Helpers::CalculateCombinedBounds(boxes)
                                                        : Helpers::CalculateBoundsFromPoints(corners));
  return found;
}

CupboardCompartment::Obstruction::Details CupboardCompartment::GetObstructionDetails(const Bounds& bounds) const {
  // The side that the door meets first: the right one for a swing to the right, otherwise the left
  // one.
  const float edge = DoorSwingDirection == DoorSwingType::Right ? bounds.Max().x : bounds.Min().x;
  const float from = StartPoint().x, to = EndPoint().x;
  // The edge as a share of the way from closed to open. From 2 to 6 with an edge at 5 this is (5 -
  // 2) / (6 - 2) = 0.75. A track without length gives 0 instead of a division by zero.
  const float meets = from != to ? Clamp01((edge - from) / (to - from)) : 0;
  const bool isAtDoor =
      Door() && Door()->collider && Helpers::BoundsIntersect2D(bounds, Door()->collider->WorldBounds());
  // ObstructedDoorRange limits only where the door stops. The severity is judged by the unlimited
  // share, so an edge at or beyond the open end is Major even if the door stops earlier.
  return {bounds, Clamp(meets, ObstructedDoorRange.x, ObstructedDoorRange.y),
          meets >= 1 || isAtDoor ? Obstruction::Severity::Major
          : meets <= 0           ? Obstruction::Severity::Minor
                                 : Obstruction::Severity::Average};
}

void CupboardCompartment::DoDoorObstructedAction(const Obstruction& obstruction) {
  if (IsTransitioning()) return;
  // For a Major obstruction the door is drawn behind the things, otherwise in front of them, until
  // the way back is complete.
  SetObstructedDoorOrder(obstruction.details.severity == Obstruction::Severity::Major);
  // Kept as references and tested again later, since a thing may be gone by the time the door
  // reaches it.
  std::vector<Ref<LevelObject>> struck(obstruction.obstructingObjects.begin(), obstruction.obstructingObjects.end());
  auto swingBack = [this, struck] {
    for (LevelObject* object : struck)
      if (object && m_cupboard) m_cupboard->StruckByDoor(*object);
    // CurrentState was never changed, so this leads back to where the door belongs.
    MoveDoorToCurrentState(false, {this, &CupboardCompartment::ResetDoorSort});
  };
  // The way to the obstacle takes half the usual time: with a DoorSpeed of 0.6 it lasts 0.3
  // seconds.
  obstructedDoorTween =
      Swing(obstruction.details.normal, DoorSpeed * 0.5f, ObstructedEase, DoorOvershoot * 0.5f, {this, swingBack});
}

bool CupboardCompartment::ObjectObstructsDoor(const DragObjectBase& object) const {
  return HasDoor() && object.collider && Helpers::CollidersIntersect2D(*object.collider, *Door()->collider);
}

bool CupboardCompartment::DoorIsObstructed() const {
  return m_cupboard &&
         std::any_of(m_cupboard->CupboardObjects.begin(), m_cupboard->CupboardObjects.end(),
                     [this](const DragObjectBase* object) { return object && ObjectObstructsDoor(*object); });
}

// ---- How high it is drawn

void CupboardCompartment::LateUpdate() {
  // During a move the order belongs to the swing, which may have put the door in front on purpose.
  if (!m_cupboard || !HasDoor() || IsTransitioning()) return;
  const bool isObstructed = DoorIsObstructed();
  // Only a change is acted on: an overlapped door goes to the back, and a free one returns to its
  // usual order.
  if (isObstructed == DoorIsInBackground()) return;
  isObstructed ? SetObstructedDoorOrder(true) : ResetDoorSort();
}

void CupboardCompartment::SetObstructedDoorOrder(bool sendToBack) {
  if (SpriteRenderer* door = DoorRenderer())
    Helpers::SetRendererSortOrder(*door, sendToBack ? DoorBackgroundSortOrder() : DoorForegroundSortOrder());
}

void CupboardCompartment::ResetDoorSort() {
  if (SpriteRenderer* door = DoorRenderer()) Helpers::SetRendererSortOrder(*door, DoorSortOrder());
}

bool CupboardCompartment::DoorIsInBackground() const {
  const SpriteRenderer* door = DoorRenderer();
  return door && door->sortingOrder == DoorBackgroundSortOrder();
}

void CupboardCompartment::SetCompartmentSortLayer(bool sendToBack) {
  // Only the layer changes; the order within it is kept. Without a sorting group nothing happens.
  if (m_sortingGroup)
    Helpers::SetGroupSortOrder(*m_sortingGroup, m_sortingGroup->sortingOrder,
                               sendToBack ? SortingLayer::Background : m_initialSortingLayer);
}

// ---- Contents

bool CupboardCompartment::ContainsObject(const DragObjectBase& object) const {
  return Helpers::Contains(ContainedObjects, &object);
}

bool CupboardCompartment::IgnoreObject(const DragObjectBase& object) const {
  return Helpers::Contains(IgnoreObjects, &object);
}

// What lies in a container moves with that.
static bool LiesInContainer(const DragObjectBase& object) {
  const auto* content = dynamic_cast<const ContainableObject*>(&object);
  return content && content->InContainer();
}

void CupboardCompartment::AddObject(DragObjectBase& object) {
  // A thing is listed once, but its parent is set each time, which SetupCupboards relies on for
  // things listed from the start.
  if (!ContainsObject(object)) ContainedObjects.push_back(&object);
  if (Inside && !LiesInContainer(object)) object.object().SetParent(&Inside->object());
}

void CupboardCompartment::RemoveObject(DragObjectBase& object) {
  // For a thing that is not in here, neither its parent nor its input is touched.
  if (std::erase(ContainedObjects, &object) == 0) return;
  if (!LiesInContainer(object)) object.object().SetParent(object.originParent);
  // It leaves the list of shut-in things too, and can be used again even though the door is still
  // closed.
  if (std::erase(m_shutIn, &object)) object.SetInteractable(true);
}

void CupboardCompartment::ManageContainedColliders() {
  if (Open())
    for (DragObjectBase* object : std::exchange(m_shutIn, {}))
      if (object) object->SetInteractable(true);
  for (DragObjectBase* object : std::vector(ContainedObjects)) {
    if (!object) continue;
    // Only what takes input at this moment is noted. A thing that was disabled for another reason
    // is therefore not enabled when the door opens, and a second call while closed does not note
    // one twice.
    if (!Open() && object->TakesInput()) {
      m_shutIn.push_back(object);
      object->SetInteractable(false);
    }
    if (auto* container = dynamic_cast<Container*>(object))
      for (Collider* wall : container->Colliders)
        if (wall) wall->SetEnabled(Open());
  }
}
