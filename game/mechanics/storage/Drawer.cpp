#include "game/mechanics/storage/Drawer.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/storage/IContainerLid.h"

REGISTER_COMPONENT(Drawer)

void Drawer::Init() {
  if (m_isInitialized) return;  // its controller may have started before it
  DragObject::Init();
  SetDrawerStartState();
}

void Drawer::Enabled() {
  DragObject::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &Drawer::SomethingSolved);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &Drawer::SomethingPlaced);
  if (!DisableHandleWhenObjectBehind) return;
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &Drawer::GrabObjectBehindHandle);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &Drawer::ReleasedObjectBehindHandle);
}

void Drawer::PhysicsStep() {
  DragObject::PhysicsStep();
  if (KeepObjectsOnFloor && IsMoving()) BringContentsBack();
  const GameCursor* cursor = GameCursor::Input();
  if (DisableHandleWhenObjectBehind && collider && cursor && !collider->ShapeContains(cursor->cursorWorldPos))
    SetHandleState(true, false);
}

// ---- Its state

void Drawer::SetDrawerState(DrawerState state, bool moveDrawerToState, Callback<> onComplete) {
  if (IsTransitioning()) return;
  if (state == DrawerState::Closed)
    if (const Drawer* obstacle = SubDrawerInTheWay()) return BounceOff(*obstacle);
  m_currentState = state;
  SetHandleState(true, false);
  SetContainedObjectsInteractable();
  if (Open()) ShowSubDrawers(true);
  if (moveDrawerToState) MoveToState(onComplete);
}

void Drawer::SetDrawerStartState() {
  SetDrawerState(StartState, false);
  SetHandleState(true, true);
  if (!IsSlidingDrawer() || m_currentState == DrawerState::None) return;
  object().SetLocalPosition(EndOfTrack());
  MoveCompleted();
}

float Drawer::NormalizedDrawerPosition() const {
  if (!IsSlidingDrawer()) return 0;
  return Helpers::VectorInverseLerp(FullyClosedPosition->Position(), FullyOpenPosition->Position(),
                                    object().Position());
}

void Drawer::SetNormalizedDrawerPosition(float part) {
  if (IsSlidingDrawer())
    object().SetLocalPosition(
        Vec3(Lerp(FullyClosedPosition->LocalPosition(), FullyOpenPosition->LocalPosition(), Clamp01(part)).xy()));
}

bool Drawer::CalculateManualIsDrawerOpen() const {
  constexpr float kTolerance = 0.001f;
  return IsSlidingDrawer() && !Locked() && !Inaccessible() &&
         NormalizedDrawerPosition() > SufficientlyOpenThreshhold + kTolerance;
}

// ---- Moving

// The hand may pull wherever it likes: the drawer stays on its track.
void Drawer::OnHeld() {
  if (!IsSlidingDrawer()) return;
  objectPos = Vec3(Helpers::NearestPointOnLineSegment(FullyClosedPosition->Position().xy(),
                                                      FullyOpenPosition->Position().xy(), objectPos.xy()));
  object().SetPosition(objectPos);
}

Vec3 Drawer::EndOfTrack() const {
  return Vec3((Open() ? FullyOpenPosition : FullyClosedPosition)->LocalPosition().xy());
}

void Drawer::MoveToState(Callback<> onComplete) {
  if (!IsSlidingDrawer() || m_currentState == DrawerState::None) return;
  if (Closed())
    for (const Ref<LevelObject>& content : std::vector(ContainedObjects))
      if (auto* lid = content.As<IContainerLid>()) lid->Close();
  if (!Inaccessible()) SoundFX::Play(Open() ? DrawerOpenSFX : DrawerCloseSFX);
  auto arrive = [this, onComplete] {
    onComplete();
    MoveCompleted();
  };
  if (Open()) Slide(EndOfTrack(), OpenSpeed, {.ease = OpenEasing, .overshoot = OpenOvershoot}, arrive);
  else Slide(EndOfTrack(), CloseSpeed, {.ease = CloseEasing, .overshoot = CloseOvershoot}, arrive);
}

void Drawer::Slide(Vec3 to, float seconds, TweenOptions options, std::function<void()> onComplete) {
  if (grabbable) OnObjectReleased(true);  // or the hand would pull at it, too
  TheTweens.Cancel(m_jolt);               // which would take it back
  LetContentsRest();
  options.onComplete = {this, onComplete};
  m_move = TheTweens.MoveLocal(object(), to, seconds, options);
}

void Drawer::MoveCompleted() {
  ShowSubDrawers(Open());
  for (const Ref<LevelObject>& content : std::vector(ContainedObjects))
    if (content) WakeContent(*content);
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this, .State = Open()});
}

void Drawer::Jolt() {
  if (IsSlidingDrawer()) object().SetLocalPosition(EndOfTrack());  // the jolt before may not be over
  m_jolt = TheTweens.MoveY(object(), object().Position().y - LockedBumpAmount, LockedBumpTime, {.ease = Ease::Punch});
  Beckons::AskAll(objectors);
}

// ---- Drawers in it

void Drawer::ShowSubDrawers(bool visible) {
  if (!HideSubdrawers) return;
  for (const Drawer* inner : SubDrawers)
    if (inner)
      for (SpriteRenderer* picture : inner->object().AllInChildren<SpriteRenderer>(Inactive::Included))
        picture->SetEnabled(visible);
}

const Drawer* Drawer::SubDrawerInTheWay() const {
  auto sticksOut = [this](const Drawer* inner) { return inner && inner->Open() && inner->lockAxis != lockAxis; };
  auto found = std::find_if(SubDrawers.begin(), SubDrawers.end(), sticksOut);
  return IsSlidingDrawer() && found != SubDrawers.end() ? static_cast<const Drawer*>(*found) : nullptr;
}

static Vec2 HalfSize(const Drawer& drawer) {
  if (!drawer.FloorCollider) throw std::runtime_error(drawer.Title() + " lacks its FloorCollider");
  return drawer.FloorCollider->WorldBounds().extents.xy();
}

// It comes as far as the other one lets it, up to the drawer around both or else to its own closed place, and returns.
void Drawer::BounceOff(const Drawer& obstacle) {
  const SceneObject &open = *FullyOpenPosition, &closed = *FullyClosedPosition;
  const Drawer* around = object().Parent() ? object().Parent()->GetInParents<Drawer>(Inactive::Included) : nullptr;
  const Vec2 way = (closed.Position() - open.Position()).xy(), inwards = Unit(way);
  const Vec2 between = ((around ? around->object() : closed).Position() - obstacle.object().Position()).xy();
  const Vec2 sizes = HalfSize(around ? *around : *this) + HalfSize(obstacle);
  const float free = Vec2::Dot(between, inwards) - Vec2::Dot(sizes, {std::abs(inwards.x), std::abs(inwards.y)});
  const float part = Length(way) > 0 ? Clamp01(free / Length(way)) : 0;
  Slide(Lerp(open.LocalPosition(), closed.LocalPosition(), part), CloseSpeed / 2, {.ease = CloseEasing, .overshoot = 0},
        [this] { MoveToState(); });
}

// ---- What lies in it

bool Drawer::ContainsObject(const LevelObject* levelObject) const {
  return levelObject && Helpers::Contains(ContainedObjects, levelObject);
}

void Drawer::AddObject(LevelObject& added) {
  if (!ContainsObject(&added)) ContainedObjects.push_back(&added);
  added.object().SetParent(ObjectsContainer ? &*ObjectsContainer : &object());
  if (auto* dragObj = dynamic_cast<DragObjectBase*>(&added)) dragObj->SetAllowOffscreen(true);
  IgnoreDrawerCollisions(added, false, true);
  SetContainedObjectsInteractable();  // it may be closing
  GameEventManager::AddGameEvent<GameEvent_ObjectDrawerChanged>({.LevelObject = &added, .Drawer = this});
}

void Drawer::RemoveObject(LevelObject& removed) {
  std::erase(ContainedObjects, &removed);
  WakeContent(removed);
  for (LevelObject* part : removed.object().AllInChildren<LevelObject>(Inactive::Included))
    if (std::erase(m_untouchable, part)) part->SetInteractable(true);
  if (auto* dragObj = dynamic_cast<DragObjectBase*>(&removed)) {
    dragObj->ResetAllowOffscreen();
    const LevelInterface* level = LevelInterface::Active();
    const bool beganHere = dragObj->originParent && dragObj->originParent->IsIn(object());
    if (level && beganHere) {  // or it would go back behind the shut front
      dragObj->originObjectPos = dragObj->initialObjectPos;
      dragObj->originParent = level->LevelTransform();
    }
  }
  IgnoreDrawerCollisions(removed, true, false);
  GameEventManager::AddGameEvent<GameEvent_ObjectDrawerChanged>({.LevelObject = &removed});
}

void Drawer::IgnoreDrawerCollisions(const LevelObject& other, bool ignoreWalls, bool ignoreFloor) {
  Helpers::IgnoreCollision(other.collider, FloorCollider, ignoreFloor);
  for (Collider* wall : WallColliders) Helpers::IgnoreCollision(other.collider, wall, ignoreWalls);
  for (Collider* outside : ExternalOnlyColliders) Helpers::IgnoreCollision(other.collider, outside, !ignoreWalls);
}

void Drawer::SetContainedObjectsInteractable() {
  if (Closed())
    for (const Ref<LevelObject>& content : std::vector(ContainedObjects)) {
      if (!content) continue;
      for (LevelObject* part : content->object().AllInChildren<LevelObject>(Inactive::Included)) {  // of a box, too
        if (!part->TakesInput()) continue;
        m_untouchable.push_back(part);
        part->SetInteractable(false);
      }
    }
  if (Open())
    for (LevelObject* content : std::exchange(m_untouchable, {})) {
      if (!content) continue;
      Drawer* shut = nullptr;  // another one around it, which has its own say
      for (Drawer* around : content->object().AllInParents<Drawer>(Inactive::Included))
        if (around != content && around->Closed()) shut = around;
      if (shut) shut->m_untouchable.push_back(content);
      else content->SetInteractable(true);
    }
}

// While it moves by itself, nothing falls or slides about in it, or finds targets on the way.
void Drawer::LetContentsRest() {
  for (const Ref<LevelObject>& content : std::vector(ContainedObjects)) {
    if (!content || std::ranges::count(m_resting, content, &Resting::content)) continue;
    auto* dragObj = content.As<DragObject>();
    Resting rest{content};
    if ((rest.fell = dragObj && dragObj->isDropping)) dragObj->CancelDrop();
    if ((rest.wasSimulated = content->rigidbody && content->rigidbody->IsSimulated()))
      content->rigidbody->SetSimulated(false);
    if ((rest.saw = dragObj && !dragObj->disableTargetDetection)) dragObj->DisableTargetsDetection(true, false);
    m_resting.push_back(rest);
  }
}

void Drawer::WakeContent(LevelObject& content) {
  const auto found = std::ranges::find(m_resting, Ref(&content), &Resting::content);
  if (found == m_resting.end()) return;
  const Resting rest = *found;
  m_resting.erase(found);
  if (rest.wasSimulated && content.rigidbody) content.rigidbody->SetSimulated(true);
  auto* dragObj = dynamic_cast<DragObject*>(&content);
  if (rest.saw) dragObj->DisableTargetsDetection(false, false);
  if (!rest.fell || dragObj->isBeingHeld) return;
  dragObj->SetDropType(dragObj->initialDropType);  // which its cancelled fall may have taken from it
  dragObj->FreezeRigidbody(false, false);
  dragObj->DropObject(false);
}

void Drawer::BringContentsBack() {
  constexpr float kSpeed = 5;  // units per second
  for (LevelObject* content : ContainedObjects) {
    const Vec3 now = content ? content->object().Position() : Vec3();
    if (content && FloorCollider && !FloorCollider->Contains(now.xy()))
      content->object().SetPosition(MoveTowards(now, Vec3(object().Position().xy(), now.z), kSpeed * TheClock.frame));
  }
}

// ---- Its handle

void Drawer::SetHandleState(bool enabled, bool immediate) {
  if (!collider) return;
  const bool isHidden = IsSecretCompartment && Locked();
  collider->SetEnabled(enabled && !isHidden);
  if (IsSecretCompartment && (immediate || isHidden != m_isHandleHidden)) ShowHideHandle(isHidden, immediate);
}

// It comes to lie just inside the edge of the floor, or just beyond it.
void Drawer::ShowHideHandle(bool hide, bool immediate) {
  m_isHandleHidden = hide;
  SceneObject& handle = collider->object();
  const auto* picture = handle.GetInChildren<SpriteRenderer>(Inactive::Included);
  if (&handle == &object() || !picture)
    return LogError(object().name + " is attempting to hide a handle that is either the same object as this Drawer, " +
                    "or doesn't have a renderer");
  const Vec2 outwards = Unit((handle.Position() - object().Position()).xy());
  const Vec2 reach = HalfSize(*this) + picture->WorldBounds().extents.xy() * (hide ? -0.9f : 0.9f);
  if (immediate) handle.SetLocalPosition(Vec3(outwards * reach));
  else TheTweens.MoveLocal(handle, Vec3(outwards * reach), OpenSpeed, {.ease = OpenEasing});
}

void Drawer::GrabObjectBehindHandle(GameEventData& data) {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || !collider || !collider->Contains(data.Position)) return;
  for (const Collider* hit : Physics::Get().CollidersAt(data.Position, cursor->GetClickLayerMask())) {
    const auto* other = hit->object().GetInChildren<LevelObject>();
    if (other && other != this && !ContainsObject(other)) return SetHandleState(false, false);
  }
}

void Drawer::ReleasedObjectBehindHandle(GameEventData&) { SetHandleState(true, false); }

void Drawer::ObjectClicked(GameEventData& details) {
  if (IsTransitioning()) return;
  DragObject::ObjectClicked(details);
  if (!grabbable || (Locked() && IsSlidingDrawer())) OnObjectReleased(true);
}

// ---- Other puzzles

void Drawer::SomethingSolved(GameEventData& data) {
  if (!data.ObjectController) return;
  const ObjectController& solved = *data.ObjectController;
  auto isNamed = [&](const std::vector<ObjectController::SolutionDetails>& solutions) {
    return std::any_of(solutions.begin(), solutions.end(), [&](const ObjectController::SolutionDetails& details) {
      return details.SolutionMatches(solved);
    });
  };
  if ((Closed() || Locked()) && isNamed(OpenOnSolvedControllers)) OpenDrawer();
  else if (Open() && isNamed(CloseOnSolvedControllers)) CloseDrawer();
  TurnKey(DrawerTriggerEvent::ControllerSolved, Helpers::Contains(UnlockOnSolvedControllers, &solved),
          Helpers::Contains(LockOnSolvedControllers, &solved));
}

void Drawer::SomethingPlaced(GameEventData& data) {
  const SceneObject* placed = data.LevelObject ? &data.LevelObject->object() : nullptr;
  TurnKey(DrawerTriggerEvent::ObjectPlaced, Helpers::Contains(UnlockOnPlacedObjects, placed),
          Helpers::Contains(LockOnPlacedObjects, placed));
}

void Drawer::TurnKey(DrawerTriggerEvent trigger, bool opens, bool closes) {
  if (UnlockEvent != trigger && LockEvent != trigger) return;
  if (Locked() && opens) {
    auto unlock = [this] {
      if (Locked()) OpenDrawer();
    };
    if (UnlockDelay > 0) TheTweens.Call(UnlockDelay, {this, unlock});
    else unlock();
  } else if (Open() && closes) {
    CloseDrawer();
  }
}
