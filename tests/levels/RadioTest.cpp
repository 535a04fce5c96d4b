#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/Answers.h"
#include "game/levels/radio/StoppedPendulum.h"
#include "game/levels/radio/SwingsInTime.h"
#include "game/mechanics/turning/Knob.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// What the hand has missed by is made up for.
Move Tune(float to) {
  return [=](LevelPlayer& player) {
    const Knob& knob = *player.Thing("Knob").Get<Knob>();
    for (int tries = 0; std::abs(knob.value - to) > 15 && tries < 5; ++tries) player.Circle("Knob", to - knob.value);
  };
}

// Until it stands again, or goes on for good.
void Push(LevelPlayer& player) {
  player.Touch("Pendulum");
  const auto& pendulum = *player.Thing("Pendulum").Get<StoppedPendulum>();
  player.Until("it stands or goes on", [&] { return pendulum.Placed() || !pendulum.Goes(); }, 10);
}

const LevelSolution s_evening{"Radio", "GenericLevelObjects_0", {Tune(-270), Tune(0), Push}};

TEST(Radio, TheClockGoesOnOnlyToTheEveningsTune) {
  LevelPlayer player("Radio");
  const auto& loudspeaker = *player.Thing("Loudspeaker").Get<AudioSource>();
  const auto &tail = *player.Thing("Tail").Get<SwingsInTime>(), &speaker = *player.Thing("Beat").Get<SwingsInTime>(),
             &pendulum = *player.Thing("Pendulum").Get<SwingsInTime>();
  auto faceOfCat = [&] { return player.Thing("Cat").Get<SpriteRenderer>()->sprite->name; };
  EXPECT_EQ(loudspeaker.volume, 0) << "between two stations";
  Push(player);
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
    player.Until("it quivers, or tries by itself", [&] { return pendulum.beat > 0; }, 1);
    EXPECT_EQ(pendulum.degrees < 10, station == 0) << "it quivers, seen without sound";
    EXPECT_EQ(player.Solution(), "") << "nobody has pushed it";
    Push(player);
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
