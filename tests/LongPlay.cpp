/*
 * Skips the tests that play the game, except the tours, when there is no time for long plays. A
 * listener that is added before main runs decides by each test's source file.
 */
#include "tests/LongPlay.h"

#include <algorithm>
#include <string_view>

namespace {

bool IsTour(std::string_view file) {
  constexpr std::string_view tours[] = {"EveryLevelTest.cpp", "MenuWalkTest.cpp", "RandomHandsTest.cpp"};
  return std::ranges::any_of(tours, [&](std::string_view tour) { return file.ends_with(tour); });
}

bool PlaysTheGame(std::string_view file) {
  // Compares the folder itself: "tests/game/A.cpp" counts, "tests/game/more/A.cpp" doesn't.
  const std::string_view folder = file.substr(0, file.rfind('/'));
  return folder.ends_with("tests/levels") || folder.ends_with("tests/game");
}

class LeavesOutPlays : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override {
    if (PlaysTheGame(test.file()) && !IsTour(test.file())) GTEST_SKIP();
  }
};

[[maybe_unused]] const bool s_isListening = [] {
  if (!HasTimeForLongPlays()) testing::UnitTest::GetInstance()->listeners().Append(new LeavesOutPlays);
  return true;
}();

}  // namespace
