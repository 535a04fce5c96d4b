#include "engine/audio/AudioClip.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"
#include "game/levels/piano_practice/Weight_DragObjectLocal.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Degrees against the clock, from where it stands upright. A hand that reaches for it as it swings may miss.
Move Pull(float to) {
  return [=](LevelPlayer& player) {
    const auto& pendulum = *player.Thing("Pendulum").Get<Wand_RotateObject>();
    const bool swings = std::abs(to) >= pendulum.StartSwingMinAngle;
    for (int tries = 0; tries < 8 && (tries == 0 || swings != pendulum.CurrentBPM() > 0); ++tries)
      player.Try("Pendulum", player.At("Spindle") + HeadingOf(to).Turned({0, 5.3f}));
  };
}
// From 0 to 1 along the scale, while the pendulum is upright.
Move SetWeight(float to) {
  return [=](LevelPlayer& player) {
    const float length = player.Thing("Scale").Get<BoxCollider>()->Size().y;
    const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
    float aim = to;
    for (int tries = 0; tries < 6 && std::abs(weight.PosNormal() - to) > 0.05f; ++tries) {
      player.Try("Weight", player.At("Scale") + Vec2{0, (aim - 0.5f) * length});
      aim += to - weight.PosNormal();  // a stick stops short of it
    }
  };
}

const LevelSolution s_inTime{"Piano Practice", "GenericLevelObjects_0", {Pull(0), SetWeight(0.67f), Pull(28)}};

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
                        {0.67f, 1, false, false},     // let go near the middle, it stops there
                        {0.7f, -28, true, true}}) {   // nearly right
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

TEST_F(PianoPractice, SwingsTooFastAtFirstAndTheCatGetsDrowsyTheNearerItComesToTheBeat) {
  const SpriteRenderer& lids = *player.Thing("Lids").Get<SpriteRenderer>();
  EXPECT_GT(pendulum.CurrentBPM(), 1.3f * pendulum.SongBPM);
  EXPECT_FALSE(lids.IsEnabled());
  const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
  for (int tries = 0; tries < 8 && weight.PosNormal() < 0.2f; ++tries)
    player.Try("Weight", player.At("Weight") + Vec2{0, 0.9f});  // as it swings
  EXPECT_TRUE(lids.IsEnabled());
  EXPECT_FALSE(pendulum.Placed());
  Pull(0)(player);
  player.Frames(2);
  EXPECT_FALSE(lids.IsEnabled()) << "nothing ticks";
  SetWeight(0.5f)(player);
  Pull(28)(player);
  player.Frames(2);
  EXPECT_EQ(lids.sprite->name, "cat_lids_half");
  EXPECT_FALSE(pendulum.Placed());
}

TEST_F(PianoPractice, ItsPendulumNeverJumpsHoweverLongTheSongHasPlayed) {
  music.firstBeatOffset = -200;
  Pull(0)(player);
  SetWeight(0.71f)(player);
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
