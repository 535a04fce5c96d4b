#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "tests/levels/LevelPlayer.h"

namespace {

TEST(Title, ItsThingsAnswerTheHand) {
  LevelPlayer player("");
  for (const char* thing : {"Plant", "Book of Waves", "Cinnamon", "Cat"}) {
    const Vec2 foot = player.At(thing);
    float turned = 0;
    player.Click(foot + Vec2{0, 0.8f});
    for (int i = 0; i < 15; ++i, player.Frames(1))
      turned = std::max(turned, std::abs(ShorterTurn(0, player.Thing(thing).Rotation())));
    EXPECT_GT(turned, 0.5f) << thing;
  }
}

TEST(Title, TheCrookedPictureCanBeSetStraight) {
  LevelPlayer player("");
  const SceneObject& picture = player.Thing("Frame");
  EXPECT_NE(picture.Rotation(), 0);
  for (int touch = 0; touch < 2; ++touch) {
    player.Click(player.At("Frame"));
    player.Wait(2);
    EXPECT_NEAR(SignedAngle(picture.Rotation()), 0, 0.01f);
  }
}

}  // namespace
