#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

// What plays the real game, in tests/levels/ and directly in tests/game/, is run by two programs: with sanitizers,
// which take five times as long, and without, in the build that players get. A long play runs only in the second one,
// unless SANITIZE=all asks for everything:
//   if (!HasTimeForLongPlays()) GTEST_SKIP();
inline bool HasTimeForLongPlays() {
#if __has_feature(address_sanitizer)
  const char* sanitize = std::getenv("SANITIZE");
  return sanitize && std::string(sanitize) == "all";
#else
  return true;
#endif
}
