#include "engine/animation/Animator.h"
#include "engine/core/World.h"
#include "game/answers/Answers.h"
#include "tests/game/objects/Tray.h"

TEST_F(Tray, WhatIsCarriedAnswersWhoeverOnlyPressesIt) {
  Piece("Plum", {-1, -3});
  const auto& answers = *tray->Child("Plum")->Add<Answers>();
  Begin();
  Put("Plum", At("Plum"));
  EXPECT_TRUE(answers.IsMoving());
  Frames(60);
  Put("Plum", {2, 0});
  EXPECT_FALSE(answers.IsMoving());
}

TEST_F(Tray, WhatSnapsIntoItsPlaceAnewAnswersToo) {
  Piece("Plum", {-1, -3}, {&Slot("Slot", {3, 0}, Group("Group"))}).pickupTiltRandom = true;
  Begin();
  const auto& answers = *tray->Child("Plum")->Add<Answers>();  // hears of it last
  Put("Plum", At("Slot"));
  EXPECT_FALSE(answers.IsMoving());
  Put("Plum", At("Plum"));
  EXPECT_TRUE(answers.IsMoving());
}

TEST(Answers, AStateThatTheAnimationLacksIsToldWithWhoNamesIt) {
  World world;
  LogCatcher log;
  auto animation = std::make_shared<AnimatorController>();
  animation->name = "cat_asks";
  for (const char* name : {"Sits", "Beckon", "Rest"}) animation->states.emplace_back().name = name;
  SceneObject& cat = *NewObject("Cat");
  cat.Add<Animator>()->controller = animation;
  cat.Add<Beckons>()->trigger = "Becon";
  world.Frame(0.1f);
  cat.Get<Animator>()->Play("Sit");
  const std::string there = ": in the animation \"cat_asks\": no state or trigger ";
  EXPECT_EQ(log.errors,
            (std::vector{"Beckons \"Cat\"" + there + "\"Becon\"; did you mean \"Beckon\"?",
                         "Beckons \"Cat\"" + there + "\"Rests\"; did you mean \"Rest\"?",  // which may be missing
                         "Animator \"Cat\"" + there + "\"Sit\"; did you mean \"Sits\"?"}));
}
