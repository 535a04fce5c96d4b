#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "game/audio/AudioManager.h"
#include "game/audio/CrossfadeMusic.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "tests/LongPlay.h"
#include "tests/Player.h"

namespace {

using QueueType = QueueMusic::QueueType;

// Two songs at 120 beats a minute, 16 beats or 8 seconds long. All arrangements are the same tone, so what is heard
// stays that tone at the song's volume only as long as they play in step.
struct MusicDesk : testing::Test {
  static constexpr float kVolume = 0.5f;
  World world;
  AudioMixer mixer{AudioMixer::Output::None};
  LogCatcher log;
  Asset<AudioClip> full = Tone("Tidy_Full"), quiet = Tone("Tidy_Quiet"), rain = Tone("Rain_Full");
  Music& music = *NewObject("Music")->Add<Music>();

  MusicDesk() {
    music.crossfader = music.object().Add<CrossfadeMusic>();
    music.songs = {{.songKey = "Tidy", .bpm = 120, .volume = kVolume, .beatsPerBar = 4, .reduxClip = quiet},
                   {.songKey = "Rain", .bpm = 120, .volume = kVolume, .beatsPerBar = 3}};
  }

  static Asset<AudioClip> Tone(const char* name) {
    std::vector<float> data(8 * 48000);
    for (std::size_t i = 0; i < data.size(); ++i) data[i] = static_cast<float>(std::sin(2 * M_PI * 440 * i / 48000));
    return std::make_shared<AudioClip>(name, data);
  }

  QueueMusic* Request(Asset<AudioClip> clip, QueueType type = QueueType::SampleEnd) {
    auto* request = NewObject("Request")->Add<QueueMusic>();
    request->musicClip = clip;
    request->queueType = type;
    return request;
  }
  void Queue(Asset<AudioClip> clip, QueueType type = QueueType::SampleEnd) {
    music.QueueSong(Request(clip, type), false);
  }

  void Frames(int count) {
    while (count--) world.Frame(1 / 60.0f);
  }
  void Begin(Asset<AudioClip> clip) {  // and lets the request leave the list
    Queue(clip);
    Frames(1);
    EXPECT_EQ(music.GetClip(), clip);
  }
  void GoToBeat(float beat) {
    for (int i = 0; i < 1000 && music.BeatPosition < beat - 0.001f; ++i) Frames(1);
  }
  // Frames until something else plays.
  int FramesUntilChange() {
    Asset<AudioClip> before = music.GetClip();
    int frames = 0;
    while (music.GetClip() == before && frames < 2000) Frames(1), ++frames;
    return frames;
  }
  void ExpectTheToneUnbroken(int frames) {
    for (int i = 0; i < frames; ++i) {
      Frames(1);
      float loudest = 0;
      for (float sample : mixer.Heard()) loudest = std::max(loudest, std::abs(sample));
      ASSERT_NEAR(loudest, kVolume, 0.002) << "in frame " << i;
    }
  }
};

TEST_F(MusicDesk, ARequestStartsAtItsBoundary) {
  struct Case {
    QueueType type;
    float queuedAt, startsAt;
  };
  for (Case c : {Case{QueueType::Beat, 5.5f, 6},
                 {QueueType::Beat, 6, 6},
                 {QueueType::Bar, 5.5f, 8},
                 {QueueType::Bar, 8, 12},
                 {QueueType::Fours, 5.5f, 8},
                 {QueueType::Threes, 5.5f, 6},
                 {QueueType::HalfLoop, 5.5f, 8},
                 {QueueType::TwoBars, 5.5f, 8},
                 {QueueType::TwoBars, 9, 16},
                 {QueueType::FourBars, 5.5f, 16},
                 {QueueType::Threes, 15, 16},
                 {QueueType::SampleEnd, 3, 16},
                 {QueueType::Bar, 16 + 5.5f, 16 + 8}}) {
    SCOPED_TRACE(testing::Message() << static_cast<int>(c.type) << " at " << c.queuedAt);
    Begin(full);
    GoToBeat(c.queuedAt);
    Queue(quiet, c.type);
    const double begin = music.DSPStartTime;
    world.Frame(0.01f);  // beats seldom fall on frames
    if (music.GetClip() == full) FramesUntilChange();
    EXPECT_EQ(music.GetClip(), quiet);
    const double beat = (mixer.Time() - begin) * 2;
    EXPECT_GE(beat, c.startsAt - 1e-3);
    EXPECT_LT(beat, c.startsAt + 2 / 60.0 + 1e-3);  // the first frame behind it
    EXPECT_NEAR(music.GetTime(), std::fmod(beat / 2, 8), 1e-4);
    Frames(61);
    music.StopMusic(true, true);
    Frames(61);
  }
}

// As when a level is started over from the pause menu, whose quiet arrangement has only just begun.
TEST_F(MusicDesk, ARequestWhoseTurnComesAfterTheLoopsEndDoesntWaitForAnotherLoop) {
  Begin(full);
  GoToBeat(14);
  Queue(quiet, QueueType::Beat);
  GoToBeat(15);
  EXPECT_EQ(music.GetClip(), quiet);
  Queue(full, QueueType::Bar);
  GoToBeat(16 + 4.1f);
  EXPECT_EQ(music.GetClip(), full);
}

TEST_F(MusicDesk, ArrangementsCrossfadeInStep) {
  Begin(full);
  Frames(1);
  ExpectTheToneUnbroken(60);
  Queue(quiet, QueueType::Bar);
  ExpectTheToneUnbroken(1200);  // over two loops
  EXPECT_EQ(music.GetClip(), quiet);
  mixer.SetPaused(true);  // the game is not in front for a minute
  Frames(3600);
  mixer.SetPaused(false);
  Frames(1);
  Queue(full, QueueType::Beat);
  ExpectTheToneUnbroken(300);
  EXPECT_EQ(music.GetClip(), full);
}

TEST_F(MusicDesk, AnotherSongStartsAtOnceFromItsBeginning) {
  Begin(full);
  Frames(100);
  Queue(rain, QueueType::FourBars);
  EXPECT_EQ(FramesUntilChange(), 1);
  EXPECT_EQ(music.GetTime(), 0);
  EXPECT_EQ(music.GetVolume(), kVolume);
  const AudioSource& before = *music.crossfader->FadingAudioSource();
  EXPECT_EQ(before.clip, full);
  for (float volume = kVolume; volume > 0; volume = before.volume) {
    Frames(1);
    ASSERT_LT(before.volume, volume) << "it dies away";
  }
  Frames(1);
  ExpectTheToneUnbroken(10);
}

TEST_F(MusicDesk, WhatPlaysOrWaitsIsNotQueuedAgain) {
  Begin(full);
  Frames(100);
  Queue(full);
  EXPECT_FALSE(music.QueueWaiting());
  Queue(quiet);
  Queue(quiet);
  EXPECT_EQ(music.audioInQueue.size(), 1u);
  music.StopMusic(false, false);  // but what was stopped can start again
  music.ResetQueues(false);
  Queue(full);
  Frames(1);
  EXPECT_TRUE(music.IsPlaying());
  Queue(Tone("Polka_Full"));
  EXPECT_EQ(log.errors, std::vector<std::string>{"No song info found for Polka_Full"});
  music.mute = true;
  Queue(rain);
  Frames(100);
  EXPECT_EQ(music.GetClip(), full);
}

TEST_F(MusicDesk, RequestsWaitForTheOneBeforeAndLeaveNothingBehind) {
  Begin(full);
  Queue(quiet, QueueType::Beat);
  Frames(50);
  EXPECT_EQ(music.GetClip(), full);  // which stays first in line for a second
  Frames(40);
  EXPECT_EQ(music.GetClip(), quiet);
  for (int i = 0; i < 20; ++i) {
    Queue(i % 2 ? rain : full);
    Frames(70);
  }
  EXPECT_EQ(music.object().AllInChildren<QueueMusic>().size(), 1u);
}

// The pause menu opens and closes at these beats.
TEST_F(MusicDesk, ThePauseMenuTurnsTheMusicDownAndUpAgain) {
  QueueMusic* menu = Request(nullptr);
  struct Case {
    float openAt, closeAt;
    bool isQuietBetween;
  };
  for (Case c : {Case{0.5f, 7.5f, true}, {5.5f, 9.5f, true}, {5.5f, 5.7f, false}, {15.5f, 17, true}}) {
    SCOPED_TRACE(c.openAt);
    Begin(full);
    GoToBeat(c.openAt);
    TheClock.scale = 0;
    music.QueueMenuMusic(menu, true);
    Frames(static_cast<int>((c.closeAt - c.openAt) * 30));
    EXPECT_EQ(music.GetClip(), c.isQuietBetween ? quiet : full);
    music.RestorePausedQueue();
    TheClock.scale = 1;
    Frames(20);
    EXPECT_EQ(music.GetClip(), full);
    Frames(200);
    EXPECT_EQ(music.GetClip(), full);
    ExpectTheToneUnbroken(60);
    music.StopMusic(true, true);
    Frames(61);
  }
  EXPECT_FALSE(menu->musicClip);  // the next song may have no quiet arrangement
  Begin(rain);
  music.QueueMenuMusic(menu, true);
  Frames(100);
  EXPECT_EQ(music.GetClip(), rain);
}

TEST_F(MusicDesk, ThePauseMenuOpensAgainBeforeTheMusicIsBack) {
  QueueMusic* menu = Request(nullptr);
  Begin(full);
  Frames(100);
  music.QueueMenuMusic(menu, true);
  Frames(60);
  GoToBeat(std::floor(music.BeatPosition) + 1.1f);
  music.RestorePausedQueue();
  music.QueueMenuMusic(menu, true);
  Frames(60);
  EXPECT_EQ(music.GetClip(), quiet);
  music.RestorePausedQueue();
  Frames(60);
  EXPECT_EQ(music.GetClip(), full);
}

TEST_F(MusicDesk, UnderThePauseMenuNothingGrowsLoudAndWhatFadesOutEnds) {
  QueueMusic* menu = Request(nullptr);
  Begin(full);
  music.QueueMenuMusic(menu, true);
  Frames(60);
  Queue(full, QueueType::Bar);  // the level begins anew
  music.RestorePausedQueue();
  music.QueueMenuMusic(menu, true);
  Frames(200);
  EXPECT_EQ(music.GetClip(), quiet);
  music.RestorePausedQueue();
  Frames(60);
  EXPECT_EQ(music.GetClip(), full);

  music.FadeMusic(0, 1, true, true, nullptr);  // a level that is to be silent
  Frames(30);
  music.QueueMenuMusic(menu, true);
  Frames(60);
  EXPECT_FALSE(music.IsPlaying());
}

TEST_F(MusicDesk, FadesEndWhatTheyBeganWith) {
  Begin(full);
  music.FadeMusic(0.2f, 1, true, true, nullptr);
  Frames(70);
  EXPECT_NEAR(music.GetVolume(), 0.2f, 1e-5);
  EXPECT_TRUE(music.IsPlaying());

  TheClock.scale = 0;
  music.FadeMusic(0, 1, true, true, Request(rain));
  Frames(70);
  TheClock.scale = 1;
  EXPECT_EQ(music.GetClip(), rain);
  EXPECT_EQ(music.GetVolume(), kVolume);

  for (QueueMusic* next : {Request(full), Request(rain)}) music.FadeMusic(0, 1, true, true, next);  // and end together
  Frames(70);
  EXPECT_EQ(music.GetClip(), rain);
  EXPECT_EQ(music.GetVolume(), kVolume);

  music.FadeMusic(0, 1, true, true, nullptr);
  Frames(30);
  Queue(full);  // the next level's song
  Frames(120);
  EXPECT_EQ(music.GetClip(), full);
  EXPECT_EQ(music.GetVolume(), kVolume);

  music.FadeMusic(0, 1, true, true, nullptr);
  Frames(70);
  EXPECT_FALSE(music.IsPlaying());
  EXPECT_FALSE(music.m_currentQueue);

  music.FadeMusic(0, 1, true, true, Request(rain));  // the title opens
  Frames(30);
  music.FadeMusic(0, 1, false, false, nullptr);  // and the player goes on at once
  Frames(100);
  EXPECT_FALSE(music.IsPlaying());
}

TEST_F(MusicDesk, ASongThatFadesOutComesBackWhenItIsAskedForAgain) {
  for (const Asset<AudioClip>& asked : {full, quiet}) {
    SCOPED_TRACE(asked->name);
    Begin(full);
    Frames(60);
    music.FadeMusic(0, 1, true, true, Request(rain));  // the title opens
    Frames(30);
    EXPECT_LT(music.GetVolume(), kVolume);
    Queue(asked, QueueType::TwoBars);  // and the player goes on at once
    Frames(300);
    EXPECT_EQ(music.GetClip(), asked);
    ExpectTheToneUnbroken(60);
    music.StopMusic(true, true);
    Frames(61);
  }
  Begin(rain);
  music.FadeMusic(0, 1, false, false, nullptr);  // the player goes on
  Frames(30);
  music.QueueMenuMusic(Request(rain), false);  // and back to the title at once
  Frames(120);
  EXPECT_EQ(music.GetVolume(), kVolume);
}

TEST_F(MusicDesk, TheMetronomeCountsBeatsAndBars) {
  int lastBeat = 0;
  music.OnBeat.Add({nobody, [&](int beat) { lastBeat = beat; }});
  QueueMusic* request = Request(full);
  request->useMetronome = true;
  music.QueueSong(request, false);
  Frames(2);
  EXPECT_EQ(music.MetronomeBeatCount, 1);
  Frames(5 * 30);
  EXPECT_EQ(music.MetronomeBeatCount, 6);
  EXPECT_EQ(lastBeat, 6);
  EXPECT_EQ(music.MetronomeBarCount, 2);
  Queue(quiet, QueueType::Beat);  // asks for none
  Frames(100);
  EXPECT_EQ(music.MetronomeBeatCount, 0);
}

TEST(MusicInTheGame, GoesOnFromTheTitleThroughAllLevels) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  Player player;
  player.Wait(1.5f);
  AudioManager::SetVolume("SFX", 0);
  int silence = 0, longest = 0;  // in samples
  auto listen = [&](float seconds) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f) {
      player.Frames(1);
      for (float sample : AudioMixer::Get().Heard()) {
        silence = std::abs(sample) < 0.001f ? silence + 1 : 0;
        longest = std::max(longest, silence);
      }
    }
  };
  Music& music = *Music::Instance();
  const double began = music.DSPStartTime;
  SaveSystem::data->seenColourAssistPrompt = true;
  player.Click(player.At("Play"));
  std::string tune;
  for (const LevelInterface* level : player.Manager().levelManager->LevelInterfaces) {
    listen(4);
    for (int more = 0; more < 5 && player.Level()->LevelId() != level->LevelId(); ++more) listen(1);
    EXPECT_EQ(player.Level()->LevelId(), level->LevelId());
    EXPECT_LT(longest, 2000) << "before " << level->LevelId();
    if (tune.empty()) EXPECT_EQ(music.DSPStartTime, began) << "the title's tune is taken over in time";
    if (level->IsChapter()) tune = level->object().Get<QueueMusic>()->assetPath;
    const auto* own = player.Level()->LevelTransform()->Get<QueueMusic>();
    const std::string& wanted = own && own->musicClip ? own->musicClip->name : tune;
    for (int more = 0; more < 4 && music.GetClip()->name != wanted; ++more) listen(1);  // until the next bar
    EXPECT_EQ(music.GetClip()->name, wanted) << "in " << level->LevelId();
    if (!player.Level()->IsChapter()) player.Manager().levelManager->TransitionLevelOut(*player.Level());
  }

  const float place = music.GetTime();
  World::Get().Tell(&Component::FocusChanged, false);
  player.Wait(60);
  World::Get().Tell(&Component::FocusChanged, true);
  EXPECT_EQ(music.GetTime(), place);
  listen(1);
  EXPECT_NEAR(music.GetTime(), std::fmod(music.SongPosition, music.MusicLength), 0.02f) << "the beat has kept step";
}

TEST(MusicInTheGame, OfADayIsThatOfTheRoomItComesFrom) {
  for (const auto& [day, tune] :
       {std::pair("Another Month", "kitchen_full"), std::pair("Out All Night", "living_full")}) {
    Player player({.level = day});
    const Music& music = *Music::Instance();
    player.Until(tune, [&] { return music.IsPlaying() && music.GetClip() && music.GetClip()->name == tune; }, 10);
  }
}

}  // namespace
