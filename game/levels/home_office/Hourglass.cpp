#include "game/levels/home_office/Hourglass.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(Hourglass)

void Hourglass::Started() {
  m_sandAudioSource = object().Get<AudioSource>();
  const float run = StartTransferNormal * LastFrame();
  ShowFrame(StartOrientation == GlassOrientation::Up ? run : LastFrame() - run);
}

void Hourglass::Enabled() { GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &Hourglass::TurnOver); }

float Hourglass::TransferNormal() const { return LastFrame() > 0 ? Clamp01(m_transferFrame / LastFrame()) : 0; }

void Hourglass::ShowFrame(float frame) {
  m_transferFrame = frame;
  if (Sand && !SandSprites.empty()) Sand->sprite = SandSprites[static_cast<std::size_t>(frame)];
}

void Hourglass::Update() {
  if (!IsTurning()) ShowFrame(std::min(m_transferFrame + TheClock.frame / TransferTime * LastFrame(), LastFrame()));
  const float run = TransferNormal();
  const bool isRunning = !IsTurning() && run < 1;
  if (SandTransfer) SandTransfer->SetActive(isRunning && run > 0);
  if (m_sandAudioSource) m_sandAudioSource->volume = run < 1 ? 1 : 0;
  SetPlaced(isRunning);
}

void Hourglass::TurnOver() {
  if (IsTurning()) return;
  if (objectSFX) objectSFX->PickedUp();
  m_rotateTween = TheTweens.TurnBy(object(), 180, RotateTime / 2, {.onComplete = {this, &Hourglass::TurnedOver}});
}

void Hourglass::TurnedOver() {
  if (Glass) Glass->SetLocalRotation(Glass->LocalRotation() + 180);
  ShowFrame(LastFrame() - m_transferFrame);
  if (objectSFX) objectSFX->Dropped();
}
