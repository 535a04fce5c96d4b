#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelManager.h"
#include "game/levels/gramophone/EndOfScale.h"
#include "game/levels/gramophone/RecordPlayer.h"
#include "game/mechanics/turning/Knob.h"
#include "tests/levels/LevelPlayer.h"

namespace {

RecordPlayer& Gramophone(LevelPlayer& player) { return *player.Thing("Player").Get<RecordPlayer>(); }

Move TurnToZero(const char* knob) {
  return [=](LevelPlayer& player) {
    const Knob& it = *player.Thing(knob).Get<Knob>();
    for (int tries = 0; tries < 5 && !it.Placed(); ++tries) player.Circle(knob, -it.value);
  };
}

constexpr Vec2 kWholeTrack{0.44f, -0.29f};  // under the needle's head there
const Move s_lower = [](LevelPlayer& player) {
  const RecordPlayer& gramophone = Gramophone(player);
  Vec2 aim = kWholeTrack;  // a stick misses it at first
  for (int tries = 0; tries < 5 && gramophone.GetSongIndex() != gramophone.placedSongIndex; ++tries) {
    player.Put("Needle", aim);
    aim += kWholeTrack - player.At("Needle");
  }
};

const LevelSolution s_played{"Gramophone", "RecordPlayer", {s_lower, TurnToZero("Speed")}};

TEST(Gramophone, RepeatsItselfOnAScratchedTrack) {
  LevelPlayer player("Gramophone");
  const AudioSource& song = *player.Thing("Player").Get<AudioSource>();
  auto jumpsBack = [&] {
    float last = song.Time();
    for (int i = 0; i < 180; ++i, player.Frames())
      if (song.Time() < std::exchange(last, song.Time())) return true;
    return false;
  };
  EXPECT_TRUE(song.IsPlaying() && jumpsBack());
  s_lower(player);
  EXPECT_TRUE(song.IsPlaying());
  EXPECT_FALSE(jumpsBack());
  EXPECT_EQ(player.Solution(), "") << "the knobs are still to be seen to";
}

TEST(Gramophone, ShowsWhatItPlays) {
  LevelPlayer player("Gramophone");
  const auto leads = [&](const char* end) { return player.Thing(end).Get<EndOfScale>()->Lead() > 0.1f; };
  player.Until("the scratch is seen", [&] { return player.Thing("Scratch").LocalScale().x > 0.9f; }, 5);
  EXPECT_TRUE(leads("Snail") && !leads("Hare"));
  s_lower(player);
  player.Wait(1);
  EXPECT_NEAR(player.Thing("Scratch").LocalScale().x, 0, 0.01f);
  player.Circle("Speed", 180);
  EXPECT_TRUE(leads("Hare") && !leads("Snail"));
  TurnToZero("Speed")(player);
  EXPECT_TRUE(!leads("Hare") && !leads("Snail"));
}

TEST(Gramophone, TheMoreIsRightTheMoreItsTailBeatsTime) {
  LevelPlayer player("Gramophone");
  const auto does = [&](const char* who) { return player.Thing(who).Get<Animator>()->CurrentState().name; };
  player.Until("its loudness is right from the start", [&] { return does("Tail") == "Taps"; }, 3);
  s_lower(player);
  player.Until("so is the track", [&] { return does("Tail") == "Beats"; }, 3);
  player.Circle("Loudness", 120);
  player.Wait(0.5f);
  EXPECT_EQ(does("Tail"), "Bristles");
  EXPECT_EQ(does("Slop"), "Slops");
  TurnToZero("Loudness")(player);
  player.Wait(1);
  EXPECT_EQ(does("Tail"), "Beats");
  EXPECT_EQ(does("Slop"), "Still");
}

TEST(Gramophone, IsAsLoudAsItShouldBeUntilTheNotesAreSmall) {
  LevelPlayer player("Gramophone");
  for (const auto& [turn, isRight] : {std::pair{-25.0f, true}, std::pair{-40.0f, false}}) {
    player.Circle("Loudness", turn);
    player.Wait(1);
    EXPECT_EQ(player.Thing("Loudness").Get<Knob>()->Placed(), isRight);
    EXPECT_NEAR(player.Thing("Song").LocalScale().x, isRight ? 1 : 0.55f, 0.1f);
  }
}

TEST(Gramophone, ItsArmIsTakenByTheHeadWhereverItStands) {
  LevelPlayer player("Gramophone");
  for (const Vec2 to : {Vec2{-1, 0}, kWholeTrack, Vec2{-1, 0}}) {
    const Vec2 before = player.At("Needle");
    player.Put("Needle", to);
    EXPECT_GT(Length(player.At("Needle") - before), 0.5f);
  }
}

TEST(Gramophone, HurriesTheEvening) {
  LevelPlayer player("Gramophone");
  EXPECT_NEAR(TheClock.scale, 0.7f, 0.01f);
  player.Circle("Speed", 180);
  EXPECT_NEAR(TheClock.scale, Gramophone(player).Speed(), 0.01f);
  EXPECT_GT(TheClock.scale, 1.1f);
  player.Manager().Pause(true);
  player.Wait(1);
  EXPECT_EQ(TheClock.scale, 0);
  player.Manager().Pause(false);
  player.Wait(1);
  EXPECT_GT(TheClock.scale, 1.1f);
  player.Manager().levelManager->StopGame(true);
  player.Wait(0.2f);
  EXPECT_EQ(TheClock.scale, 1) << "elsewhere time goes as ever";
}

TEST(Gramophone, LeavesTheTitleItsSong) {
  for (const char* level : {"Gramophone", "Supper Tray"}) {
    LevelPlayer player(level);
    if (std::string(level) == "Supper Tray") {
      player.Solve();
      player.Until("it plays", [] { return Music::Instance()->GetMixerGroup() == "Gramophone"; }, 5);
    }
    player.Wait(2);
    player.Manager().levelManager->GoToState(GameStateType::Title);
    player.Arrive(GameStateType::Title);
    player.Wait(2);
    player.Until("there is music", [] { return !Music::Instance()->Silenced(); }, 8);
  }
}

}  // namespace
