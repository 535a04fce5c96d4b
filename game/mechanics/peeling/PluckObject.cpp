#include "game/mechanics/peeling/PluckObject.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Maths.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(PluckObject)

::Animator* PluckObject::Animator() const { return Picture().Get<::Animator>(); }
SceneObject& PluckObject::Picture() const { return renderer ? renderer->object() : object(); }

void PluckObject::Started() {
  DragObjectBase::Started();
  SetPluckPlacedState();
  m_grownAt = object().Position();
  if (renderer) m_grownMask = renderer->maskInteraction;
  if (!plucked) HoldFast();
  const ::Animator* animator = Animator();
  if (!animator || !animator->controller) return;
  for (const AnimatorController::State& state : animator->controller->states)
    if (state.name.find("Regrow") != std::string::npos) AnimRegrowStateName = state.name;
}

void PluckObject::HoldFast() {
  m_grownAt = object().Position();
  FreezeRigidbody(true, false);
}

void PluckObject::SetSortOrderAndZDepth(int sortIndex) {
  if (plucked) DragObjectBase::SetSortOrderAndZDepth(sortIndex);
}

// ---- In the hand

void PluckObject::OnPickup() {
  if (!plucked) Grab();
}

// By now the hand has freed its body.
void PluckObject::OnLatePickup() {
  if (!plucked) HoldFast();
}

void PluckObject::Grab() {
  TheTweens.CancelAll(object());
  if (bounceOnGrab && !TheTweens.IsRunning(m_bounceTween))
    m_bounceTween = TheTweens.TurnTo(Picture(), RandomBounce(), bounceIntensity, {.ease = Ease::Punch});
}

float PluckObject::RandomBounce() const { return originObjectRot + Helpers::PosOrNeg(TheWhim, bounceMaxAmount); }

// The hand has already taken it along. It goes back before its outline is asked, which would else go with the hand.
void PluckObject::OnHeld() {
  if (plucked) return;
  object().SetPosition(initialObjectPos);
  objectPos = initialObjectPos;
  if (pullOnPluck) Pull();
  if (!collider || collider->Contains(mousePos)) return;
  if (holdsFast) SlipAway();
  else Plucked();
}

void PluckObject::SlipAway() {
  constexpr float reach = 0.8f;
  GameCursor* cursor = GameCursor::Input();
  if (cursor && Length(mousePos - collider->ClosestPoint(mousePos)) > reach) cursor->AutoReleaseGrab(0);
}

void PluckObject::Pull() {
  const float degreesPerSecond = holdsFast ? 200 : 50;
  constexpr float noDirection = 0.01f;
  if (&Picture() == &object() || TheTweens.IsRunning(m_bounceTween) || !collider) return;
  const Vec2 at = object().Position().xy(), middle = collider->WorldBounds().centre.xy() - at;
  if (Length(middle) < noDirection) return;
  pulling = true;
  TheTweens.Cancel(m_springTween);
  const float now = SignedAngle(Picture().LocalRotation()),
              wanted = ShorterTurn(AngleOf(middle), AngleOf(mousePos - at));
  Picture().SetLocalRotation(MoveTowards(now, wanted, degreesPerSecond * TheClock.frame));
}

void PluckObject::Plucked() {
  plucked = true;
  m_grip = offsetPos;
  FreezeRigidbody(false, false);
  if (renderer) renderer->maskInteraction = Drawable::MaskInteraction::None;
  GameEventManager::AddGameEvent<GameEvent_ObjectPlucked>({.LevelObject = this});
  if (GameCursor* cursor = GameCursor::Input()) {
    SetSortOrderAndZDepth(cursor->layerIndex());
    if (dropOnPlucked) cursor->AutoReleaseGrab();
  }
  if (rotateOnPluck != 0) TheTweens.TurnTo(object(), TheWhim.Float(-rotateOnPluck, rotateOnPluck), 0.1f);
  ShakeWhatItTearsAt();
  CatchUp();
  if (!objectSFX) return;
  objectSFX->SnapSound(false);
  if (dropOnPlucked) objectSFX->Dropped();
}

void PluckObject::ComeOff() {
  if (plucked || holdsFast) return;
  mousePos = object().Position().xy();
  offsetPos = {};
  Plucked();
  DropObject(false);
}

// The hand is ahead of it by now, and has it again as it took it a moment later.
void PluckObject::CatchUp() {
  constexpr float seconds = 0.1f;
  auto step = [this, behind = mousePos - object().Position().xy()](float part, float) {
    offsetPos = Lerp(behind, m_grip, part);
  };
  step(0, 0);
  m_catchUpTween = TheTweens.Value(0, 1, seconds, {.ease = Ease::OutQuad, .onStep = {this, step}, .on = &object()});
}

void PluckObject::DropObject(bool doDropSfx) {
  if (TheTweens.IsRunning(m_catchUpTween)) {
    TheTweens.Cancel(m_catchUpTween);
    object().SetPosition(Vec3(mousePos - m_grip, object().Position().z));
  }
  DragObjectBase::DropObject(doDropSfx);
}

// One at a time: whatever trembled already would come to rest askew.
void PluckObject::ShakeWhatItTearsAt() {
  static TweenId shake = 0;
  if (!bounceObjOnPluck || bounceObjAmount == 0 || TheTweens.IsRunning(shake)) return;
  const float by = TheWhim.Float(-bounceObjAmount, bounceObjAmount);
  shake = TheTweens.TurnBy(*bounceObjOnPluck, by, bounceIntensity, {.ease = Ease::Punch});
}

// ---- Let go

bool PluckObject::OnDrop() {
  if (std::exchange(pulling, false) && !plucked) SpringBack();
  if (plucked && !grabbableWhenFalling) SetInteractable(false);
  return DragObjectBase::OnDrop() && plucked;
}

void PluckObject::OnLateDrop() {
  SetPluckPlacedState();
  if (doPlacedSound && objectSFX && Placed() && plucked) objectSFX->Placed();
}

void PluckObject::SpringBack() {
  m_springTween = TheTweens.TurnLocalTo(Picture(), 0, 0.6f, {.ease = Ease::OutElastic});
}

void PluckObject::Respawn() {
  SetInteractable(true);
  object().SetActive(true);
  ::Animator* animator = Animator();
  if (animator || Helpers::PointIsOutOfBounds(Picture().Position().xy())) GoBack();
  if (animator && !AnimRegrowStateName.empty()) animator->Play(AnimRegrowStateName);
  else if (animator) animator->SetTrigger("Respawn");
  plucked = false;
  if (renderer) renderer->maskInteraction = m_grownMask;
  HoldFast();
  ResetSort();
  SetPluckPlacedState();
  if (objectSFX) objectSFX->Respawn();
}

void PluckObject::GoBack() {
  TheTweens.CancelAll(object());
  object().SetPosition(m_grownAt);
  object().SetRotation(originObjectRot);
  if (&Picture() == &object()) return;
  TheTweens.CancelAll(Picture());
  Picture().SetLocalPosition(originRendererPos);
  Picture().SetRotation(originRendererRot);
}
