#include "game/interludes/cat/CatClimb.h"
#include "tests/flow/Game.h"

namespace {

// "Blocks" with a cat that waits below the screen.
struct CatClimbs : testing::Test {
  Game game;

  CatClimbs() {
    SceneObject& tower = *NewObject("Tower", Content::Get().GetTemplate("blocks"));
    tower.Add<Animator>()->controller = GetAsset<AnimatorController>("climb");
    tower.Add<CatClimb>()->cat = NewObject("Cat", &tower);
    game.Levels().levelIndex = 1;
    game.Play("Blocks");
  }
  CatClimb& Climb() { return *game.Thing("Tower").Get<CatClimb>(); }
  float Height() { return game.Thing("Cat").LocalPosition().y; }
  void AwaitRest() {
    game.Until("rest", [&] { return !Climb().catIsClimbing; });
  }
};

TEST_F(CatClimbs, LittleIsAStepAndWhatIsAskedMeanwhileIsDoneAtOnceAfterwards) {
  const float below = Height();
  EXPECT_LT(below, -5);
  Climb().DoClimb(1.5f);
  game.Frames(5);
  Climb().DoClimb(1);
  Climb().DoClimb(1.5f);
  game.Until("the step", [&] { return Climb().accumulatedClimb == 0; });
  EXPECT_EQ(Height(), below + 1);
  EXPECT_TRUE(Climb().catIsClimbing) << "it leaps";
  AwaitRest();
  EXPECT_EQ(Height(), below + 3.5f);
  EXPECT_FALSE(Climb().isFirstJump);
}

TEST_F(CatClimbs, SwitchedOffInALeapItGoesOnAfterwards) {
  const float below = Height();
  Climb().DoClimb(3);
  game.Until("landing", [&] { return Climb().currentState == "Land"; });
  Climb().DoClimb(4);
  game.Thing("Tower").SetActive(false);
  game.Frames(60);
  game.Thing("Tower").SetActive(true);
  game.Until("the next leap", [&] { return Height() == below + 7; });
}

TEST_F(CatClimbs, NoLevelWaitsForIt) {
  Climb().DoClimb(3);
  game.Place({"Red", "Blue"});
  game.Until("the end", [&] { return game.Level()->Completed(); }, 1);
}

}  // namespace
