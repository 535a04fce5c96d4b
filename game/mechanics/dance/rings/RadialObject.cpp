/*
 * Turns and resizes a ring by the hand and keeps its children in their places. Started lays them
 * out, and Init grows the ring and sends them outwards from its middle. A click on a child stores
 * where the hand took hold, Update follows the hand from there, and the release asks the solver,
 * after which the ring may swing back. Other code moves it through AdjustRadius, Turn and
 * RadialSetPlaced. Once the dance is solved the hand loses its hold, and children that have gone
 * are removed until the ring goes too.
 */
#include "game/mechanics/dance/rings/RadialObject.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/checkers/SolveChecker.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(RadialObject)

void RadialObject::Created() {
  LevelObject::Created();
  // Has to be read before the next line flattens the ring: Init grows it back to this size.
  m_scale = object().LocalScale();
  object().SetLocalScale({0, 0, m_scale.z});  // nothing is seen of it before it enters
  if (!radialObjects.empty()) return;
  for (const SceneObject* child : object().Children())
    if (auto* part = child->Get<RadialChild>()) radialObjects.push_back(part);
}

void RadialObject::Started() {
  owningDance = object().GetInParents<RadialDance>();
  manager = object().Get<RDPObjectAnimManager>();
  m_middle = center();
  // Comes before Init, which needs each ringAngle to find the children's places.
  LayOut();
  if (runInit) Init();
}

void RadialObject::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(radialObjects, this, &RadialObject::ChildClicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(radialObjects, this, &RadialObject::ChildReleased);
}

void RadialObject::Disabled() { isBeingInteractedWith = false; }

void RadialObject::Update() {
  const bool isSolved = owningDance && owningDance->IsSolved;
  if (isSolved) isBeingInteractedWith = false;
  if (isBeingInteractedWith) FollowHand();
  if (isSolved) RemoveWhoHasLeft();
}

bool RadialObject::Has(const LevelObject* object) const { return Helpers::Contains(radialObjects, object); }

// ---- Coming

// Each child is drawn as if it stood on the right.
void RadialObject::LayOut() {
  for (std::size_t i = 0; i < radialObjects.size(); ++i) {
    RadialChild* child = radialObjects[i];
    if (!child) continue;
    // Four entries stand at 0, 90, 180 and 270 degrees. An empty entry keeps its place as a gap.
    child->ringAngle = 360.0f * static_cast<float>(i) / static_cast<float>(radialObjects.size());
    // Adds to the rotation that the child has, so a second LayOut would turn it once more.
    child->SetRotation(child->object().LocalRotation() + child->ringAngle);
  }
}

void RadialObject::Init() {
  isBeingInteractedWith = false;
  object().SetLocalScale({0, 0, m_scale.z});
  TheTweens.Scale(object(), m_scale, entranceSpeed, {.ease = entranceTweenEase, .delay = entranceTiming});
  SetAllObjects(entranceTiming);
  if (manager) manager->SetEntrance(object().LocalPosition().xy(), entranceTiming);
}

// Those of wide rings come first.
void RadialObject::SetAllObjects(float delay) {
  for (RadialChild* child : radialObjects) {
    if (!child) continue;
    child->object().SetLocalPosition({0, 0, child->object().LocalPosition().z});
    if (!child->animator) {
      child->MoveObject(PlaceOf(*child, radius), {});
      continue;
    }
    // With a delay of 1.5 and a radius of 3, the reveal gets 0.75 and the entrance 1.5 + 7 / 50 =
    // 1.64 seconds. From radius 10 on nothing is added.
    child->animator->RevealObject(entranceSpeed, delay / 2);
    child->animator->SetEntrance(PlaceOf(*child, radius), delay + std::max(0.0f, 10 - radius) / 50);
  }
}

// ---- In the hand

void RadialObject::ChildClicked(RadialChild& child) {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || isBeingInteractedWith || !Interactable()) return;
  const bool followsHand = !IsLocked() && (humanAdjustableAngle || humanAdjustableRadius);
  const bool awaitsNextTap = cursor->isInTapToHold && !cursor->isTouchDevice;
  if (!followsHand && awaitsNextTap) cursor->AutoReleaseGrab(0);  // or that one would do nothing else
  if (IsLocked()) {
    if (child.animator) child.animator->Nudge();
    if (objectSFX) objectSFX->PickedUp();
    return;
  }
  isBeingInteractedWith = true;
  isSwinging = false;
  if (humanAdjustableAngle) TheTweens.Cancel(m_turn);
  // Moves still waiting in the animators would pull the children away from the radius that the
  // hand gives them.
  for (RadialChild* other : radialObjects)
    if (humanAdjustableRadius && other && other->animator) other->animator->ClearTargetLocList();
  mousePos = cursor->cursorWorldPos;
  initialGrabVector = mousePos - center();
  currSpinDirection = SpinDirection::STATIONARY;
  // From here on only changes of the hand count, so the ring doesn't jump when it is grabbed.
  m_handAngle = AngleOf(initialGrabVector);
  m_behind = 0;
  m_handRadius = Length(initialGrabVector) - radius * object().Scale().x;
  GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = this});
  if (objectSFX) objectSFX->PickedUp();
}

void RadialObject::FollowHand() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || IsLocked()) return;
  cursor->isHoldingObject = true;
  mousePos = cursor->cursorWorldPos;
  const Vec2 hand = mousePos - center();
  if (humanAdjustableAngle) FollowAngle(hand);
  if (humanAdjustableRadius) FollowRadius(hand);
  GameEventManager::AddGameEvent<GameEvent_ObjectHeld>({.LevelObject = this});
}

// Close to the middle it has no hold, or a tremble would whirl the ring round.
void RadialObject::FollowAngle(Vec2 hand) {
  constexpr float kNoHold = 0.2f, kMostBehind = 90, kLazily = 4;
  // The hand's angle is stored even close to the middle, where the turn itself is dropped. Coming
  // out again thus adds only the last frame's turn, not all that happened inside.
  const float turned = ShorterTurn(std::exchange(m_handAngle, AngleOf(hand)), AngleOf(hand));
  if (Length(hand) > kNoHold) m_behind += turned;
  float way = m_behind;
  if (capRotationalSpeed) {
    const float most = maxAngularSpeedPerSecond * TheClock.frame;
    // At 180 degrees a second and 60 frames, one frame turns the ring by 3 degrees at most. The
    // rest waits in m_behind, held within 90 degrees either way, so that a whirling hand doesn't
    // pile up turns for the ring to catch up on.
    m_behind = Clamp(m_behind, -kMostBehind, kMostBehind);
    way = Clamp(Approach(0, m_behind, TheClock.frame, kLazily), -most, most);
  }
  m_behind -= way;
  object().SetLocalRotation(object().LocalRotation() + way);
  constexpr float kStill = 0.001f;
  currSpinDirection = way > kStill    ? SpinDirection::COUNTERCLOCKWISE
                      : way < -kStill ? SpinDirection::CLOCKWISE
                                      : SpinDirection::STATIONARY;
}

void RadialObject::FollowRadius(Vec2 hand) {
  const Vec3 scale = object().Scale();
  if (scale.x != scale.y) LogError("Radial Objects with a player-adjusted radius need a uniform scale.");
  if (scale.x == 0) return;
  // Takes off the offset from the grab, then the scale. At scale 2 and radius 3, a hand that took
  // hold 6.5 units out has an offset of 0.5; at 8.5 it makes the radius (8.5 - 0.5) / 2 = 4. A
  // ring still at scale 0 has returned above, before the division.
  radius = Clamp((Length(hand) - m_handRadius) / scale.x, humanMinRadius, humanMaxRadius);
  for (RadialChild* child : radialObjects)
    if (child) child->object().SetLocalPosition(Vec3(PlaceOf(*child, radius), child->object().LocalPosition().z));
}

void RadialObject::ChildReleased(RadialChild&) {
  if (!isBeingInteractedWith) return;
  FollowHand();  // where a frame is long, the hand has come far since the last one
  isBeingInteractedWith = false;
  if (objectSFX) objectSFX->Dropped();
  // Without a solver, or once it agrees, the release ends here: no drop event and no swing back.
  if (!solver || solver->CheckIsSolved(*this)) return;
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
  if (!swingBack || std::abs(SignedAngle(object().LocalRotation())) <= maxRotation || isSwinging) return;
  isSwinging = true;
  // Kept in m_turn, so that a grab during the swing can cancel it.
  m_turn = SwingBack();
}

// ---- Moved by others

void RadialObject::AdjustRadius(float newRadius, const TweenDescription& tween, float stagger) {
  radius = newRadius;
  // With a stagger of 0.1, the third object of the dance waits 0.2 seconds. The field radius holds
  // the new value at once, while the children are still to move.
  const float wait = stagger > 0 && owningDance ? stagger * owningDance->PlaceOf(*this) : 0;
  for (RadialChild* child : radialObjects)
    if (child) child->MoveObject(PlaceOf(*child, radius), tween.After(wait));
}

TweenDescription RadialObject::SettlingTween() const {
  return immediateGradualMovement.value_or(TweenDescription{.time = swingSpeed / 2});
}

void RadialObject::SettleRadius(float newRadius) {
  TweenDescription tween = SettlingTween();
  tween.forceImmediate = true;
  AdjustRadius(newRadius, tween);
}

TweenId RadialObject::Turn(float degrees, const TweenDescription& tween, Callback<> onComplete) {
  TheTweens.Cancel(m_turn);
  m_turn = TheTweens.TurnBy(object(), degrees, tween.time, tween.Options(std::move(onComplete)));
  if (manager) manager->SetAnimating(m_turn);
  return m_turn;
}

// It turns before anybody hears of it, so that its exit waits for that.
void RadialObject::RadialSetPlaced() {
  if (Placed()) return;
  // Takes the plain difference, not the shorter way: at 300 degrees with a successAngle of 0 it
  // turns back by 300.
  Turn(successAngle - object().LocalRotation(), SettlingTween());
  SetPlaced(true);
  if (objectSFX && doPlacedSound) objectSFX->Placed();
}

// ---- Leaving

void RadialObject::RemoveWhoHasLeft() {
  constexpr float kAway = 20;
  for (std::size_t i = radialObjects.size(); i-- > 0;) {
    RadialChild* child = radialObjects[i];
    // Measured from the middle stored in Started, so it holds even if the ring itself moves away.
    // An empty entry or an inactive child counts as gone too.
    if (child && child->object().IsActive() && Length(child->object().Position().xy() - m_middle) < kAway) continue;
    radialObjects.erase(radialObjects.begin() + static_cast<std::ptrdiff_t>(i));
    if (child) owningDance->RemoveObject(*child);
  }
  if (radialObjects.empty()) owningDance->RemoveObject(*this);
}
