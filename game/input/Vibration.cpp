#include "game/input/Vibration.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Tweens.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Maths.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(Vibration)

Vibration* Vibration::Instance() { return World::TheOne<Vibration>(); }

bool Vibration::MayVibrate() const {
  return InputHelpers::CurrentInputSupportsVibration() &&
         (!SaveSystem::HasData() || SaveSystem::data->playerPrefs.vibration);
}

void Vibration::Pulse(float intensity, float duration) {
  if (!MayVibrate()) return;
  PadloomPlayer::Joystick()->StopVibration();
  SetVibration(intensity > 0 ? intensity : defaultIntensity, duration > 0 ? duration : defaultDuration);
}

void Vibration::SetVibration(float motorLevel, float motorDuration) {
  Joystick* joystick = PadloomPlayer::Joystick();
  for (int motor = 0; joystick && motor < std::min(joystick->MotorCount(), 2); ++motor)
    joystick->SetVibration(motor, motorLevel, motorDuration);
}

// ---- After a sound

void Vibration::SFXVibration(const Asset<AudioClip>& audioClip) {
  if (!audioClip || !MayVibrate()) return;
  PadloomPlayer::Joystick()->StopVibration();
  Curve curve = GetVibrationCurveForClip(*audioClip);
  if (curve.IsEmpty()) return;

  TweenOptions options{.on = &object()};
  options.onStep = {this, [this, curve](float part, float) {
                      float level = curve.At(Clamp01(part) * static_cast<float>(curve.Keys().size()));
                      SetVibration(level, level);
                    }};
  options.onComplete = {this, [] {
                          if (Joystick* joystick = PadloomPlayer::Joystick()) joystick->StopVibration();
                        }};
  TheTweens.Value(0, 1, audioClip->Length() / 2, options);
}

Curve Vibration::GetVibrationCurveForClip(const AudioClip& clip) const {
  const std::vector<float> samples = clip.Data();
  const std::size_t points = static_cast<std::size_t>(std::max(numSamples, 1)), step = samples.size() / points;
  if (step == 0) return {};
  float peak = 0;
  for (std::size_t i = 0; i < samples.size(); i += step) peak = std::max(peak, samples[i]);
  if (peak <= 0) return {};

  std::vector<Curve::Key> keys;
  for (std::size_t i = 0; i < points; ++i)
    keys.push_back({static_cast<float>(i), Helpers::Map(std::abs(samples[i * step]), 0, peak, 0, drive)});
  return Curve::Through(keys);
}
