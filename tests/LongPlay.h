#pragma once
#include <gtest/gtest.h>

#include <cstdlib>

// The levels are tested by two programs: with sanitizers, which make all five times as slow, and without, in the build
// that players get. A long play runs only in the second one, unless SANITIZE=all asks for everything:
//   TEST(Pencils, CanBeShuffledForHours) {
//     if (!HasTimeForLongPlays()) GTEST_SKIP();
inline bool HasTimeForLongPlays() {
#if __has_feature(address_sanitizer)
  const char* sanitize = std::getenv("SANITIZE");
  return sanitize && std::string(sanitize) == "all";
#else
  return true;
#endif
}
