#include "game/levels/wall_plates/Relative.h"

#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(Relative)

void Relative::Enabled() {
  HandFollower::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectDropped>(this, &Relative::LetGo);
}

void Relative::Update() {
  HandFollower::Update();
  constexpr float kFrownsWithin = 45;  // degrees of standing on its head
  const float turned = std::abs(ShorterTurn(successAngle, Pivot().LocalRotation()));
  if (laugh) laugh->SetActive(turned <= successThreshhold);
  const bool frowns = turned >= 180 - kFrownsWithin;
  if (admirer && frowns != m_frowns) admirer->SetActive(frowns);
  m_frowns = frowns;
}

// It shakes with laughter.
void Relative::PerfectRotation() {
  constexpr float kSwing = 7, kLaughing = 0.9f;
  SoundFX::Play(laughs);
  auto shake = [this] { TheTweens.TurnLocalTo(Pivot(), successAngle + kSwing, kLaughing, {.ease = Ease::Punch}); };
  TheTweens.TurnLocalTo(Pivot(), successAngle, swingSpeed / 2, {.ease = Ease::OutQuad, .onComplete = {this, shake}});
}

void Relative::LetGo() {
  if (!m_frowns || isBeingInteractedWith) return;
  constexpr float kSwing = 6, kGrumbling = 0.5f, kLiesAt = 108;
  SoundFX::Play(grumbles);
  const float now = SignedAngle(Pivot().LocalRotation());
  auto tip = [this, to = now < 0 ? -kLiesAt : kLiesAt] {
    if (objectSFX) objectSFX->Swing();
    TheTweens.TurnLocalTo(Pivot(), successAngle + to, swingSpeed, {.ease = Ease::OutBounce});
  };
  TheTweens.TurnLocalTo(Pivot(), now + kSwing, kGrumbling, {.ease = Ease::Punch, .onComplete = {this, tip}});
}
