#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "game/audio/SongClock.h"

namespace {

// Clips tick on every beat: a full one, then a dying one. What a frame has played says when a beat was heard.
struct Ticking : testing::Test {
  World world;
  AudioMixer mixer{AudioMixer::Output::None};
  AudioSource& source = *NewObject("Song")->Add<AudioSource>();
  SongClock clock;
  float bpm = 0;
  double heardAt = -1;  // when the last beat began, by the mixer's clock

  void Play(float tempo, int beats = 16) {
    bpm = tempo;
    const std::size_t beat = static_cast<std::size_t>(48000 * 60 / bpm);
    std::vector<float> data(beat * static_cast<std::size_t>(beats));
    for (std::size_t i = 0; i < data.size(); i += beat) data[i] = 0.5f;
    source.clip = std::make_shared<AudioClip>("Ticks", data);
    source.loop = true;
    source.Play();
  }

  void Listen(const std::vector<float>& stereo) {
    for (std::size_t i = 0; i < stereo.size(); i += 2)
      if (stereo[i] > 0.4f) heardAt = mixer.Time() - static_cast<double>(stereo.size() - i) / 2 / 48000;
  }
  void Frame(float seconds = 1 / 60.0f) {
    world.Frame(seconds);
    Listen(mixer.Heard());
    clock.Follow(source, bpm);
  }
  void SoundsOnBy(float seconds) {  // while the game hangs
    std::vector<float> stereo(2 * static_cast<std::size_t>(seconds * 48000));
    mixer.Mix(stereo.data(), static_cast<int>(stereo.size() / 2));
    Listen(stereo);
  }

  // Each beat that is heard begins a step, in the frame that has played it or beside it, and no other frame does.
  void ExpectInTime(const char* after) {
    SCOPED_TRACE(after);
    int steps = 0;
    for (int i = 0; i < 200; ++i) {
      const double since = mixer.Time() - heardAt, beat = clock.Seconds(1);
      if (heardAt >= 0) {
        ASSERT_LT(std::abs(std::remainder(since - clock.PartOfStep() * beat, beat)), 0.03) << "in frame " << i;
      }
      if (clock.StepBegins()) {
        ++steps;
        ASSERT_LT(std::abs(std::remainder(since, beat)), 0.03) << "in frame " << i;
      }
      Frame(i % 3 ? 1 / 60.0f : 1 / 45.0f);
    }
    EXPECT_NEAR(steps, 200 * (2 / 60.0 + 1 / 45.0) / 3 / clock.Seconds(1), 1.01);
  }
};

TEST_F(Ticking, TheClockSaysWhatIsHeard) {
  Play(120);
  Frame();
  EXPECT_TRUE(clock.StepBegins()) << "the first beat counts";
  ExpectInTime("the start");

  for (float seconds : {0.01f, 0.2f, 0.47f, 3.1f}) {  // the pause menu's music is the song, too
    TheClock.scale = 0;
    const double before = clock.Beats();
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
      Frame();
      EXPECT_EQ(clock.Beats(), before);
      EXPECT_FALSE(clock.StepBegins());
    }
    TheClock.scale = 1;
    Frame();
    ExpectInTime("a pause");
  }

  mixer.SetPaused(true);
  for (int i = 0; i < 100; ++i) Frame();
  mixer.SetPaused(false);
  heardAt = -1;  // sound's clock has stood
  Frame();
  ExpectInTime("the game was not in front");

  for (float hang : {0.05f, 0.4f, 0.45f}) {
    SoundsOnBy(hang);
    Frame(0.5f);
    ExpectInTime("a hang");
  }

  const float place = source.Time();
  Play(120, 32);
  source.SetTime(place);
  heardAt = -1;
  Frame();
  ExpectInTime("another arrangement");

  Play(93);
  heardAt = -1;
  Frame();
  EXPECT_LT(clock.Beats(), 1);
  ExpectInTime("another song");
}

TEST_F(Ticking, NoBeatIsMissedWhereEachFrameIsSlow) {
  Play(100);
  Frame();
  int steps = 0;
  for (int i = 0; i < 60; ++i) {
    SoundsOnBy(0.2f);
    Frame(0.3f);
    steps += clock.StepBegins();
  }
  EXPECT_NEAR(steps, 60 * 0.3f / clock.Seconds(1), 2);
}

TEST_F(Ticking, StepsAreLaidOnTheSong) {
  Play(120);
  std::vector<int> threes, shifted;
  for (int i = 0; i < 9 * 30; ++i) {
    Frame();
    if (clock.StepBegins(3)) threes.push_back(static_cast<int>(clock.Beats()));
    if (clock.StepBegins(4, 1)) shifted.push_back(static_cast<int>(clock.Beats()));
    if (std::abs(clock.Beats() - 3.8) < 0.01) EXPECT_NEAR(clock.OffStep(4), -0.1f, 0.01f) << "a little early";
  }
  EXPECT_EQ(threes, (std::vector{0, 3, 6}));
  EXPECT_EQ(shifted, (std::vector{1, 5}));
  source.Stop();
  const double before = clock.Beats();
  for (int i = 0; i < 60; ++i) Frame();
  EXPECT_NEAR(clock.Beats(), before + 2, 1e-3) << "a dance needs no music";
}

}  // namespace
