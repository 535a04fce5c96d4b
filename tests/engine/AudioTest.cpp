#include <SDL.h>
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <limits>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"
#include "tests/TestFolder.h"

namespace {

struct Audio : testing::Test {
  World world;
  AudioMixer mixer{AudioMixer::Output::None};
  LogCatcher log;
  std::vector<float> heard;  // the left side, since the last Listen()

  AudioSource& Source(Asset<AudioClip> clip) {
    AudioSource& source = *NewObject("Source")->Add<AudioSource>();
    source.clip = clip;
    return source;
  }

  // A tone of so many hertz; a second holds whole waves, so it loops.
  static Asset<AudioClip> Tone(int hertz, int frequency = 48000) {
    std::vector<float> data;
    for (int i = 0; i < frequency; ++i) data.push_back(Wave(hertz, static_cast<double>(i) / frequency));
    return std::make_shared<AudioClip>("tone", data, 1, frequency);
  }
  static float Wave(int hertz, double time) { return static_cast<float>(0.5 * std::sin(2 * M_PI * hertz * time)); }

  void Listen(int frames) {
    heard.clear();
    for (int i = 0; i < frames; ++i) {
      world.Frame(1 / 60.0f);
      for (std::size_t s = 0; s < mixer.Heard().size(); s += 2) heard.push_back(mixer.Heard()[s]);
    }
  }
  float Loudest() const {
    float loudest = 0;
    for (float sample : heard) loudest = std::max(loudest, std::abs(sample));
    return loudest;
  }
};

TEST_F(Audio, ASoundIsHeardToItsLastSampleAndOnce) {
  Asset<AudioClip> clip = GetAsset<AudioClip>("knock");
  AudioSource& source = Source(clip);
  source.Play();
  Listen(9);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_FLOAT_EQ(source.Time(), 0.15f);
  std::vector<float> first = heard;
  Listen(60);
  EXPECT_FALSE(source.IsPlaying());
  first.insert(first.end(), heard.begin(), heard.end());
  std::vector<float> expected = clip->Data();
  ASSERT_EQ(clip->samples, 7680);
  expected.resize(first.size());
  EXPECT_EQ(first, expected);
}

TEST_F(Audio, LoopsHaveNoSeam) {
  AudioSource& source = Source(Tone(440));
  source.loop = true;
  source.Play();
  Listen(150);
  EXPECT_LT(std::abs(heard[12]), 0.05f);  // it has no beginning either
  for (std::size_t i = 256; i < heard.size(); ++i) ASSERT_NEAR(heard[i], Wave(440, i / 48000.0), 0.002) << i;

  source.clip = GetAsset<AudioClip>("window_light_quiet");  // long, so it is decoded while it plays
  const std::vector<float> tune = source.clip->Data();
  const std::size_t length = source.clip->samples, start = length - 4800;
  source.SetTime(static_cast<float>(start) / 48000);
  source.Play();
  Listen(60);
  const std::size_t seam = length - start;
  for (std::size_t i = 2000; i < heard.size(); ++i)
    if (i < seam || i > seam + 1000) ASSERT_EQ(heard[i], tune[2 * ((start + i) % length)]) << i;
  for (std::size_t i = seam - 10; i < seam + 10; ++i)
    ASSERT_NEAR(heard[i] - heard[i - 1], heard[i - 1] - heard[i - 2], 0.001) << "a click";
}

TEST_F(Audio, AClipOfAnotherRateKeepsItsPitch) {
  for (int rate : {44100, 24000, 96000}) {
    AudioSource& source = Source(Tone(440, rate));
    source.loop = true;
    source.Play();
    Listen(90);
    for (std::size_t i = 256; i < heard.size(); ++i)
      ASSERT_NEAR(heard[i], Wave(440, i / 48000.0), 0.002) << rate << " " << i;
    source.Stop();
    Listen(2);
  }
}

TEST_F(Audio, NothingClicks) {
  Content content(CONTENT);
  mixer.SetGroups(content.GetTemplate("mixer"));
  struct Deed {
    const char* what;
    std::function<void(AudioSource&)> act;
  };
  // 1 s and 37 samples into the tone it is far from 0.
  for (const Deed& deed : {Deed{"volume", [](AudioSource& s) { s.volume = 0.1f; }},
                           {"mute", [](AudioSource& s) { s.mute = true; }},
                           {"stop", [](AudioSource& s) { s.Stop(); }},
                           {"switch off", [](AudioSource& s) { s.object().SetActive(false); }},
                           {"destroy", [](AudioSource& s) { DestroyNow(&s.object()); }},
                           {"another clip", [](AudioSource& s) { s.clip = nullptr; }},
                           {"jump", [](AudioSource& s) { s.SetTime(0.502f); }},
                           {"play on from the middle", [](AudioSource& s) { s.Stop(), s.SetTime(0.502f), s.Play(); }},
                           {"group", [](AudioSource&) { AudioMixer::Get().FindGroup("Master")->volume = -40; }},
                           {"speed", [](AudioSource&) { AudioMixer::Get().FindGroup("Master")->speed = 0.9f; }},
                           {"highs", [](AudioSource&) { AudioMixer::Get().FindGroup("Master")->highs = 0.5f; }},
                           {"pause", [](AudioSource&) { AudioMixer::Get().SetPaused(true); }},
                           {"resume", [](AudioSource&) { AudioMixer::Get().SetPaused(false); }}}) {
    SCOPED_TRACE(deed.what);
    mixer.SetPaused(deed.what == std::string("resume"));
    AudioGroup& master = *mixer.FindGroup("Master");
    master.volume = 0, master.speed = master.highs = 1;
    AudioSource& source = Source(Tone(220));
    source.loop = true;
    source.SetTime(0.001f);
    source.Play();
    Listen(3);
    std::vector<float> all = heard;
    deed.act(source);
    Listen(3);
    all.insert(all.end(), heard.begin(), heard.end());
    float steepest = 0;
    for (std::size_t i = 1; i < all.size(); ++i) steepest = std::max(steepest, std::abs(all[i] - all[i - 1]));
    EXPECT_LT(steepest, 0.03f);  // the tone's own is 0.0144
    DestroyNow(world.FindObject("Source"));
    Listen(3);
  }
}

TEST_F(Audio, LoudnessIsThatOfTheSourceAndItsGroups) {
  Content content(CONTENT);
  mixer.SetGroups(content.GetTemplate("mixer"));
  AudioSource& source = Source(Tone(480));
  source.loop = true;
  source.group = "Music";
  source.Play();
  constexpr float silence = -std::numeric_limits<float>::infinity();
  struct Case {
    float volume, music, master, expected;
  };
  for (Case c : {Case{1, 0, 0, 0.5f},
                 {0.5f, 0, 0, 0.25f},
                 {1, ToDecibels(0.5f), 0, 0.25f},
                 {1, -20, -20, 0.005f},
                 {1, ToDecibels(0), 0, 0},
                 {1, 0, silence, 0},
                 {3, 0, 0, 0.5f},
                 {-1, 0, 0, 0},
                 {std::nanf(""), 0, 0, 0}}) {
    source.volume = c.volume;
    mixer.FindGroup("Music")->volume = c.music;
    mixer.FindGroup("Master")->volume = c.master;
    Listen(2);
    Listen(2);
    EXPECT_NEAR(Loudest(), c.expected, 1e-4) << c.volume << " " << c.music << " " << c.master;
  }
  EXPECT_EQ(FromDecibels(ToDecibels(0)), 0);
  EXPECT_EQ(mixer.FindGroup("Musik"), nullptr);
  source.group = "Musik";
  Listen(2);
  EXPECT_EQ(log.errors, std::vector<std::string>{"no sound group \"Musik\"; did you mean \"Music\"?"});
}

TEST_F(Audio, AGroupPlaysAtItsSpeedWhetherAClipIsShortOrLong) {
  Content content(CONTENT);
  mixer.SetGroups(content.GetTemplate("mixer"));
  mixer.FindGroup("Music")->speed = 1.5f;
  mixer.FindGroup("Master")->speed = 0.5f;
  for (const Asset<AudioClip>& clip : {Tone(440), GetAsset<AudioClip>("desk_full")}) {
    SCOPED_TRACE(clip->name);
    AudioSource& source = Source(clip);
    source.group = "Music";
    source.Play();
    Listen(60);
    EXPECT_NEAR(source.Time(), 0.75f, 0.001f);
    const std::vector<float> data = clip->Data();
    for (std::size_t i = 0; i < heard.size(); ++i) {
      const float at = 0.75f * static_cast<float>(i);
      const std::size_t first = static_cast<std::size_t>(at) * clip->channels, next = first + clip->channels;
      ASSERT_NEAR(heard[i], Lerp(data[first], data[next], at - std::floor(at)), 0.002) << i;
    }
    source.Stop();
    Listen(60);
  }
}

TEST_F(Audio, AGroupWithoutHighsIsMuffled) {
  Content content(CONTENT);
  mixer.SetGroups(content.GetTemplate("mixer"));
  struct Case {
    float highs;
    int hertz;
    float least, most;  // of its loudness
  };
  for (const Case& c : {Case{1, 8000, 0.8f, 1},
                        {1.5f, 8000, 0.8f, 1},
                        {0.5f, 200, 0.95f, 1},
                        {0.5f, 2000, 0.4f, 0.6f},
                        {0.5f, 8000, 0, 0.15f},
                        {0, 2000, 0, 0.05f}}) {
    mixer.FindGroup("Master")->highs = c.highs;
    AudioSource& source = Source(Tone(c.hertz));
    source.loop = true;
    source.Play();
    Listen(6);
    Listen(6);
    EXPECT_GE(Loudest(), 0.5f * c.least - 1e-4f) << c.highs << " at " << c.hertz;
    EXPECT_LE(Loudest(), 0.5f * c.most + 1e-4f) << c.highs << " at " << c.hertz;
    source.Stop();
    Listen(6);
  }
}

TEST_F(Audio, ContentHearsOfAMissingGroup) {
  TestFolder folder;
  folder.Write("mixer.json",
               R"({ "name": "Master", "AudioGroup": {}, "children": [{ "name": "Music", "AudioGroup": {} }] })");
  folder.Write("bell.json", R"({ "name": "Bell", "AudioSource": [{ "group": "Music" }, { "group": "Musik" }] })");
  Content(folder.path).LoadScene("bell");
  EXPECT_EQ(log.errors,
            std::vector<std::string>{
                R"(bell.json:1: AudioSource "Bell" > group: no sound group "Musik"; did you mean "Music"?)"});
}

TEST_F(Audio, OfTooManySoundsTheLeastImportantAreSilent) {
  AudioSource& music = Source(Tone(480));
  music.loop = true;
  music.priority = 200;
  music.Play();
  for (int i = 0; i < AudioMixer::kMostHeard; ++i) {
    AudioSource& quiet = Source(std::make_shared<AudioClip>("quiet", std::vector<float>(48000)));
    quiet.Play();
  }
  Listen(2);
  Listen(1);
  EXPECT_EQ(Loudest(), 0);
  EXPECT_TRUE(music.IsPlaying());
  Listen(60);  // the others have ended
  Listen(1);
  EXPECT_NEAR(Loudest(), 0.5f, 1e-3);
}

TEST_F(Audio, TheClockCountsWhatIsMixedAndStandsStillInAPause) {
  Listen(60);
  EXPECT_EQ(mixer.Time(), 1);
  AudioSource& source = Source(Tone(480));
  source.Play();
  Listen(30);
  mixer.SetPaused(true);
  Listen(600);
  EXPECT_EQ(mixer.Time(), 1.5);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_EQ(source.Time(), 0.5f);
  Listen(1);
  EXPECT_EQ(Loudest(), 0);
  mixer.SetPaused(false);
  Listen(15);
  EXPECT_EQ(source.Time(), 0.75f);
}

TEST_F(Audio, ASourceStartsWhereItWasSetTo) {
  Asset<AudioClip> tone = Tone(480), other = Tone(240);
  AudioSource& source = Source(tone);
  source.loop = true;
  source.SetTime(0.25f);
  Listen(1);
  source.Play();
  EXPECT_EQ(source.Time(), 0.25f);
  Listen(6);
  EXPECT_FLOAT_EQ(source.Time(), 0.35f);
  source.clip = other;
  EXPECT_FALSE(source.IsPlaying());
  source.SetTime(0.5f);
  Listen(1);
  source.Play();
  EXPECT_EQ(source.Time(), 0.5f);
  source.Play();
  EXPECT_EQ(source.Time(), 0);
  source.SetTime(1.25f);  // behind the loop's end
  EXPECT_EQ(source.Time(), 0.25f);
  source.SetEnabled(false);
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  source.playOnAwake = true;
  source.SetEnabled(true);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(Audio, WhatIsMissingOrDamagedIsSilentAndReportedOnce) {
  TestFolder folder;
  const std::string sounds = std::exchange(AssetLibrary<AudioClip>::folder, folder.path);
  std::ifstream stream(sounds + "/sounds/snap.ogg", std::ios::binary);
  const std::string whole{std::istreambuf_iterator<char>(stream), {}};
  auto flipped = [&](std::size_t at) {
    std::string file = whole;
    file[at] ^= 4;
    return file;
  };
  struct Case {
    std::string name, file, error;
  };
  std::vector<Case> cases = {{"whole", whole, ""},
                             {"empty", "", "is damaged"},
                             {"text", "a note", "is damaged"},
                             {"cut off", whole.substr(0, whole.size() / 2), "is damaged"},
                             {"lacks its last page", whole.substr(0, whole.rfind("OggS")), "is damaged"}};
  for (std::size_t at = 0; at < whole.size(); at += 97)
    cases.push_back({"flipped " + std::to_string(at), flipped(at), "is damaged"});
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    folder.Write("sounds/" + c.name + ".ogg", c.file);
    log.errors.clear();
    for (int twice : {0, 1}) {
      AudioSource& source = Source(GetAsset<AudioClip>(c.name));
      source.Play();
      EXPECT_EQ(source.IsPlaying(), c.error.empty()) << twice;
    }
    if (c.error.empty()) EXPECT_TRUE(log.errors.empty());
    else EXPECT_EQ(log.errors, std::vector<std::string>{"sound \"" + c.name + "\" " + c.error});
  }
  log.errors.clear();
  std::filesystem::create_directory(folder.path + "/sounds/folder.ogg");
  for (const char* name : {"nowhere", "folder"}) EXPECT_EQ(GetAsset<AudioClip>(name)->Length(), 0);
  EXPECT_EQ(log.errors, (std::vector<std::string>{"no sound \"nowhere\"", "no sound \"folder\""}));
  Listen(1);
  AssetLibrary<AudioClip>::folder = sounds;
}

TEST_F(Audio, EverySoundOfTheGameLoads) {
  std::vector<std::string> names = AssetLibrary<AudioClip>::Names();
  EXPECT_GE(names.size(), 28u);
  for (const std::string& name : names) EXPECT_GT(GetAsset<AudioClip>(name)->samples, 0);
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

TEST_F(Audio, ACallbackHearsTheSourceAndMayChangeIt) {
  AudioSource& source = Source(Tone(480));
  source.loop = true;
  source.mute = true;  // it is called all the same
  int samples = 0;
  double time = -1;
  source.SetSampleCallback([&](std::span<float> stereo) {
    samples += static_cast<int>(stereo.size()) / 2;
    time = mixer.Time();
    for (float& sample : stereo) sample = 0.25f;
  });
  Listen(1);
  EXPECT_EQ(samples, 0);
  source.Play();
  Listen(2);
  EXPECT_EQ(samples, 1600);
  EXPECT_NEAR(time, 0.05, 0.006);  // when the samples begin
  source.mute = false;
  Listen(2);
  Listen(1);
  EXPECT_EQ(heard, std::vector<float>(800, 0.25f));
  source.SetSampleCallback(nullptr);
  Listen(1);
  EXPECT_EQ(samples, 5 * 800);
}

// The audio thread mixes while sources come and go, with callbacks that die with their owners.
TEST(AudioDevice, SourcesComeAndGoWhileItPlays) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  World world;
  AudioMixer mixer;
  Asset<AudioClip> clips[] = {GetAsset<AudioClip>("snap"), GetAsset<AudioClip>("shelf_cat_full")};
  std::vector<Ref<AudioSource>> sources(20);
  for (int i = 0; mixer.Time() < 0.2; ++i) {
    Ref<AudioSource>& source = sources[i * 7 % 20];
    if (source) DestroyNow(&source->object());
    source = NewObject("Source")->Add<AudioSource>();
    source->clip = clips[i % 2];
    auto count = std::make_unique<int>();
    source->SetSampleCallback([counter = count.get()](std::span<float>) { ++*counter; });
    source->Play();
    source->SetTime(static_cast<float>(i % 9));
    source->SetSampleCallback(nullptr);
    if (i % 10 == 0) world.Frame(0.001f);
  }
  EXPECT_TRUE(mixer.Heard().empty());
}

}  // namespace
