#include "engine/audio/AudioClip.h"
#include "game/audio/Music.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"
#include "game/levels/piano_practice/Weight_DragObjectLocal.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Degrees against the clock, from where it stands upright.
Move Pull(float to) {
  return [=](LevelPlayer& player) { player.Try("Pendulum", player.At("Spindle") + HeadingOf(to).Turned({0, 5.3f})); };
}
// From 0 to 1 along the scale, while the pendulum is upright.
Move SetWeight(float to) {
  return [=](LevelPlayer& player) {
    const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
    float aim = to;
    for (int tries = 0; tries < 6 && std::abs(weight.PosNormal() - to) > 0.05f; ++tries) {
      player.Try("Weight", player.At("Scale") + Vec2{0, (aim - 0.5f) * 3.2f});
      aim += to - weight.PosNormal();  // a stick stops short of it
    }
  };
}

const LevelSolution s_inTime{"Piano Practice", "GenericLevelObjects_0", {SetWeight(0.63f), Pull(28)}};

struct PianoPractice : testing::Test {
  LevelPlayer player{"Piano Practice"};
  Music& music = *Music::Instance();
  const Wand_RotateObject& pendulum = *player.Thing("Pendulum").Get<Wand_RotateObject>();

  void Listen(float seconds) {  // sound takes its real time, however fast the frames are
    const float until = music.SongPosition + seconds;
    player.Until("the song goes on", [&] { return music.SongPosition >= until; }, 1000);
  }
};

TEST_F(PianoPractice, WantsAPendulumThatSwingsInTime) {
  struct Case {
    float weight, pull;
    bool swings, isInTime;
  };
  for (const Case& c : {Case{0.1f, 28, true, false},  // too fast
                        {0.95f, -28, true, false},    // too slow
                        {0.62f, 6, false, false},     // let go near the middle, it stops there
                        {0.68f, -28, true, true}}) {  // nearly right
    Pull(0)(player);
    Listen(0.3f);
    SetWeight(c.weight)(player);
    Pull(c.pull)(player);
    Listen(0.6f);
    EXPECT_EQ(pendulum.CurrentBPM() > 0, c.swings) << c.weight;
    EXPECT_EQ(pendulum.Placed(), c.isInTime) << c.weight;
  }
  player.Until("the right hand joins in", [&] { return music.GetClip()->name == "practice_full"; }, 1000);
}

TEST_F(PianoPractice, ItsPendulumNeverJumpsHoweverLongTheSongHasPlayed) {
  music.firstBeatOffset = -200;
  SetWeight(0.7f)(player);
  Pull(28)(player);
  player.Until("it is in time", [&] { return pendulum.Placed(); }, 1000);
  const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
  float angle = pendulum.DeltaAngle();
  for (int i = 0; i < 200; ++i) {
    player.Frames(1);
    EXPECT_NEAR(std::exchange(angle, pendulum.DeltaAngle()), pendulum.DeltaAngle(), 12);
  }
  EXPECT_NEAR(weight.PosNormal(), weight.PerfectCurvePos(), 0.001f);
}

}  // namespace
