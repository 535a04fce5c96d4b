#include "engine/animation/Animator.h"
#include "engine/maths/Numbers.h"
#include "game/levels/wall_plates/Relative.h"
#include "tests/levels/LevelPlayer.h"

namespace {

float Slant(LevelPlayer& player, const char* relative) {
  return SignedAngle(player.Thing(relative).Get<Relative>()->Pivot().LocalRotation());
}

// By the hair, until it slants by so much.
Move Turn(const char* relative, float to = 0) {
  return [=](LevelPlayer& player) {
    const Vec2 nail = player.Thing(relative).Parent()->Position().xy();
    const Vec2 hair = player.At(relative) - nail;
    player.Try(relative, nail + HeadingOf(to - Slant(player, relative)).Turned(hair * 1.8f));
  };
}

// It hangs where the hat belongs.
void SeeTheCatClimb(LevelPlayer& player) { player.Wait(3.5f); }

const LevelSolution s_allLaugh{"Wall Plates",
                               "Rotateables_0",
                               {Turn("Uncle"), Turn("Granny"), Turn("Aunt"), Turn("Grandfather"), Turn("Baby"),
                                SeeTheCatClimb, Put("Fallen Hat", {6.98f, 0.91f})}};

TEST(WallPlates, TheCrossTipOverWhichOnlyTheCatRegrets) {
  LevelPlayer player("Wall Plates");
  const SceneObject &smile = player.Thing("Smile"), &laugh = *player.Thing("Uncle").Child("Laugh");
  for (const float way : {170, -170}) {
    Turn("Uncle", way)(player);
    EXPECT_TRUE(smile.IsActive());
    player.Wait(1.5f);
    EXPECT_NEAR(Slant(player, "Uncle"), std::copysign(108, way), 1);
    EXPECT_FALSE(smile.IsActive());
    EXPECT_FALSE(laugh.IsActive());
  }
  Turn("Uncle")(player);
  player.Wait(1.5f);
  EXPECT_NEAR(Slant(player, "Uncle"), 0, 0.1f);
  EXPECT_TRUE(laugh.IsActive());
}

TEST(WallPlates, TheHatAsksForAPegAndHangsOnTheOneThatItIsGiven) {
  LevelPlayer player("Wall Plates");
  for (int i = 0; i < 6; ++i) s_allLaugh.moves[i](player);
  const auto thinks = [&] { return player.Thing("Sees Its Peg").Get<Animator>()->CurrentState().name == "Beckon"; };
  player.Until("it asks, though nobody has touched it", thinks);
  player.Put("Fallen Hat", player.At("Peg 2") + Vec2{0.2f, -0.3f});
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Fallen Hat") - player.At("Peg 2")), 0.05f);
}

}  // namespace
