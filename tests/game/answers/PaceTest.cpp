#include <gtest/gtest.h>

#include <initializer_list>

#include "game/answers/Pace.h"

namespace {

Pace After(std::initializer_list<double> rests, int movesInVain) {
  Pace pace;
  for (const double rest : rests) pace.HasRested(rest);
  for (int i = 0; i < movesInVain; ++i) pace.HasLetGo();
  return pace;
}

TEST(Pace, IsThatOfTheHandOncePlayersAreStuck) {
  EXPECT_EQ(After({}, 9).UntilThought(0), 3);
  EXPECT_EQ(After({0.5, 0.7, 1}, 9).UntilThought(0), 3) << "time to look at what it has done";
  EXPECT_EQ(After({7, 5, 6}, 9).UntilThought(0), 6);
  EXPECT_EQ(After({5, 6, 5, 300, 6}, 9).UntilThought(0), 6) << "it was called away";
  EXPECT_EQ(After({40, 50, 60}, 9).UntilThought(0), 10) << "somebody may be waiting";
  EXPECT_EQ(After({9, 9, 9, 4, 4, 4}, 9).UntilThought(0), 4) << "by now it knows its way";
}

TEST(Pace, LeavesInPeaceWhoeverGetsOn) {
  Pace pace = After({4}, 0);
  const double patient = pace.UntilThought(0);
  pace.HasLetGo();
  const double lessPatient = pace.UntilThought(0);
  EXPECT_LT(lessPatient, patient);
  pace.HaveSettled(3, 5);
  EXPECT_EQ(pace.UntilThought(0), patient) << "more have a place than ever before";
  for (int i = 0; i < 3; ++i) pace.HasLetGo(), pace.HaveSettled(3, 5);
  EXPECT_EQ(pace.UntilThought(0), 4) << "no more than before";
  pace.HasBeenTold();
  EXPECT_EQ(pace.UntilThought(0), patient);
  EXPECT_GT(pace.UntilThought(1), patient) << "in the same rest";
  pace.HasLetGo();
  pace.HaveSettled(5, 5);
  EXPECT_EQ(pace.UntilThought(0), 4) << "that is an answer, so it needs a reason soon";
}

TEST(Pace, TakesNothingForAnAnswerThatLayThereBefore) {
  Pace pace;
  pace.HaveSettled(5, 5);
  pace.HasRested(4);
  const double patient = pace.UntilThought(0);
  pace.HasLetGo();
  pace.HaveSettled(5, 5);
  EXPECT_GT(pace.UntilThought(0), patient / 2);
}

}  // namespace
