#include "game/mechanics/turning/Knob.h"

#include <cmath>

#include "engine/core/Tweens.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(Knob)

void Knob::Started() {
  TurnTo(value);
  restsAt = value;
}

void Knob::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &Knob::KnobClicked);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &Knob::KnobInteractionEnded);
}

// What is switched off in the hand doesn't wait there for its return.
void Knob::Disabled() {
  if (isBeingInteracted) LetGo();
}

void Knob::Update() {
  if (isBeingInteracted) FollowHand();
}

void Knob::SetValue(float normalized) { TurnTo(Lerp(minValue, maxValue(), Clamp01(normalized))); }

void Knob::TurnTo(float degrees) {
  value = Clamp(degrees, minValue, maxValue());
  object().SetLocalRotation(-value);
  if (indicator) indicator->SetActive(KnobInSuccessRange());
}

// ---- In the hand

void Knob::KnobClicked() {
  TheTweens.CancelAll(object());
  if (notch > 0) TurnTo(restsAt);  // a quick hand doesn't wait for it to settle
  isBeingInteracted = true;
  m_handAngle.reset();
  if (objectSFX) objectSFX->PickedUp();
}

// Only what the hand has turned since the last frame counts, so it may go round as often as it likes, and leaves an end
// as soon as it turns back.
void Knob::FollowHand() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor) return;
  cursor->isHoldingObject = true;
  constexpr float kNoDirection = 0.15f;
  const Vec2 hand = cursor->cursorWorldPos - object().Position().xy();
  const std::optional<float> before = m_handAngle;
  m_handAngle = Length(hand) < kNoDirection ? std::nullopt : std::optional(AngleOf(hand));
  if (before && m_handAngle) TurnTo(value + WayOf(-ShorterTurn(*before, *m_handAngle)));
  if (objectSFX) objectSFX->DragSound();
  GameEventManager::AddGameEvent<GameEvent_ObjectHeld>({.LevelObject = this});
}

// After a long way in a single frame, only the knob's ends can tell that the hand went round the other side.
float Knob::WayOf(float shorter) const {
  constexpr float kLong = 90;
  const float longer = shorter - std::copysign(360.0f, shorter);
  auto hasRoom = [this](float way) { return value + way >= minValue && value + way <= maxValue(); };
  return std::abs(shorter) > kLong && !hasRoom(shorter) && hasRoom(longer) ? longer : shorter;
}

void Knob::KnobInteractionEnded() {
  if (isBeingInteracted) FollowHand();  // a quick one has gone on since the last frame
  LetGo();
  if (objectSFX) objectSFX->Dropped();
}

void Knob::LetGo() {
  isBeingInteracted = false;
  SettleAt(notch > 0 ? NotchMeant() : value);
}

// The nearest; but a short turn is meant to lead on, too.
float Knob::NotchMeant() const {
  constexpr float kTurned = 0.2f;  // of the way from one to the next
  const float nearest = NearestNotch(value), way = value - restsAt;
  const bool leadsOn = nearest == restsAt && std::abs(way) > kTurned * notch;
  return leadsOn ? nearest + std::copysign(notch, way) : nearest;
}

void Knob::SettleAt(float degrees) {
  constexpr float kSettling = 0.5f;  // seconds
  const bool isRight = IsInSuccessRange(degrees);
  restsAt = Clamp(isRight && notch <= 0 ? successRotation : degrees, minValue, maxValue());
  TheTweens.CancelAll(object());
  SetPlaced(isRight);
  if (restsAt != value)
    TheTweens.Value(value, restsAt, kSettling,
                    {.ease = Ease::OutQuad, .onStep = {this, &Knob::Settle}, .on = &object()});
}
