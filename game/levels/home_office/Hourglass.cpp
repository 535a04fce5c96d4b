#include "game/levels/home_office/Hourglass.h"

#include <cmath>
#include <utility>

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(Hourglass)

void Hourglass::Started() {
  m_sandAudioSource = object().Get<AudioSource>();
  const float run = StartTransferNormal * LastFrame();
  ShowFrame(StartOrientation == GlassOrientation::Up ? run : LastFrame() - run);
}

void Hourglass::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &Hourglass::Taken);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &Hourglass::LetGo);
}

float Hourglass::TransferNormal() const { return LastFrame() > 0 ? Clamp01(m_transferFrame / LastFrame()) : 0; }

void Hourglass::ShowFrame(float frame) {
  m_transferFrame = frame;
  if (Sand && !SandSprites.empty()) Sand->sprite = SandSprites[static_cast<std::size_t>(frame)];
}

void Hourglass::Update() {
  if (m_isHeld) FollowHand();
  const bool runs = !m_stopped && !IsTurning();
  if (runs) ShowFrame(std::min(m_transferFrame + TheClock.frame / TransferTime * LastFrame(), LastFrame()));
  const float run = TransferNormal();
  if (SandTransfer) SandTransfer->SetActive(runs && run > 0 && run < 1);
  if (m_sandAudioSource) m_sandAudioSource->volume = !m_stopped && run < 1 ? 1 : 0;
  if (!m_stopped) SetPlaced(false);
}

void Hourglass::Taken() {
  const GameCursor* hand = GameCursor::Input();
  if (!hand || m_stopped || IsTurning()) return;
  m_isHeld = true;
  m_turned = 0;
  m_hand = hand->cursorWorldPos - object().Position().xy();
  if (objectSFX) objectSFX->PickedUp();
}

void Hourglass::FollowHand() {
  constexpr float kNoHold = 0.25f;  // so near its middle, a hand is in no direction
  GameCursor* hand = GameCursor::Input();
  if (!hand) return;
  hand->isHoldingObject = true;
  const Vec2 was = std::exchange(m_hand, hand->cursorWorldPos - object().Position().xy());
  if (std::min(Length(was), Length(m_hand)) < kNoHold) return;
  const float turned = Clamp(m_turned + ShorterTurn(AngleOf(was), AngleOf(m_hand)), -180, 180);
  object().SetLocalRotation(object().LocalRotation() + turned - std::exchange(m_turned, turned));
}

// A touch is enough; what was tilted falls over, or back.
void Hourglass::LetGo() {
  if (!std::exchange(m_isHeld, false)) return;
  constexpr float kTouch = 5, kTilts = 60;  // degrees
  const float turned = std::abs(m_turned);
  const bool turnsOver = turned < kTouch || turned > kTilts;
  const float rest = (turnsOver ? std::copysign(180.0f, m_turned) : 0) - m_turned;
  auto arrive = [this, turnsOver] { turnsOver ? TurnedOver() : void(); };
  m_rotateTween =
      TheTweens.TurnBy(object(), rest, RotateTime / 2 * std::abs(rest) / 180, {.onComplete = {this, arrive}});
}

void Hourglass::TurnedOver() {
  const bool isInTime = IsTime();
  if (Glass) Glass->SetLocalRotation(Glass->LocalRotation() + 180);
  ShowFrame(LastFrame() - m_transferFrame);
  if (objectSFX) objectSFX->Dropped();
  SetPlaced(isInTime);
}
