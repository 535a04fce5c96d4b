#include "game/audio/Metronome.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"

REGISTER_COMPONENT(Metronome)

void Metronome::Init(MetronomeSettings settings, Callback<> onBeat, Callback<> onDownBeat) {
  m_settings = settings;
  m_onBeat = std::move(onBeat);
  m_onDownBeat = std::move(onDownBeat);
  m_ticks = std::make_shared<std::atomic<int>>(0);
  m_heard = 0;
  AudioSource* source = object().Get<AudioSource>();
  if (!source || settings.bpm <= 0) return;
  double secondsPerTick = 60 / settings.bpm * 4 / settings.signatureLo;
  source->SetSampleCallback(
      [ticks = m_ticks, secondsPerTick, next = AudioMixer::Get().Time()](std::span<float> stereo) mutable {
        double end = AudioMixer::Get().Time() + static_cast<double>(stereo.size() / 2) / AudioMixer::kSampleRate;
        for (; next < end; next += secondsPerTick) ++*ticks;
      });
}

void Metronome::ProcessCallbacks() {
  for (int ticks = m_ticks ? m_ticks->load() : 0; m_heard < ticks;)
    if (m_heard++ % m_settings.signatureHi == 0) m_onDownBeat();
    else m_onBeat();
}

void Metronome::Destroyed() {
  if (AudioSource* source = object().Get<AudioSource>()) source->SetSampleCallback(nullptr);
}
