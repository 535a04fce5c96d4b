#include "game/levels/piano_practice/Wand_RotateObject.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/piano_practice/Weight_DragObjectLocal.h"

REGISTER_COMPONENT(Wand_RotateObject)

static constexpr float kUpright = 0.25f;

static float Wrapped(float phase) { return phase - std::floor(phase); }

void Wand_RotateObject::Enabled() {
  HandFollower::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &Wand_RotateObject::OnRelease);
}

float Wand_RotateObject::SwingTime() const { return 60 / SongBPM * (Weight ? Weight->SwingTimeScale() : 1); }

float Wand_RotateObject::SinceTick() const { return std::fmod(m_phase + kUpright, 0.5f) * 2 * SwingTime(); }

// From where it is let go, it falls back to the middle.
void Wand_RotateObject::OnRelease() {
  const float angle = DeltaAngle(), phase = std::acos(Clamp(angle / maxRotation, -1, 1)) / (2 * kPi);
  m_phase = angle < 0 ? 1 - phase : phase;
}

void Wand_RotateObject::Update() {
  HandFollower::Update();
  const float passed = m_song.Advance();
  if (isBeingInteractedWith) return;
  if (Weight && Weight->isBeingHeld) return StandUpright();
  Swing(passed);
  if (passed > 0 && !Placed() && std::abs(CurrentBPM() - SongBPM) <= BPMTolerance) LockIn();
}

// In time, it also makes up for what it is late, to pass the middle on the beat.
void Wand_RotateObject::Swing(float seconds) {
  constexpr float kCatchesUp = 0.4f;  // swings there and back, in a second
  m_phase += seconds / (2 * SwingTime());
  if (Placed()) {
    const float late = std::remainder(m_song.PartOf(2 * 60 / SongBPM) + kUpright - m_phase, 0.5f);
    m_phase += Clamp(late, -kCatchesUp * seconds, kCatchesUp * seconds);
  }
  m_phase = Wrapped(m_phase);
  const float angle = HeadingOf(360 * m_phase).cos * maxRotation;
  SetRotation(centerAngle + angle);
  if (weightComesBy) weightComesBy->SetPosition(Pivot().Position() + Vec3(0, Weight->object().LocalPosition().y, 0));
  if ((std::exchange(m_lastAngle, angle) < 0) == (angle < 0)) return;
  ++ticks;
  SoundFX::Play(tickSfx, tickVolume);
}

void Wand_RotateObject::StandUpright() {
  SetRotation(centerAngle + Approach(DeltaAngle(), 0, TheClock.frame));
  m_phase = kUpright;
}

void Wand_RotateObject::LockIn() {
  SetPlaced(true);
  SetInteractable(false);
  auto swingOn = [this] { WaitCentered(FinalSwingCount); };
  if (!Weight) return swingOn();
  Weight->SetInteractable(false);
  auto slide = [this](float to, float) { Weight->SetPosNormal(to); };
  TheTweens.Value(Weight->PosNormal(), Weight->PerfectCurvePos(), SynchBPMTime,
                  {.onStep = {this, slide}, .onComplete = {this, swingOn}, .on = &object()});
}

Routine Wand_RotateObject::WaitCentered(int finalTickCount) {
  for (const int last = ticks + finalTickCount; ticks < last;) co_await NextFrame();
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});
}
