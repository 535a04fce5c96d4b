#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/audio/AnimMusicAdjuster.h"
#include "game/audio/AnimTriggerMusic.h"
#include "game/audio/AnimTriggerSound.h"
#include "game/audio/AudioManager.h"
#include "game/audio/FadeMusicOnLevelStart.h"
#include "game/audio/Music.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/PlaysAlong.h"
#include "game/audio/SFXObj.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"
#include "game/services/MobileLicenseManager.h"

namespace {

// The game's own sounds, with a running level of ten objects. The managers are there to be asked, and do nothing.
struct Sounds : testing::Test {
  World world;
  Content content{CONTENT};
  AudioMixer mixer{AudioMixer::Output::None};
  LogCatcher log;
  GameManager& game = Idle<GameManager>();
  GameCursor& cursor = Idle<GameCursor>();
  AudioManager& audio = *content.LoadScene("templates/audio")->Get<AudioManager>();
  SoundFX& sfx = *audio.soundFX;
  Ref<LevelInterface> level;

  Sounds() {
    SaveSystem::Forget();
    game.audio = &audio;
    game.levelManager = &Idle<LevelManager>();
    game.GameState = std::make_shared<RetryUI_GameState>();
    SceneObject* contents = NewObject("Contents", &world.Shelf());
    contents->Add<Level>();
    level = game.levelManager->ActiveLevelInterface = NewObject("Level")->Add<LevelInterface>();
    level->PreLoadTemplate = {contents};
    level->LoadLevel(false);
    std::vector<Ref<LevelObject>> objects;
    for (int i = 0; i < 10; ++i) objects.push_back(NewObject("Thing", level->LevelTransform())->Add<LevelObject>());
    level->SetupLevelObjects(objects, true, false);
    Frames(1);
  }

  template <class T> static T& Idle() {
    T* component = NewObject("Idle")->Add<T>();
    component->SetEnabled(false);
    return *component;
  }
  void Frames(int count) {
    while (count--) world.Frame(1 / 60.0f);
  }
  std::vector<std::string> Playing() const {
    std::vector<std::string> names;
    for (SceneObject* effect : sfx.object().Children()) names.push_back(effect->name);
    return names;
  }
  ObjectSFX& Thing(std::vector<Asset<AudioClip>> ObjectSFX::* sounds, const char* name) {
    ObjectSFX& own = *level->allLevelObjects()[0]->object().Add<ObjectSFX>();
    (own.*sounds) = {GetAsset<AudioClip>(name)};
    Frames(1);
    return own;
  }
};
using Names = std::vector<std::string>;

TEST_F(Sounds, AMinuteOfManyShortSoundsLeavesNothingBehind) {
  std::vector<Asset<AudioClip>> clips = {GetAsset<AudioClip>("snap"), GetAsset<AudioClip>("knock"),
                                         GetAsset<AudioClip>("pickup")};
  for (int i = 0; i < 3600; ++i) {
    if (i % 3 == 0) sfx.PlayRandomSound(clips), sfx.PlayRandomSound(clips);
    world.Frame(i % 100 == 0 ? 0.1f : 1 / 60.0f);  // a long frame may hold a whole sound
    ASSERT_LT(sfx.object().Children().size(), 20u);
  }
  EXPECT_GE(sfx.object().Children().size(), 2u);
  Frames(30);
  EXPECT_EQ(Playing(), Names{});
  EXPECT_EQ(log.errors, Names{});
}

TEST_F(Sounds, AnEffectSoundsAfterItsDelayAlsoWhileTheGameIsPaused) {
  TheClock.scale = 0;
  sfx.PlaySoundEffect(GetAsset<AudioClip>("placed_1"), 1, "", 0.5f);
  auto isHeard = [&] { return mixer.Heard()[1000] != 0; };
  Frames(30);
  EXPECT_FALSE(isHeard());
  Frames(3);
  EXPECT_TRUE(isHeard());
  sfx.disableAudio = true;
  EXPECT_FALSE(sfx.PlaySoundEffect(GetAsset<AudioClip>("placed_1")));
  EXPECT_FALSE(sfx.PlaySoundEffect(nullptr));
  EXPECT_FALSE(sfx.PlayRandomSound({}));
}

TEST_F(Sounds, TwoThingsCanSayTheSameAtOnce) {
  for (int i = 0; i < 2; ++i) sfx.PlayRandomSound({GetAsset<AudioClip>("knock")});
  Frames(1);
  for (const SFXObj* effect : sfx.object().AllInChildren<SFXObj>()) EXPECT_TRUE(effect->source->IsPlaying());
  EXPECT_EQ(Playing(), (Names{"knock", "knock"}));
}

TEST_F(Sounds, OneSnapOfAKindAtATimeAndItsVolumeStays) {
  sfx.SnapSound(true, GetAsset<AudioClip>("clink"), 0.4f);
  sfx.SnapSound(true, GetAsset<AudioClip>("clink"), 0.4f);
  sfx.SnapSound(true, nullptr, 0);
  EXPECT_EQ(Playing(), (Names{"clink", "snap"}));
  Frames(1);
  EXPECT_EQ(sfx.object().Child("snap")->Get<AudioSource>()->volume, 0.4f);
  sfx.SnapSound(false, nullptr, 0);
  EXPECT_EQ(Playing().back(), "unsnap");
}

TEST_F(Sounds, PlacedObjectsClimbAScale) {
  sfx.placedSounds.resize(4);
  sfx.Placed(-1);
  auto& ofEarlierLevel = *NewObject("Thing", &NewObject("Earlier")->Add<LevelInterface>()->object())->Add<ObjectSFX>();
  ofEarlierLevel.Placed();  // let go as that leaves
  EXPECT_EQ(log.warnings, Names{"Placed index is -1, likely meaning this placed object is missing from "
                                "allLevelObjects on the Level"});
  for (int i = 0; i < 6; ++i) {
    level->allLevelObjects()[i]->SetPlaced(true);
    sfx.Placed(-1);
  }
  level->KeepScore = true;
  level->Level()->score = 1;
  sfx.Placed(-1);  // index 5 + 10
  EXPECT_EQ(Playing(), (Names{"placed_1", "placed_2", "placed_3", "placed_4", "placed_1", "placed_2", "placed_4"}));
}

TEST_F(Sounds, SuccessIsHeardForTheRunningLevelOnly) {
  auto win = [&](LevelInterface* won) {
    GameEventManager::AddGameEvent<GameEvent_LevelConditionMet>({.LevelInterface = won});
    return sfx.object().Child("success") != nullptr;
  };
  EXPECT_FALSE(win(NewObject("Other")->Add<LevelInterface>()));
  level->CompleteSilently = true;
  EXPECT_FALSE(win(level));
  level->CompleteSilently = false;
  EXPECT_TRUE(win(level));
}

TEST_F(Sounds, WhatSettlesAtTheStartIsSilent) {
  ObjectSFX& thing = Thing(&ObjectSFX::collideSounds, "knock");
  thing.silenceSFX = true;
  thing.pickupSounds = thing.dropSounds = thing.placedSounds = {GetAsset<AudioClip>("pickup")};
  thing.Collide();
  thing.SnapSound(true);
  EXPECT_EQ(Playing(), Names{});
  thing.PickedUp();
  EXPECT_EQ(Playing(), Names{"pickup"});
  thing.DoSilenceSFX(false);
  Frames(14);
  thing.Collide();
  EXPECT_EQ(sfx.object().Child("knock"), nullptr);
  Frames(3);
  thing.Collide();
  EXPECT_NE(sfx.object().Child("knock"), nullptr);
  Frames(60);
  level->allLevelObjects()[0]->SetPlaced(true);
  thing.Dropped();  // its placed sound speaks instead
  EXPECT_EQ(Playing(), Names{});
}

TEST_F(Sounds, WhatIsLetGoIsHeardAtOnceAndOnceMoreAsItSnaps) {
  ObjectSFX& thing = Thing(&ObjectSFX::snapSounds, "clink");
  thing.silenceSFX = false;
  thing.dropSounds = {GetAsset<AudioClip>("pickup")};
  level->allLevelObjects()[0]->SetPlaced(true);
  thing.SnapSound(true, 0.5f);
  thing.Dropped();
  thing.Placed();
  thing.Collide();  // without a sound for that
  EXPECT_EQ(Playing(), (Names{"clink", "pickup", "placed_1"}));
  const AudioSource& snap = *sfx.object().Child("clink")->Get<AudioSource>();
  Frames(11);
  EXPECT_FALSE(snap.IsPlaying()) << "it is still on its way";
  Frames(3);
  EXPECT_TRUE(snap.IsPlaying());
  thing.SnapSound(false);
  EXPECT_EQ(Playing().back(), "unsnap");
}

TEST_F(Sounds, AThingSoundsOfWhatItIsMadeOfUnlessItSaysOtherwise) {
  ContentFile file{content, "shelf.json"};
  auto made = [&](const char* of) {
    const Json::Value json(of);
    SoundMaterial material;
    Read(ContentValue(file, json, nullptr, "Book"), material);
    return material;
  };
  ObjectSFX& thing = *NewObject("Thing", &world.Shelf())->Add<ObjectSFX>();
  thing.material = made("wood");
  thing.collideSounds = {GetAsset<AudioClip>("clink")};
  auto& copy = *Instantiate(thing.object())->Get<ObjectSFX>();
  EXPECT_EQ(copy.pickupSounds.at(2)->name, "wood_up_3");
  EXPECT_TRUE(copy.snapSounds.empty()) << "the usual one";
  EXPECT_EQ(copy.collideSounds.size(), 1u);
  EXPECT_EQ(log.errors, Names{});
  made("wod");
  ASSERT_EQ(log.errors.size(), 1u);
  EXPECT_NE(log.errors[0].find("did you mean \"wood\"?"), std::string::npos) << log.errors[0];
}

TEST_F(Sounds, DraggingIsHeardAsFastAsTheCursorMoves) {
  ObjectSFX& thing = Thing(&ObjectSFX::dragSounds, "scrape_loop");
  auto source = [&] { return thing.object().GetInChildren<AudioSource>(); };
  auto drag = [&](float distance, int frames) {
    for (int i = 0; i < frames; ++i) {
      cursor.cursorWorldPos.x += distance;
      thing.DragSound();
      thing.DragSound();  // two steps in one frame
      Frames(1);
    }
    return source() ? source()->volume : -1;
  };
  const float step = 1 / 15.0f;  // of a frame in the quarter of a second to the wanted volume
  EXPECT_NEAR(drag(0.05f, 5), 0.5f + (0.875f - 0.5f) * step, 1e-3);
  EXPECT_NEAR(drag(0.2f, 5), 0.5f + 0.5f * step, 1e-3);
  EXPECT_NEAR(drag(0.02f, 5), 0.5f - 0.5f * step, 1e-3);
  EXPECT_EQ(thing.object().AllInChildren<SFXObj>().size(), 1u);
  drag(0, 7);
  Frames(1);
  EXPECT_EQ(source(), nullptr);
  drag(0.1f, 3);
  Frames(30);  // let go
  EXPECT_TRUE(thing.object().Children().empty());
  game.GameState = std::make_shared<Title_GameState>();
  EXPECT_EQ(drag(0.1f, 3), -1);
}

TEST_F(Sounds, TheInterfacesOwnLoopFallsSilentAndStays) {
  AudioSource& own = *sfx.object().Get<AudioSource>();
  Asset<AudioClip> scrape = GetAsset<AudioClip>("scrape_loop");
  for (int i = 0; i < 10; ++i) {
    cursor.cursorWorldPos.x += 0.1f;
    sfx.DragSound(scrape, -1);
    Frames(1);
  }
  EXPECT_GT(own.volume, 0.4f);
  sfx.SuccessSound();
  Frames(8);
  EXPECT_EQ(own.volume, 0);
  EXPECT_TRUE(own.IsPlaying());
  sfx.DragSound(scrape, 1);
  Frames(1);
  EXPECT_GT(own.volume, 0.4f);
}

TEST_F(Sounds, ThePlayersVolumesApplyWhenTheSaveIsLoaded) {
  EXPECT_EQ(AudioManager::GetVolume("Music"), 1);
  AudioManager::SetVolume("Music", 0.5f);
  EXPECT_NEAR(mixer.FindGroup("Music")->volume, -6.02f, 0.01f);
  EXPECT_FLOAT_EQ(AudioManager::GetVolume("Music"), 0.5f);
  AudioManager::SetVolume("SFX", 0);
  EXPECT_EQ(AudioManager::GetVolume("SFX"), 0);
  EXPECT_EQ(AudioManager::GetVolume("Voices"), 0);

  auto& services = *(game.MobileLicenseManager = &Idle<MobileLicenseManager>());
  services.m_localSave = std::make_shared<SaveData>();
  services.m_localSave->playerPrefs.musicVolume = 0.25f;
  services.m_localSave->playerPrefs.sfxVolume = 700;  // no volume: the present one stays
  AudioManager::SetVolume("SFX", 0.75f);
  SaveSystem::LoadGame();
  EXPECT_FLOAT_EQ(AudioManager::GetVolume("Music"), 0.25f);
  EXPECT_FLOAT_EQ(AudioManager::GetVolume("SFX"), 0.75f);
  SaveSystem::Forget();
}

TEST_F(Sounds, LevelsAndAnimationsSteerTheMusic) {
  Music& music = *audio.music;
  SceneObject& contents = *level->LevelTransform();
  auto& trigger = *contents.Add<AnimTriggerMusic>();
  trigger.Call("TriggerMusic");  // without a tune
  Frames(1);
  EXPECT_FALSE(music.IsPlaying());
  trigger.queueMusic = contents.Add<QueueMusic>();
  for (const char* tune : {"hall_full", "shelf_cat_full", "shelf_cat_full"}) {
    trigger.triggerMusicClip = GetAsset<AudioClip>(tune);
    trigger.Call("TriggerMusic");
    Frames(1);
    EXPECT_EQ(music.GetClip(), trigger.triggerMusicClip);
    EXPECT_LT(music.GetTime(), 0.02f);
    Frames(20);
  }
  contents.Add<AnimMusicAdjuster>()->Call("AdjustMusicVolume", 0.1f);
  Frames(80);
  EXPECT_NEAR(music.GetVolume(), 0.1f, 1e-5);

  contents.Add<FadeMusicOnLevelStart>();
  auto* other = NewObject("Other")->Add<LevelInterface>();
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionIn>({.LevelInterface = other});
  Frames(80);
  EXPECT_TRUE(music.IsPlaying());
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionIn>({.LevelInterface = level});
  Frames(80);
  EXPECT_FALSE(music.IsPlaying());

  contents.Add<AnimTriggerSound>()->Call("TriggerSound", "clink");
  EXPECT_EQ(Playing(), Names{"clink"});
  EXPECT_EQ(log.errors, Names{});
}

TEST_F(Sounds, MusiciansFallInWithEachOtherAndEndWithTheirLevel) {
  std::vector<AudioSource*> parts;
  for (const char* name :
       {"crackers_horn", "crackers_triangle", "crackers_drummer", "crackers_flute", "crackers_fiddle"}) {
    auto* musician = NewObject(name, level->LevelTransform())->Add<PlaysAlong>();
    musician->part = GetAsset<AudioClip>(name);
    Frames(37);
    parts.push_back(musician->object().AllInChildren<AudioSource>()[0]);
  }
  for (bool isActive : {false, true}) parts[1]->object().Parent()->SetActive(isActive);
  Frames(60);
  for (AudioSource* part : parts) {
    EXPECT_EQ(part->clip->samples, parts[0]->clip->samples);
    EXPECT_NEAR(part->Time(), parts[0]->Time(), 1e-4);
    EXPECT_GT(part->volume, 0.9f);
  }
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOut>({.LevelInterface = level});
  Frames(60);
  for (AudioSource* part : parts) EXPECT_LT(part->volume, 0.01f);
  EXPECT_EQ(log.errors, Names{});
}

// What answers the player lies a little above the tune, and never drowns it.
TEST_F(Sounds, EverySongPlaysAndIsInBalanceWithTheEffects) {
  auto loudness = [](const std::vector<float>& stereo) {  // in decibels
    double sum = 0;
    for (float sample : stereo) sum += sample * sample;
    return ToDecibels(static_cast<float>(std::sqrt(sum / static_cast<double>(stereo.size()))));
  };
  auto hear = [&](float seconds) {
    std::vector<float> heard;
    for (int frame = 0; frame < seconds * 60; ++frame) {
      Frames(1);
      heard.insert(heard.end(), mixer.Heard().begin(), mixer.Heard().end());
    }
    return loudness(heard);
  };
  sfx.PlaySoundEffect(sfx.placedSounds[0]);
  const float placed = hear(0.4f);
  Frames(120);
  for (const Song& song : audio.music->songs)
    for (const std::string& arrangement : {song.songKey + "_full", song.reduxKey}) {
      SCOPED_TRACE(arrangement);
      auto* request = NewObject("Request")->Add<QueueMusic>();
      Asset<AudioClip> clip = request->musicClip = GetAsset<AudioClip>(arrangement);
      audio.music->StopMusic(true, true);
      audio.music->QueueSong(request, false);
      const float tune = hear(4);
      EXPECT_EQ(audio.music->GetClip(), clip);
      EXPECT_TRUE(audio.music->IsPlaying());
      EXPECT_NEAR(std::round(clip->Length() * song.bpm / 60), clip->Length() * song.bpm / 60, 1e-3);  // whole beats
      EXPECT_GT(placed, tune - 3);
      EXPECT_LT(placed, tune + 9);
    }
}

}  // namespace
