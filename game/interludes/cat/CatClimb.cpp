#include "game/interludes/cat/CatClimb.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(CatClimb)

void CatClimb::Started() {
  CatEvent::Started();
  Bypass = true;
  m_catAnim = object().Get<Animator>();
  if (!cat) return;
  catRenderer = cat->Get<SpriteRenderer>();
  initialSpriteOffset = cat->LocalPosition().xy();
  cat->SetLocalPosition({initialSpriteOffset.x, Helpers::WorldScreenEdges().bottom - (HalfHeight() + 0.5f)});
}

float CatClimb::HalfHeight() const { return catRenderer ? catRenderer->WorldBounds().Size().y / 2 : 0; }

// ---- Switched off and on again, it goes on from where it was

void CatClimb::Disabled() {
  if (m_catAnim) m_catAnimState = m_catAnim->CurrentState();
}

void CatClimb::Enabled() {
  CatEvent::Enabled();
  if (!m_catAnim) return;
  m_catAnim->Play(m_catAnimState.name, m_catAnimState.normalizedTime);
  if (currentState == "Land" || currentState == "Jump") {
    m_catAnim->SetTrigger("Walk");
  } else if (accumulatedClimb > 0 || (catIsClimbing && currentState.empty())) {
    catIsClimbing = false;
    DoClimb(accumulatedClimb);
  }
}

// ---- Climbing

void CatClimb::StartCatClimb(Vec2 climbStart) {
  DoClimb(climbStart + initialSpriteOffset);
  eventDidTrigger = true;
}

void CatClimb::DoClimb(Vec2 climbPos) {
  if (cat) DoClimb(climbPos.y - (cat->LocalPosition().y - HalfHeight()));
}

void CatClimb::DoClimb(float climbDistance) {
  if (!m_catAnim || !cat) return;
  if (catIsClimbing) {
    accumulatedClimb += climbDistance;
    return;
  }
  catIsClimbing = true;
  accumulatedClimb = 0;
  const bool isStep = climbDistance < jumpCancelDistance;
  m_catAnim->SetTrigger(isStep ? "Step" : "Jump");
  if (!isStep) Jump(cat->LocalPosition().y + climbDistance);
}

void CatClimb::AnimStepUp() {
  if (cat) cat->SetLocalPosition(cat->LocalPosition() + Vec3(0, 1));
}

void CatClimb::AnimWalkCycleComplete() {
  if (cat) cat->SetLocalScale(cat->LocalScale() * Vec3(-1, 1, 1));
  catIsClimbing = false;
  if (accumulatedClimb > 0) DoClimb(accumulatedClimb);
}

void CatClimb::Jump(float height) {
  auto leap = [this, height] {
    SoundFX::Play(JumpSfx);
    SoundFX::Play(CatSfx);
    auto nearGoal = [this, height](float, float) {
      if (cat->LocalPosition().y > height - jumpCancelDistance) Land(height);
    };
    // Where the first jump leads too low, it lands all the same.
    m_climbTween = TheTweens.MoveLocal(
        *cat, isFirstJump ? Vec3(firstJumpOffset) : Vec3(0, height), jumpSpeed * (height - cat->LocalPosition().y),
        {.ease = jumpTweenType, .onStep = {this, nearGoal}, .onComplete = {this, [this, height] { Land(height); }}});
  };
  TheTweens.Call(preJumpDelay, {this, leap}, {.on = &*cat});
}

void CatClimb::Land(float height) {
  m_catAnim->SetTrigger("Land");
  SoundFX::Play(LandSfx);
  TheTweens.Cancel(m_climbTween);
  cat->SetLocalPosition({0, height});
  isFirstJump = false;
}
