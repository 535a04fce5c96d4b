// Sound has to leave the processor to the game.
#include <chrono>

#include "bench/Bench.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/World.h"

// Spins on the steady clock, because a sleep could overrun by as much as the few milliseconds that
// count here.
static void Wait(double seconds) {
  auto start = std::chrono::steady_clock::now();
  while (std::chrono::steady_clock::now() - start < std::chrono::duration<double>(seconds)) continue;
}

static Bench s_sources("64 sources mixed, against 5 % of their time", 1, [](Bench& bench) {
  World world;
  AudioMixer mixer(AudioMixer::Output::None);
  for (int i = 0; i < 64; ++i) {
    AudioSource& source = *NewObject("Source")->Add<AudioSource>();
    source.clip = GetAsset<AudioClip>(i < 4 ? "desk_full" : "scrape_loop");
    source.loop = true;
    source.volume = 0.01f;
    source.Play();
  }
  // A tenth of a second of sound for each run, two floats for a sample. The plain side waits 5 %
  // of that, 5 ms, so a ratio of 1 means that mixing took just as long.
  constexpr int samples = AudioMixer::kSampleRate / 10;
  std::vector<float> stereo(2 * samples);
  bench.Compare([&] { mixer.Mix(stereo.data(), samples); }, [] { Wait(0.1 * 0.05); });
});
