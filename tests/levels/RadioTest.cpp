#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/levels/radio/ShovedAside.h"
#include "game/levels/radio/StoppedPendulum.h"
#include "game/levels/radio/SwingsInTime.h"
#include "game/mechanics/turning/Knob.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

// What the hand has missed by is made up for.
Move Tune(float to) {
  return [=](LevelPlayer& player) {
    const Knob& knob = *player.Thing("Knob").Get<Knob>();
    for (int tries = 0; std::abs(knob.value - to) > 15 && tries < 5; ++tries) player.Circle("Knob", to - knob.value);
  };
}

// Sets the pendulum going, until it stands again, or goes on for good.
void Listen(LevelPlayer& player) {
  const auto& pendulum = *player.Thing("Pendulum").Get<StoppedPendulum>();
  player.Until("it is moved by the tune", [&] { return pendulum.Goes(); }, 2.5f);
  player.Until("it stands or goes on", [&] { return pendulum.Placed() || !pendulum.Goes(); }, 7);
}

const LevelSolution s_evening{"Radio", "GenericLevelObjects_0", {Tune(-270), Tune(0), Listen}};

TEST(Radio, TheClockGoesOnOnlyToTheEveningsTune) {
  LevelPlayer player("Radio");
  const auto& loudspeaker = *player.Thing("Loudspeaker").Get<AudioSource>();
  const auto &tail = *player.Thing("Tail").Get<SwingsInTime>(), &speaker = *player.Thing("Beat").Get<SwingsInTime>();
  auto faceOfCat = [&] { return player.Thing("Cat").Get<SpriteRenderer>()->sprite->name; };
  EXPECT_EQ(loudspeaker.volume, 0) << "between two stations";
  player.Touch("Pendulum");
  Listen(player);
  EXPECT_EQ(player.Solution(), "") << "alone it comes to rest";
  std::set<Asset<AudioClip>> heard;
  for (const float station : {-450, -360, -270, -180, -90, 90, 0}) {
    Tune(station)(player);
    player.Wait(1);
    SCOPED_TRACE(loudspeaker.clip->name);
    EXPECT_GT(loudspeaker.volume, 0.9f);
    EXPECT_TRUE(heard.insert(loudspeaker.clip).second);
    const double late = std::remainder(loudspeaker.Time() - TheClock.now, loudspeaker.clip->Length());
    EXPECT_NEAR(late, 0, 0.1) << "its beats count from the clock's";
    EXPECT_EQ(speaker.beat, tail.beat);
    EXPECT_EQ(player.Solution(), "");
    Listen(player);
    EXPECT_EQ(faceOfCat(), station == 0 ? "cat_loaf" : "cat_loaf_cross");
  }
  EXPECT_EQ(player.Solution(), "GenericLevelObjects_0");
}

TEST(Radio, IsTunedByTheWheelAndOnItsScale) {
  LevelPlayer player("Radio");
  const Knob& knob = *player.Thing("Knob").Get<Knob>();
  player.Click(player.At("Scale") + Vec2{-1.4f, 0.2f});
  player.Wait(1);
  EXPECT_NEAR(knob.value, -270, 0.1f) << "a cup";
  for (const float notch : {1, 1, -1}) {
    player.hand.TurnWheel(notch);
    player.Frames(3);
  }
  player.Wait(1);
  EXPECT_NEAR(knob.value, -180, 0.1f);
  player.Click(player.At("Scale") + Vec2{2.7f, 0.2f});
  player.Wait(1);
  EXPECT_NEAR(knob.value, 0, 0.1f) << "a lamp";
}

// Sunrise and pencil have the same beat.
TEST(Radio, EachWrongTuneShovesTheTailAgainAndAgain) {
  LevelPlayer player("Radio");
  const auto& tail = *player.Thing("Tail").Get<ShovedAside>();
  const auto& pendulum = *player.Thing("Pendulum").Get<StoppedPendulum>();
  for (const float picture : {-2.7f, -3.9f}) {
    player.Click(player.At("Scale") + Vec2{picture, 0.2f});
    for (const float within : {3.5f, 9.0f}) {
      player.Until("it is shoved", [&] { return tail.SinceShoved() < 0.1f; }, within);
      player.Until("it stands", [&] { return !pendulum.Goes(); }, 7);
    }
  }
}

TEST(Radio, TheCatThinksOfABeatInTimeOnceSheHasHeardEnough) {
  LevelPlayer player("Radio");
  Tune(-360)(player);
  player.Wait(4);
  EXPECT_FALSE(SomebodyThinks(player));
  player.Until("she thinks", [&] { return SomebodyThinks(player); });
}

TEST(Radio, ClockCushionAndCaseAnswerTheHand) {
  LevelPlayer player("Radio");
  player.Wait(1);
  for (auto [thing, where] :
       {std::pair{"Wall Clock", Vec2{0, 1}}, {"Cushion", Vec2{1.6f, -0.2f}}, {"Case", Vec2{3, -2.5f}}}) {
    player.Click(player.At(thing) + where);
    player.Wait(0.05f);
    EXPECT_TRUE(player.Thing(thing).Get<Answers>()->IsMoving()) << thing;
  }
  player.Click(player.At("Scale") + Vec2{1, 0});
  player.Until("it flickers", [&] { return player.Thing("Glow").IsActive(); }, 1);
}

}  // namespace
