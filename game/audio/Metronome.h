#pragma once
#include <atomic>
#include <memory>

#include "engine/core/Callback.h"

// Counts the beats that a music source plays. It makes no sound.
class Metronome : public Component {
 public:
  struct MetronomeSettings {
    double bpm = 140;
    int signatureHi = 4;  // beats in a bar
    int signatureLo = 4;  // the length of one: 4 for quarters
  };

  // From now on; the first beat of a bar goes to `onDownBeat`, the others to `onBeat`.
  void Init(MetronomeSettings settings, Callback<> onBeat, Callback<> onDownBeat);
  void Restart() { Init(m_settings, m_onBeat, m_onDownBeat); }

 protected:
  void Update() override { ProcessCallbacks(); }
  void Destroyed() override;

 private:
  void ProcessCallbacks();

  MetronomeSettings m_settings;
  Callback<> m_onBeat, m_onDownBeat;
  std::shared_ptr<std::atomic<int>> m_ticks;  // counted on the audio thread
  int m_heard = 0;                            // and those that have been reported
};
