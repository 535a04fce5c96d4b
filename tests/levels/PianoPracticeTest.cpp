#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/levels/piano_practice/FloatingNotes.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"
#include "game/levels/piano_practice/Weight_DragObjectLocal.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// From 0 to 1 along the scale. In the hand, it stands upright.
Move SetWeight(float to) {
  return [=](LevelPlayer& player) {
    const SceneObject& scale = player.Thing("Scale");
    const float length = scale.Get<BoxCollider>()->Size().y;
    const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
    float aim = to;
    auto isUpright = [&] { return std::abs(player.At("Weight").x - player.At("Spindle").x) < 0.3f; };
    for (int tries = 0; tries < 8 && std::abs(weight.PosNormal() - to) > 0.05f; ++tries) {
      player.Until("it comes by", isUpright, 1000);
      player.Try("Weight", player.At("Spindle") + Vec2{0, scale.LocalPosition().y + (aim - 0.5f) * length});
      aim += to - weight.PosNormal();  // the hand holds it above its middle, and a stick stops short
    }
  };
}

const LevelSolution s_inTime{"Piano Practice", "GenericLevelObjects_0", {SetWeight(0.28f)}};

struct PianoPractice : testing::Test {
  LevelPlayer player{"Piano Practice"};
  Music& music = *Music::Instance();
  const Wand_RotateObject& pendulum = *player.Thing("Pendulum").Get<Wand_RotateObject>();
  const FloatingNotes& notes = *player.Thing("Notes").Get<FloatingNotes>();

  void Listen(float seconds) {  // sound takes its real time, however fast the frames are
    const float until = music.SongPosition + seconds;
    player.Until("the song goes on", [&] { return music.SongPosition >= until; }, 1000);
  }
  std::string FaceOfCat() {
    const SceneObject &cat = player.Thing("Cat"), &lids = *cat.AtPath("Head/Lids");
    return (lids.IsActive() ? lids : cat).Get<SpriteRenderer>()->sprite->name;
  }
};

TEST_F(PianoPractice, TheCatCoversItsEarsAndGetsDrowsyTheNearerTheBeatsCome) {
  struct Case {
    float weight;
    const char* face;
  };
  for (const Case& c :
       {Case{0.62f, "cat_lids_slight"}, {0, "cat_covers_ears"}, {1, "cat_lids_slight"}, {0.4f, "cat_lids_half"}}) {
    SetWeight(c.weight)(player);
    Listen(0.3f);
    EXPECT_EQ(FaceOfCat(), c.face) << c.weight;
    EXPECT_FALSE(pendulum.Placed()) << c.weight;
  }
}

TEST_F(PianoPractice, OnlyInTimeTheHeelMeetsNoteAfterNote) {
  int most = 0;
  for (int i = 0; i < 12; ++i, Listen(0.25f)) most = std::max(most, notes.met);
  EXPECT_LT(most, 3) << "too slow, it meets some by luck";
  EXPECT_GT(notes.heap->LocalScale().x, 0.76f) << "and shakes plaster down";
  SetWeight(0.3f)(player);
  player.Until("it is in time", [&] { return pendulum.Placed(); }, 1000);
  player.Until("it meets one after another", [&] { return notes.met >= 4; }, 1000);
  player.Until("the right hand joins in", [&] { return music.GetClip()->name == "practice_full"; }, 1000);
}

TEST_F(PianoPractice, StandsStillWhileTheWeightIsHeldAndTheCatShowsWhereThatKeepsTime) {
  const SceneObject& scale = player.Thing("Scale");
  const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
  player.Point(player.At("Spindle") + Vec2{1.2f, 2.5f});
  player.Press();
  ASSERT_TRUE(weight.isBeingHeld) << "wherever the pendulum is";
  const float angle = pendulum.DeltaAngle(), length = scale.Get<BoxCollider>()->Size().y;
  const auto slideTo = [&](float to) {
    player.Point(player.At("Spindle") + Vec2{0, scale.LocalPosition().y + (to - 0.5f) * length});
    Listen(1);
  };
  slideTo(0);
  EXPECT_EQ(FaceOfCat(), "cat_covers_ears");
  slideTo(weight.PerfectCurvePos());
  EXPECT_NE(FaceOfCat(), "cat_covers_ears");
  EXPECT_EQ(pendulum.DeltaAngle(), angle);
  EXPECT_FALSE(pendulum.Placed());
  player.hand.ReleaseMouse();
  player.Until("it is in time", [&] { return pendulum.Placed(); }, 1000);
}

TEST_F(PianoPractice, SwingsOnAfterEveryTouchAndNeverJumps) {
  for (const float pull : {0.f, 28.f, -28.f}) {
    player.Try("Pendulum", player.At("Spindle") + HeadingOf(pull).Turned({0, 5.3f}));
    const int before = pendulum.ticks;
    Listen(1.5f);
    EXPECT_GT(pendulum.ticks, before) << pull;
  }
  SetWeight(0.3f)(player);
  player.Until("it is in time", [&] { return pendulum.Placed(); }, 1000);
  float angle = pendulum.DeltaAngle();
  for (int i = 0; i < 200; ++i) {
    player.Frames(1);
    EXPECT_NEAR(std::exchange(angle, pendulum.DeltaAngle()), pendulum.DeltaAngle(), 12);
  }
  const auto& weight = *player.Thing("Weight").Get<Weight_DragObjectLocal>();
  EXPECT_NEAR(weight.PosNormal(), weight.PerfectCurvePos(), 0.001f);
  EXPECT_NEAR(weight.SwingTimeScale(), 1, 2e-4f) << "it keeps time for minutes";
}

}  // namespace
