#include "game/levels/piano_practice/Wand_RotateObject.h"

#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "game/audio/SongClock.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/piano_practice/WaterDrips.h"
#include "game/levels/piano_practice/Weight_DragObjectLocal.h"

REGISTER_COMPONENT(Wand_RotateObject)

static constexpr float kUpright = 0.25f;

static float Wrapped(float phase) { return phase - std::floor(phase); }

void Wand_RotateObject::Enabled() {
  HandFollower::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &Wand_RotateObject::OnClick);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &Wand_RotateObject::OnRelease);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(Weight, this, &Wand_RotateObject::WeightReleased);
}

// ---- Its phase

float Wand_RotateObject::SwingTime() const { return 60 / SongBPM * (Weight ? Weight->SwingTimeScale() : 1); }

// It passes the middle on the beat.
float Wand_RotateObject::DoubleSwingNormal() const {
  const SongClock& song = SongClock::Get();
  return SwingState == State::Swing ? Wrapped(song.PartOfStep(2 * SwingTime() / song.Seconds(1)) + kUpright) : kUpright;
}
float Wand_RotateObject::DoubleSwingNormalOffset() const { return Wrapped(m_offset + DoubleSwingNormal()); }

float Wand_RotateObject::SinceTick() const {
  return std::fmod(DoubleSwingNormalOffset() + kUpright, 0.5f) * 2 * SwingTime();
}

bool Wand_RotateObject::IsInTime() const {
  return Placed() || (IsFree() && std::abs(CurrentBPM() - SongBPM) <= BPMTolerance);
}

// ---- In the hand

bool Wand_RotateObject::IsFree() const { return !isBeingInteractedWith && !(Weight && Weight->isBeingHeld); }

void Wand_RotateObject::OnClick(GameEventData&) {
  if (!Placed()) m_clickPhase = DoubleSwingNormalOffset();
}

// From where it is let go, it falls back to the middle.
void Wand_RotateObject::OnRelease() {
  if (Placed()) return;
  const float angle = DeltaAngle();
  SwingState = std::abs(angle) >= StartSwingMinAngle ? State::Swing : State::Rest;
  const float phase = std::acos(Clamp(angle / maxRotation, -1, 1)) / (2 * kPi);
  GoOnFrom(angle < 0 ? 1 - phase : phase);
}

void Wand_RotateObject::WeightReleased(LevelObject&) {
  if (!Placed()) GoOnFrom(m_clickPhase);
}

void Wand_RotateObject::GoOnFrom(float phase) { m_offset = phase - DoubleSwingNormal(); }

// ---- By itself

void Wand_RotateObject::Update() {
  HandFollower::Update();
  constexpr float kForTheHand = 0.5f;  // so far it swings, for whoever is about to take the weight
  const SceneObject* hovered = GameCursor::Input()->GetHoveredInteractiveObject();
  const bool isAwaited = hovered && Weight && hovered == &Weight->object();
  if (IsFree()) {
    m_swings = Approach(m_swings, isAwaited ? kForTheHand : 1, TheClock.frame);
    Swing();
  }
  SetDripPositions();
  if (m_offset <= 0 && IsInTime() && !Placed()) LockIn();
}

void Wand_RotateObject::Swing() {
  m_offset = MoveTowards(m_offset, 0, TheClock.frame / ReleaseCatchupTime);
  const float angle = HeadingOf(360 * DoubleSwingNormalOffset()).cos * maxRotation * m_swings;
  SetRotation(centerAngle + angle);
  if (weightComesBy && Weight)
    weightComesBy->SetPosition(Pivot().Position() + Vec3(0, Weight->object().LocalPosition().y, 0));
  Tick(angle);
}

void Wand_RotateObject::Tick(float angle) {
  constexpr double kShortest = 0.25;  // seconds between two ticks
  const bool hasPassed = (angle < 0) != (std::exchange(m_lastAngle, angle) < 0);
  if (!hasPassed || SwingState != State::Swing || TheClock.now - m_lastTick < kShortest) return;
  m_lastTick = TheClock.now;
  ++ticks;
  SoundFX::Play(tickSfx, tickVolume);
}

// ---- In time

void Wand_RotateObject::LockIn() {
  SetPlaced(true);
  auto swingOn = [this] { WaitCentered(FinalSwingCount); };
  if (!Weight) return swingOn();
  Weight->SetInteractable(false);
  auto slide = [this](float to, float) { SlideWeight(to); };
  TheTweens.Value(Weight->PosNormal(), Weight->PerfectCurvePos(), SynchBPMTime,
                  {.onStep = {this, slide}, .onComplete = {this, swingOn}, .on = &object()});
}

// Minutes into the song, the slightest change of its speed is another phase. It goes on from where it is.
void Wand_RotateObject::SlideWeight(float to) {
  if (!Weight) return;
  const float before = DoubleSwingNormal();
  Weight->SetPosNormal(to);
  const float offset = m_offset + before - DoubleSwingNormal();
  m_offset = offset - Round(offset);
}

Routine Wand_RotateObject::WaitCentered(int finalTickCount) {
  for (; finalTickCount > 0; --finalTickCount)
    for (const bool isRight = m_lastAngle < 0; (m_lastAngle < 0) == isRight;) co_await NextFrame();
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});
}

// Each falls for half a beat, and lands on the next one.
void Wand_RotateObject::SetDripPositions() {
  const float beats = 2 * SongClock::Get().PartOfStep(2), falls = Wrapped(beats) * 2 - 1;
  const bool isLeft = beats >= 1;
  if (LeftDrips) LeftDrips->SetDripProgress(isLeft && falls >= 0 ? falls : WaterDrips::DRIP_OFF);
  if (RightDrips) RightDrips->SetDripProgress(!isLeft && falls >= 0 ? falls : WaterDrips::DRIP_OFF);
}
