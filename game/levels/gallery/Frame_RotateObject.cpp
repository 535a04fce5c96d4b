#include "game/levels/gallery/Frame_RotateObject.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/LooksAtMissing.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/levels/gallery/FrameSurface.h"
#include "game/levels/gallery/Frame_Rotateables.h"

REGISTER_COMPONENT(Frame_RotateObject)

void Frame_RotateObject::Enabled() {
  HandFollower::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &Frame_RotateObject::Released);
}

bool Frame_RotateObject::HangsRight() const {
  return std::abs(ShorterTurn(Pivot().LocalRotation(), successAngle)) <= successThreshhold;
}

// It settles at its right angle, but nothing is done before all of them hang right.
void Frame_RotateObject::Released() {
  if (HangsRight()) PerfectRotation();
}

void Frame_RotateObject::Stir() {
  constexpr float kStill = 0.1f, kPush = 0.8f, kSteep = 20;  // units per second, degrees: too little for the lip
  if (!m_isActive || !FrameObject || Length(FrameObject->Velocity()) > kStill) return;
  const float turn = Pivot().Rotation(), push = kPush * Clamp01(1 - std::abs(SignedAngle(turn)) / kSteep);
  FrameObject->SetVelocity(HeadingOf(turn).Turned({push, 0}));
  SoundFX::Play(EnterSound);
}

void Frame_RotateObject::Init(Frame_Rotateables& rotateables) {
  m_rotateables = &rotateables;
  m_deferredOnEnter.reset();
  TheTweens.Cancel(m_entryAnimation);
  if (Animator) Animator->object().SetActive(false);
  for (FrameSurfaceActivator* activator : object().AllInChildren<FrameSurfaceActivator>(Inactive::Included))
    activator->object().SetActive(true);
  SetPlaced(false);
  Empty();
}

void Frame_RotateObject::Empty() {
  for (SceneObject* walls : ColliderSets)
    if (walls) walls->SetActive(false);
  if (FrameObject) FrameObject->object().SetActive(false);
  ActiveStateDidChange(false);
}

// ---- In and out

bool Frame_RotateObject::TryEnterFrom(Frame_RotateObject* fromFrame) {
  const float angle = Pivot().LocalRotation();
  for (const FrameEntryDesc& entry : FrameEntrySettings) {
    if (entry.fromFrame != fromFrame || std::abs(ShorterTurn(angle, entry.entryAngle)) > entry.entryAngleTolerance)
      continue;
    if (!(entry.useAnimation && Animator) && !(FrameObject && entry.entryPoint)) continue;  // it would vanish
    if (fromFrame) fromFrame->OnExit();
    m_deferredOnEnter = entry;
    return true;
  }
  return false;
}

void Frame_RotateObject::PhysicsStep() {
  if (m_deferredOnEnter) DeferredOnEnter(*std::exchange(m_deferredOnEnter, std::nullopt));
  if (Expectant) Expectant->SetActive(HangsRight() && !m_isActive);
}

void Frame_RotateObject::DeferredOnEnter(const FrameEntryDesc& entry) {
  if (entry.useAnimation && Animator) {
    StartEntryAnimation();
  } else if (FrameObject && entry.entryPoint) {
    for (SceneObject* walls : ColliderSets)
      if (walls) walls->SetActive(entry.colliderSet == walls);
    FrameObject->object().SetActive(true);
    FrameObject->SetRotation(0);
    FrameObject->SetAngularVelocity(0);
    FrameObject->SetVelocity(entry.startVelocity);
    FrameObject->SetPosition(entry.entryPoint->Position().xy());
  }
  ActiveStateDidChange(true);
}

void Frame_RotateObject::StartEntryAnimation() {
  Animator->object().SetActive(false);
  Animator->object().SetActive(true);
  Animator->Advance(0);
  auto complete = [this] {
    if (m_rotateables) m_rotateables->OnEntryAnimComplete(*this);
  };
  m_entryAnimation = TheTweens.Call(Animator->CurrentState().seconds, {this, complete}, {.on = &object()});
}

void Frame_RotateObject::OnExit() {
  Empty();
  SoundFX::Play(ExitSound);
}

void Frame_RotateObject::OnSurfaceCollision(const FrameSurface& surface, const SceneObject& collidingObj) {
  const bool isOwn = FrameObject && &FrameObject->object() == &collidingObj && surface.object().IsIn(object());
  if (!isOwn || surface.SurfaceType != FrameSurface::SurfaceType::Exit || !m_rotateables) return;
  if (surface.TargetFrame && surface.TargetFrame->TryEnterFrom(this)) return;
  FallOut();
  m_rotateables->ResetProgress();
}

// In front of all paintings, and off the screen.
void Frame_RotateObject::FallOut() {
  constexpr float kFalls = 3;  // seconds
  SceneObject* lost = InstantiateAt(FrameObject->object(), FrameObject->object().Position(),
                                    FrameObject->object().Rotation(), m_rotateables->object().Parent());
  lost->name = "Lost " + FrameObject->object().name;
  lost->SetLayer("IgnoreCollisions");
  if (m_rotateables->onlooker) m_rotateables->onlooker->watched = lost;
  if (auto* body = lost->Get<Rigidbody>()) body->SetVelocity(FrameObject->Velocity());
  for (SpriteRenderer* picture : lost->AllInChildren<SpriteRenderer>()) {
    picture->maskInteraction = Drawable::MaskInteraction::None;
    Helpers::SetRendererSortLayer(*picture, SortingLayer::Foreground);
  }
  TheTweens.Call(kFalls, {nobody, [lost] { DestroyAtFrameEnd(lost); }}, {.on = lost});
}

// ---- What is heard of it

void Frame_RotateObject::ActiveStateDidChange(bool active) {
  m_isActive = active;
  FadeAmbientAudio();
  if (active) SoundFX::Play(EnterSound);
}

void Frame_RotateObject::FadeAmbientAudio() {
  auto* ambient = object().Get<AudioSource>();
  if (!ambient) return;
  if (!ambient->IsPlaying()) ambient->Play();
  TheTweens.Cancel(m_ambientAudioTween);
  auto fade = [ambient = Ref(ambient)](float volume, float) {
    if (ambient) ambient->volume = volume;
  };
  m_ambientAudioTween =
      TheTweens.Value(ambient->volume, m_isActive ? 1 : 0, 1, {.onStep = {this, fade}, .on = &object()});
}
